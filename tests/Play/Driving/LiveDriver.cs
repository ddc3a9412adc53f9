using System.Diagnostics;
using Veloria.Client;
using Veloria.Engine.Raylib;

namespace Veloria.Play;

/// <summary>Drives the program as it is shipped: every frame is drawn, and the server answers on threads of its own.</summary>
sealed class LiveDriver(GameWindow window) : GameDriver
{
    protected override void Frame()
    {
        var start = Stopwatch.GetTimestamp();
        window.Frame(GameWindow.UsualStep);
        if (!UIManager.Instance.isOpenWindow(UIName.WAITING_UI)) return;
        // The waiting box counts game time, in which a busy machine's server may not have had its turn.
        var left = GameWindow.UsualStep - Stopwatch.GetElapsedTime(start).TotalSeconds;
        if (left > 0) Raylib_cs.Raylib.WaitTime(left);
    }
}
