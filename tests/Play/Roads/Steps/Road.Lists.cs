namespace Veloria.Play;

partial class Road
{
    /// <summary>Scrolls a list a little and presses in one of its rows. The list has to stay there while that renews it.</summary>
    public void PressScrolled(string list, Action press)
    {
        var top = Find(list).WorldPosition;
        Scroll(list, new(0, 40));
        var place = Find(list).WorldPosition;
        Check(place != top, $"'{list}' scrolls");
        press();
        CheckEqual(place, Find(list).WorldPosition);
    }
}
