using protobuf;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Play;

// Whoever does as a lesson says must get what it promises.
partial class Road
{
    const float Soon = 3;

    /// <summary>What has to grow after the press of a control. The presses that aren't named here have to open or close a window.</summary>
    static readonly Dictionary<string, Func<long>> promises = new()
    {
        // the first fight, and the later ones
        ["NorAtk"] = EnemyWounds,
        ["Skill2"] = EnemyWounds,
        ["Skill1"] = static () => Fight.PlayerCtrl!.m_StateManager.StateList.Count,
        ["auto"] = static () => Is(RoleControl.Instance.Auto),
        ["Icon2"] = static () => Fight.RoleList.IndexOf(Fight.PlayerCtrl!),
        // heroes
        ["Intensify5Btn"] = static () => Leader.props.Sum(static piece => piece.strLevel),
        ["addButton"] = static () => RoleInfoUI.Instance.expNums.Sum(),
        ["stepUpOkBtn"] = static () => Leader.Step(),
        ["SaodangBtn10"] = static () => Leader.props.Index().Count(static piece =>
            new ShownGear(Leader.hid, piece.Index) is { GrowsByStep: true } gear && GearGrowth.CanStepUp(gear.Row, piece.Item.step, Client.Holds)),
        ["useSalveBtn"] = static () => Leader.Level(),
        ["UseExpCloseBtn"] = static () => Is(!Sees("RoleInfoUI/useSalveBtn")),
        ["LuxurylOnceBtn"] = static () => Client.HeroData.Count,
        ["OKBtn"] = static () => Is(!Sees("RewardUI/GainObj")),
        ["Role102"] = TeamOnOffer,
        ["Role103"] = TeamOnOffer,
        ["selectJewelItem0"] = static () => Is(Sees("selectJewelItem0/check")),
        ["okBtn"] = static () => Is(Leader.jewels is [> 0, ..]),
        // gifts
        ["getRewardBtn1011"] = Diamonds,
        ["TaskItem_101"] = Diamonds,
        // the map
        ["BtnRight"] = static () => DungeonMapUI.Instance.ChapterNum,
        // groups of buttons that unfold
        ["SwitchRightBtn"] = static () => Is(MainBtnUI.Instance.RightBtnState == MainBtnUI.SlideBtnState.Open),
        ["smallMenuBtn"] = static () => Is(Sees("3Help")),
    };

    static PBBaseHeroInfo Leader => Client.HeroData[Client.FormationList[0]];

    static long Is(bool holds) => holds ? 1 : 0;

    static long EnemyWounds() => -Fight.EnemyList[0].NowHP;

    static long TeamOnOffer() => DungeonReadyUI.Instance.AllList.Count(static hero => hero > 0);

    static long Diamonds() => Client.MoneyData[mMoneyType.MONEY_DIAMOND];

    /// <summary>Presses what a lesson points at.</summary>
    protected void Obey(Highlight pointed, bool checks = true)
    {
        var (name, windows) = (pointed.Target.Name, OpenWindows());
        // Some lessons are over with the press itself. Others wait for what it leads to, and so does the road.
        var endsByPress = GuideOf(pointed)?.mNowGuidInfo.mGuidFinType is GuidFinType.GuidFin_BtnPress or GuidFinType.GuidFin_BtnPressOver;
        var promised = promises.GetValueOrDefault(name);
        var before = promised?.Invoke();
        // The wheel must not lead elsewhere.
        if (checks && pointed.Dimming != null) TurnWheel(pointed.Spot, 1);
        Tap(pointed.Spot);
        if (!checks) return;
        if (promised != null) WaitUntil(() => promised() > before, Soon, $"what the lesson on {name} promises");
        else if (endsByPress) WaitUntil(() => OpenWindows() != windows, Soon, $"the window that the lesson on {name} leads to");
    }

    protected static BranchGuid? GuideOf(Highlight pointed) =>
        GuidManager.Instance.BranchGuidList.Append(GuidManager.Instance.MainGuid).FirstOrDefault(guide => guide?.mGuidObj == pointed.Owner);

    static string OpenWindows() => string.Join(' ', UIManager.UIManagerObj.Children.Where(static window => window.Active).Select(static window => window.Name));
}
