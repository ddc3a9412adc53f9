namespace Veloria.Client;

partial class ChatUI
{
    const int TooLong = 331, OnlyBlanks = 368, Empty = 511, NoPartner = 1026, TooSoon = 1041, SendChatMegTimes = 100;

    [FromLayout] AudioSource sentSound = null!;

    /// <summary>Fixed steps until the next message may be sent.</summary>
    int cooldownSteps;

    /// <summary>The last message and its field.</summary>
    (UIInput Field, string Text)? sent;

    UIInput mInput => ChatInputGroup[(int)mChatType - 1];

    protected override void Frame()
    {
        var keyboard = World.Service<Keyboard>();
        for (var i = 0; i < keyboard.Strokes.Count; i++)
        {
            var stroke = keyboard.Strokes[i];
            if (stroke is not { Key: Key.Enter or Key.KeypadEnter, Repeated: false }) continue;
            var held = keyboard.HeldAt(stroke);
            // The field that is written in sends by itself, but not with Control.
            if (held.HasFlag(Modifiers.Control) || held.HasFlag(Modifiers.Shift) && !mInput.selected) CheckChatMsg();
        }
    }

    bool RequirePartner()
    {
        if (!LacksPartner) return true;
        Dialogs.Tip(NoPartner);
        return false;
    }

    void CheckChatMsg()
    {
        if (mChatType == ChatType.C_WorldChat && !Gates.Pass(OpenUILevel.CHAT) || !RequirePartner()) return;
        var text = mInput.text;
        if (cooldownSteps > 0) Dialogs.Tip(TooSoon);
        else if (text.Length == 0) Dialogs.Tip(Empty);
        else if (text.Length > ChatRules.MaxLength) Dialogs.Tip(TooLong);
        else if (!text.AsSpan().ContainsAnyExcept(' ')) Dialogs.Tip(OnlyBlanks);
        else SendChatMsg(text);
    }

    void SendChatMsg(string text)
    {
        cooldownSteps = SendChatMegTimes + 1;
        TcpSendBuf.Instance.ChatRequest((int)mChatType, mChatType == ChatType.C_PrivateChat ? SelMemberInfo.pid : "0", ReplayLink.Unmarked(text));
        sent = (mInput, text);
        mInput.text = "";
        sentSound.Play();
    }

    /// <summary>The server has refused the last message: its words come back, unless the next one has been begun.</summary>
    public void ReturnMessage()
    {
        if (sent is var (field, text) && field.text == "") field.text = text;
        sent = null;
    }
}
