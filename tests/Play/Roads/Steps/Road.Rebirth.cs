using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Play;

partial class Road
{
    /// <summary>From a rebirth window with its choice made, through question and result: what it previews must be what is given.</summary>
    protected void BeRebornAsPreviewed(int diamonds)
    {
        var expected = Find("rewardTable").AllBelow<ItemBase>().ToDictionary(
            cell => cell.itemInfo!.mID,
            cell => Holds(cell.itemInfo!.mID) + int.Parse(cell.Owner.Parent!.Parent!.FindDeep("des")?.Get<UILabel>()!.text[3..] ?? cell.ItemNumLab.text));
        Check(expected.Count >= 2);
        expected[Rules.Currencies.Diamonds] = Holds(Rules.Currencies.Diamonds) - diamonds;
        TapQuickly("nirvanaBtn", times: 2);
        Picture("question");
        Tap("nirvanaWarningObj/OKBtn");
        WaitFor("reliveResultObj");
        Picture("reborn");
        foreach (var (item, count) in expected) CheckEqual(count, Holds(item));
        Tap("resultOkBtn");

        int Holds(int item) => ReadPlayer(player => player.Holds(item));
    }
}
