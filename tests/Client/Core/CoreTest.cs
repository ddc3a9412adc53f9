using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests.Client.Net;

namespace Veloria.Tests.Client.Core;

/// <summary>A client in a world of its own, whose windows are all plain and whose clock stands until it is moved.</summary>
public abstract class CoreTest : NetTest
{
    const int Step = 50;

    readonly World world = new();

    /// <param name="content">The folder of built content, for tests that read some.</param>
    protected CoreTest(string content = "nowhere")
    {
        Assets = new(content);
        Assets.Provide("UI/", path =>
        {
            var layout = SceneObject.Template(path[(path.LastIndexOf('/') + 1)..]);
            layout.Add<PlainWindow>();
            return layout;
        });
        world.SetService(Assets);
        Client.Clock = Clock;
        Client.PlayerInfo.nick_name = "Ann";
        Client.mGameState = GameState.GameState_Room;
    }

    protected World World => world;
    protected AssetStore Assets { get; }
    protected TestClock Clock { get; } = new();
    protected static GameClient Client => GameClient.Instance;

    /// <summary>What has been sent since the last question, as command ids.</summary>
    protected List<int> Sent
    {
        get
        {
            var commands = Messages.ConvertAll(message => message.cmd);
            Frames.Clear();
            return commands;
        }
    }

    /// <summary>Lets the client's own steps pass, with their time.</summary>
    protected void Steps(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Clock.Now += TimeSpan.FromMilliseconds(Step);
            Client.FixedStep();
        }
    }

    /// <summary>Lets whole frames pass.</summary>
    protected void Run(int frames)
    {
        for (var i = 0; i < frames; i++) world.Frame(Time.Step);
    }

    public override void Dispose()
    {
        world.Dispose();
        base.Dispose();
    }

    protected sealed class PlainWindow : UIBase
    {
        public int Refreshed;
        public override void SetPlayerInfo() => Refreshed++;
    }
}
