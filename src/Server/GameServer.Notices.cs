namespace Veloria.Server;

// How features reach players. Names within the texts are escaped by whoever writes them.
partial class GameServer
{
    internal WorldNews News { get; } = new();

    internal void SendMail(Player to, string title, string text, IEnumerable<ActiveTaskReward> gifts, MailSender? from = null) =>
        to.AddMail(Now, title, text, gifts, from);

    /// <summary>Runs a line across the screen of everybody who is there.</summary>
    internal void Announce(string text) => SendToAll(new PBBroadcastResponse { content = text });

    /// <summary>Adds a line to the home screen's banner; the player whom it is about sees it before the others in their queue.</summary>
    internal void AddNews(string text, Player? about = null) => News.Add(text, about);

    /// <param name="room">One of <see cref="ChatRooms"/>.</param>
    internal void Say(string room, PBPlayerProfile speaker, string text) => Realm.Chat.Add(room, ChatLine.Of(speaker, text, Now));
}
