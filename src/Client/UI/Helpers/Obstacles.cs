namespace Veloria.Client;

/// <summary>Buttons whose press would be refused.</summary>
public static class Obstacles
{
    /// <summary>Greys the button while there is a reason, and writes it beside. It still answers a press, with a tip.</summary>
    public static void ShowObstacle(this MobUIClickButton button, string reason, UILabel? beside = null)
    {
        button.unEnableClick = true;
        button.clickEnabled = reason == "";
        beside?.text = reason;
    }
}
