namespace Veloria.Client;

public delegate void MessageBoxCallBack(bool bOK);
public delegate void MessageBoxInputCallBack(bool bOK, string input);

/// <summary>System boxes stand in front of everything else.</summary>
public enum MessageBoxType { MessageBox_Ok, MessageBox_OkNO, MessageBox_SystemOk, MessageBox_SystemOkNO }

public enum MessageInputType { MessageInput_Num, MessageInput_String }

/// <summary>Opens the short messages. Each keeps its latest request here, where its window reads it.</summary>
public sealed class MessageBoxManager
{
    readonly HashSet<int> awaited = [];

    public string mTipsInfo = "", mWaitingInfo = "", mMessageInfo = "", mMessageInputInfo = "";

    /// <summary>Steps until the waiting box can be seen.</summary>
    public int mWaitingTime;

    /// <summary>Captions; empty ones stand for the usual.</summary>
    public string mMessageOKInfo = "", mMessageCancelInfo = "";

    /// <summary>The picture of the currency that a sale has brought.</summary>
    public string mMoneyIcon = "";
    public int bossId;

    public MessageBoxCallBack? mMessageCallBack, mWorldBossCallBack;
    public MessageBoxInputCallBack? mMessageInputCallBack;
    public MessageBoxType mMessageBoxType;
    public MessageInputType mMessageInputType;

    public static MessageBoxManager Instance => Registry.Current.Get<MessageBoxManager>();

    /// <summary>A line that goes by itself. A new one takes the place of the last.</summary>
    public void AddShowTips(string info)
    {
        mTipsInfo = info;
        UIManager.Instance.OpenUI(UIName.SHOW_TIPS_UI);
    }

    /// <summary>Counts the waiting boxes, so that one can be told from the next.</summary>
    public int WaitingNumber { get; private set; }

    /// <summary>Holds off touches until the answer closes "WaitingUI". Open it only where an answer does.</summary>
    /// <param name="ShowTime">Fixed steps until it can be seen.</param>
    public void OpenWaiting(string info, int ShowTime = 0)
    {
        WaitingNumber++;
        AwaitAny();
        mWaitingInfo = info;
        mWaitingTime = ShowTime;
        UIManager.Instance.OpenUI(UIName.WAITING_UI);
    }

    /// <summary>Has the waiting box wait for the answer to this request. Answers to none of those named leave it open.</summary>
    /// <param name="request">Its command id.</param>
    public void Await(int request) => awaited.Add(request);

    /// <summary>Lets every answer close the waiting box.</summary>
    public void AwaitAny() => awaited.Clear();

    /// <summary>Whether the waiting box may close with the answer to this request.</summary>
    public bool IsAwaited(int request) => awaited.Count == 0 || awaited.Contains(request);

    public void OpenMessageBox(string info, MessageBoxType type, MessageBoxCallBack? callback = null, string OKTips = "", string CancelTips = "")
    {
        mMessageInfo = info;
        mMessageBoxType = type;
        mMessageCallBack = callback;
        mMessageOKInfo = OKTips;
        mMessageCancelInfo = CancelTips;
        // It would lie on the question: some say which button to press next, and that one asks.
        UIManager.Instance.CloseUI(UIName.SHOW_TIPS_UI);
        UIManager.Instance.OpenUI(UIName.MESSAGE_BOX_UI);
    }

    public void OpenMessageInput(string info, MessageInputType type, MessageBoxInputCallBack? callback = null)
    {
        mMessageInputInfo = info;
        mMessageInputType = type;
        mMessageInputCallBack = callback;
        UIManager.Instance.OpenUI(UIName.MESSAGE_INPUT_UI);
    }

    public void OpenWorldBossMessage(int bossId, MessageBoxCallBack? callback = null)
    {
        this.bossId = bossId;
        mWorldBossCallBack = callback;
        UIManager.Instance.OpenUI(UIName.MESSAGE_WORLD_BOSS_UI);
    }

    public void OpenItemSellResult(string info, string moneyIcon)
    {
        mTipsInfo = info;
        mMoneyIcon = moneyIcon;
        UIManager.Instance.OpenUI(UIName.ITEM_SELL_RESULT_UI);
    }
}
