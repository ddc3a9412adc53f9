namespace Veloria.Client;

partial class RebirthWindow<TSelf>
{
    const int ChooseCostumeFirst = 2517, NoStrengthenedCostume = 23003;
    const string CostumeCell = "FashionBase";

    /// <summary>The template of the list's cells, in the windows that take costumes.</summary>
    [FromLayout] SceneObject? FashionItem;

    /// <summary>0 while no costume is chosen.</summary>
    int fashionId;

    protected void ResetCostume()
    {
        fashionId = 0;
        ShowChoice<FashionBase>(CostumeCell, "", static cell => cell.SetEmpty(), null);
    }

    protected void ListCostumes() => selectPanel.Show(
        FashionItem!,
        [.. Client.TcpMessage.fashionDic.Values.Where(static costume => costume.level >= 1)],
        static (cell, costume) => cell.GetBelow<FashionBase>(inactive: true)!.Init(costume, false, false),
        static (PBSuitsInfo costume) => (costume.id, FashionTable.Instance.GetFashionById(costume.id)?.mName),
        Dialogs.Text(NoStrengthenedCostume));

    protected void SetSelectedFashionInfo(int id)
    {
        if (!Client.TcpMessage.fashionDic.TryGetValue(id, out var own) || FashionTable.Instance.GetFashionById(id) is not { } row) return;
        fashionId = id;
        ShowChoice<FashionBase>(CostumeCell, row.mName, cell => cell.Init(own, false, false), cell => cell.InitBase(row, 0, false, false));
        ShowRefund(CostumeMath.RefundOf(row, own.level));
    }

    protected void ConfirmCostume() => AskToConfirm(fashionId > 0, ChooseCostumeFirst);

    protected void SendCostume() => Dialogs.Ask(server => server.RequestSuitsRelive(fashionId), delay: 0);

    public void FashionReliveResponse(int id)
    {
        if (id == fashionId) ShowResult();
    }
}
