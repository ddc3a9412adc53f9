using Veloria.Engine;

namespace Veloria.Play;

partial class Road
{
    /// <summary>Closes a window or a panel with the Escape key, once it has come to rest.</summary>
    protected void Escape(string name)
    {
        WaitFor(name);
        Wait(0.5f);
        PressKey(Key.Escape);
        WaitUntil(() => !Sees(name));
    }
}
