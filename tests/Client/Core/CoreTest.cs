using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;
using Veloria.Tests.Client.Net;

namespace Veloria.Tests.Client.Core;

/// <summary>A client in a world of its own, whose windows are all plain and whose clock stands until it is moved.</summary>
public abstract class CoreTest : NetTest, IDisposable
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

    protected static void AddTexts(params (int Id, string Text)[] texts) =>
        FontInfoTable.Instance.loadFontInfoTable(string.Join('\n', texts.Select(text => $"{text.Id}\t{text.Text}").Prepend("id\ttext")));

    /// <summary>Adds rows to a table: "mID=1 mLevel=3". Cells that a row doesn't name are 0.</summary>
    protected static void AddRows(Table table, params string[] rows)
    {
        var columns = table.Columns;
        table.Load(string.Join('\n', rows.Select(Line).Prepend(string.Join('\t', columns))));
        Assert.Empty(LoadData.Instance.Problems);

        string Line(string row)
        {
            var cells = row.Split(' ').Select(cell => cell.Split('=')).ToDictionary(cell => cell[0], cell => cell[1]);
            Assert.Empty(cells.Keys.Except(columns));
            return string.Join('\t', columns.Select(column => cells.GetValueOrDefault(column, "0")));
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

    void IDisposable.Dispose()
    {
        world.Dispose();
        Dispose();
    }

    protected sealed class PlainWindow : UIBase
    {
        public int Refreshed;
        public override void SetPlayerInfo() => Refreshed++;
    }
}
