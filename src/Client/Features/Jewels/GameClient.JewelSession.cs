namespace Veloria.Client;

partial class GameClient
{
    /// <summary>What refining counts: jewels of a kind besides the chosen one, neither worn nor raised.</summary>
    public int SpareJewels(int kind) => JewelMath.SparesFor(jewelId, kind, mJewelList.Values).Count();

    /// <summary>The heroes' records tell who wears which jewel.</summary>
    public void FindJewelWearers()
    {
        mJewelRoleList.Clear();
        foreach (var hero in HeroData.Values)
            foreach (var jewel in hero.jewels.Where(mJewelList.ContainsKey)) mJewelRoleList[jewel] = hero.hid;
    }

    [On(SessionEvent.LoggedOut)]
    void ForgetChosenJewel() => jewelId = heroId = jewelChipId = 0;

    // What was under way when the connection broke may or may not have been booked.
    [On(SessionEvent.Renewed)]
    void RefreshJewelWindows()
    {
        JewelComponentUI.Existing?.AbandonGrab();
        // The bag came before the heroes.
        FindJewelWearers();
        UIManager.Instance.CloseUI(UIName.JEWEL_SELECT_UI);
        JewelUI.Opened?.RefreshAfterReconnect();
    }

    [AsksAtStart(OpenUILevel.JEWEL_GRAB, Order = 10)]
    void AskForJewelChips() => TcpSendBuf.Instance.JewelChipRequest();

    [OnLevelUp(OpenUILevel.JEWEL_METLING)]
    void MarkJewelMelting()
    {
        mGameSetting.jewelMetlingOpen = true;
        SaveData();
        RedPointManager.Instance.SetMainJewelSpr();
    }

    [ReturnsFrom(eFightType.FightType_Jewel, RunFightType.RunFightType_Normal)]
    [ReturnsFrom(eFightType.FightType_Jewel, RunFightType.RunFightType_Quick)]
    void ReturnToJewelContest()
    {
        JewelComponentUI.Instance.pageType = PageTypeOfGrab.GrabJewelPage;
        UIManager.Instance.OpenUI(UIName.JEWEL_COMBINE_UI);
    }
}
