namespace Veloria.Client;

partial class RebirthWindow<TSelf>
{
    const int ChooseJewelFirst = 2433;
    const string JewelCell = "JewelBase";

    /// <summary>0 while no jewel is chosen.</summary>
    int jewelId;

    protected void ResetJewel()
    {
        jewelId = 0;
        ShowChoice<JewelBase>(JewelCell, "", static cell => cell.SetEmpty(), null);
    }

    protected void ListJewels() => JewelSelectUI.Open(SiftJewel.Relive, jewelId);

    public void SelectReliveJewel(int jewelId)
    {
        if (!Client.mJewelList.TryGetValue(jewelId, out var jewel) || jewel.Row() is not { } row) return;
        this.jewelId = jewelId;
        ShowChoice<JewelBase>(JewelCell, row.mName, cell => cell.Init(jewel, row, false, false), cell => cell.InitBase(row, 0, false, false));
        ShowRefund(JewelMath.GetExpendInfo(jewel, row));
    }

    protected void PromptForJewel() => AskToConfirm(jewelId > 0, ChooseJewelFirst);

    protected void SendJewel() => Dialogs.Ask(server => server.JewelReliveRequest(jewelId), delay: 0);

    /// <summary>An answer that comes late may be about a jewel that is no longer chosen.</summary>
    public void JewelReliveResponse(int uid)
    {
        if (uid == jewelId) ShowResult();
    }
}
