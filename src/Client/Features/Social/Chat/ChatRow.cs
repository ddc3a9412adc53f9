namespace Veloria.Client;

/// <summary>A row of the chat: another player's message on the left, or the player's own on the right.</summary>
public sealed class ChatRow : Component
{
    [FromLayout] ChatMessage MesObj = null!, MyMesObj = null!;

    PBChatContent entry = new();

    static readonly PressTable<ChatRow> releases = new PressTable<ChatRow>()
        .On("NameObj", static row => ChatUI.Instance.ChoosePartner(row.entry))
        .OnPrefix("Player_", static (row, _) =>
        {
            if (!IsOwn(row.entry)) PlayerCard.Request(row.entry.srcId);
        })
        .OnPrefix<string>("pvpRecord", static (_, target) =>
        {
            if (ReplayLink.ParseTarget(target) is var (id, sharer)) Dialogs.Ask(server => server.PVPShareRequest(id, sharer));
        });

    public static bool IsOwn(PBChatContent entry) => entry.state == ChatRules.Sent || entry.srcId == GameClient.Instance.PlayerInfo.pid;

    public void OnGetPressMessageOver(SceneObject pressed) => releases.Run(this, pressed);

    public void Show(int index, PBChatContent entry, ChatType channel)
    {
        this.entry = entry;
        Owner.Name = $"MesObj_{Digits(index)}_{entry.srcId}";
        var own = IsOwn(entry);
        MesObj.Owner.Active = !own;
        MyMesObj.Owner.Active = own;
        (own ? MyMesObj : MesObj).Show(index, entry, channel);
    }
}

/// <summary>A sender's head and name, and a bubble with a text or a link to a fight.</summary>
public sealed class ChatMessage : Component
{
    const int From = 182, To = 183;

    [FromLayout] SceneObject HeadObj = null!, plain = null!, shared = null!, link = null!;
    [FromLayout] PlayerHead head = null!;
    [FromLayout] UILabel namelab = null!, timelab = null!, messagelab = null!, pvpRecordLab = null!, pvpShareLab = null!;

    public void Show(int index, PBChatContent entry, ChatType channel)
    {
        HeadObj.Name = "Player_" + Digits(index);
        head.SetHeadIcon(entry.icon, entry.frame, entry.level);
        var name = PlayerText.Escape(entry.srcName);
        namelab.text = channel == ChatType.C_PrivateChat ? Dialogs.Text(entry.state == ChatRules.Sent ? To : From, ("_Name", name)) : name;
        timelab.text = UIManager.Instance.GetTimeOrDay(entry.time);
        var replay = ReplayLink.Parse(entry.msg);
        plain.Active = replay == null;
        shared.Active = replay != null;
        messagelab.text = replay == null ? PlayerText.Escape(entry.msg) : "";
        if (replay == null) return;
        link.Name = "pvpRecord" + replay.Target;
        pvpRecordLab.text = PlayerText.Escape(replay.Title);
        pvpShareLab.text = PlayerText.Escape(replay.Comment);
    }
}
