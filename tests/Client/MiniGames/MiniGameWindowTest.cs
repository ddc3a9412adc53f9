using protobuf;
using Veloria.Client;
using Veloria.Rules;

namespace Veloria.Tests.Client.MiniGames;

public abstract class MiniGameWindowTest : IDisposable
{
    protected const long Hour = 3_600_000;

    protected readonly HeadlessGame game = HeadlessGame.LoggedIn();

    protected MiniGameWindowTest() => HeadlessGame.SetHour(12);

    protected static long Now => HeadlessGame.Client.GetSynNowTime();

    public void Dispose()
    {
        game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static PBActivityWall Status(MiniGame id, long left = Hour, int num = 0, int flag = 0, int type = MiniGameRules.Open) =>
        new() { id = (int)id, type = type, time = Now + left, num = num, flag = flag };

    protected void Push(params PBActivityWall[] statuses)
    {
        game.Server.Push(new PBSmallGameUpdateResponse { info = [.. statuses] });
        game.Step(3);
    }

    protected void Wait(double seconds)
    {
        var end = game.World.Time.Game + seconds;
        game.StepUntil(() => game.World.Time.Game >= end, 2000);
    }

    /// <summary>A series in the place where a button stands now, whatever comes under it.</summary>
    protected void TapQuickly(string button, int presses)
    {
        var place = Screen.PlaceOf(Screen.Shown(button).Single());
        for (var press = 0; press < presses; press++)
        {
            game.Tap(place);
            game.Step(3);
        }
    }

    protected void Open(string window, double seconds)
    {
        game.Open(window);
        Wait(seconds);
    }
}
