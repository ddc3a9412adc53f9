using Veloria.Client;
using Veloria.Server;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>Drives a <see cref="Play.Simulation"/>, and so can also reach the server's state, the clock and the connection.</summary>
class SimulationDriver : GameDriver
{
    const float SettleSeconds = 0.3f;

    public Simulation Simulation { get; set; } = null!;

    /// <summary>The names of the clips that were played, oldest first.</summary>
    public List<string> Sounds => Simulation.Sounds.Played;

    protected override bool FollowsGuides => Simulation.Introduction;

    protected override void Frame() => Simulation.Frame();

    /// <summary>Goes from the title to where a leg starts.</summary>
    public void Enter(Start start)
    {
        if (start == Start.Title) return;
        if (start == Start.Veteran) Veteran.Create(Simulation.Server, Account, Password, "Robin");
        LogIn();
        if (start == Start.Newcomer) ChooseName();
        if (start == Start.Newcomer && FollowsGuides) WaitFor("StoryUI");
        else WaitForHome();
        Wait(SettleSeconds);
    }

    /// <summary>Changes the player on the server. The client learns what the server pushes; for the rest see <see cref="LogInAgain"/>.</summary>
    public virtual void EditPlayer(Action<Player> edit)
    {
        Simulation.Server.Edit(Account, edit);
        Wait(SettleSeconds);
    }

    public T ReadPlayer<T>(Func<Player, T> read) => Simulation.Server.Read(Account, read);

    /// <summary>Opens a window that no button leads to.</summary>
    public void Open(string window)
    {
        UIManager.Instance.OpenUI(window);
        WaitFor(window);
    }

    /// <summary>Moves the clock of both sides, which starts at noon on Monday, 1 June 2026. The client notices with its next ping.</summary>
    public void MoveClock(TimeSpan by)
    {
        Simulation.Clock.Now += by;
        if (Client.mGameState != GameState.GameState_Login) TcpSendBuf.Instance.SendPing();
        Wait(SettleSeconds);
    }

    /// <summary>Forward to the next time that the clock is so far past the hour.</summary>
    public void MoveClockPastHour(TimeSpan past) =>
        MoveClock(TimeSpan.FromTicks((past.Ticks - Simulation.Clock.Now.Ticks % TimeSpan.TicksPerHour + TimeSpan.TicksPerHour) % TimeSpan.TicksPerHour));

    /// <summary>The client connects again by itself.</summary>
    public void CutConnection()
    {
        LogWatch.Allow("dropped: broken");
        Simulation.Network.CutConnections();
    }

    /// <summary>The next request arrives, and the connection breaks before the server's first word.</summary>
    public void LoseReply(Action request)
    {
        Simulation.Network.MessagesLeft = 1;
        PlayThroughCut(request);
    }

    /// <summary>Does what makes the network break as it has been set to, and gives the client time to connect again.</summary>
    public void PlayThroughCut(Action request)
    {
        LogWatch.Allow("dropped: broken");
        request();
        WaitUntil(() => Simulation.Network.IsDown);
        Simulation.Network.IsDown = false;
        Wait(15);
    }

    /// <summary>The same, once the screen has come to rest.</summary>
    public void LoseReplyTo(Action request)
    {
        Wait(1);
        LoseReply(request);
    }

    /// <summary>Logs out and comes home again.</summary>
    /// <param name="restartServer">In between; it then knows only what it has saved.</param>
    /// <param name="account">Another one, which has a player with a name.</param>
    public void LogInAgain(bool restartServer = false, string? account = null)
    {
        Client.LogOut();
        if (restartServer) Simulation.RestartServer();
        LogIn(account);
        WaitForHome();
        Wait(SettleSeconds);
    }
}
