namespace Veloria.Client;

// The server's answers to the end of a fight; the result window reads the one of its kind.
partial class FightRender
{
    bool m_bWin = true, m_bSendResult, m_bGetResult;

    public bool Win { get => m_bWin; set => m_bWin = value; }
    public bool bSendResult { get => m_bSendResult; set => m_bSendResult = value; }
    public bool GetResult { get => m_bGetResult; set => m_bGetResult = value; }

    /// <summary>Steps that the last wave of a campaign or elite-chapter fight took.</summary>
    public int PVEUseTime { get; private set; }

    public int GrimholdStarNum { get; private set; }

    /// <summary>
    /// The heroes' experience when the fight was decided. After a lost connection their grown records arrive before the answer does.
    /// </summary>
    public readonly Dictionary<int, PBLevelInfo> LevelsAtEnd = [];

    public PBEndFightResponse? FightResponse { get; set; }
    public PBEndPVPFightResponse? PVPResponse { get; set; }
    public PBJewelEndFightResponse? JewelFightEndResponse { get; set; }
    public PBDailyDunEndResponse? DailyResponse { get; set; }
    public PBTowerFightEndResponse? TowerResponse { get; set; }
    public PBWBossEndResponse? WorldBossResponse { get; set; }
    public PBGFightEndResponse? FightEndResponse { get; set; }
    public PBBookEndFightResponse? BookEndFightResponse { get; set; }
    public PBMysticalEndFightResponse? MysticalEndFightResponse { get; set; }
    public PBSpanEndFightResponse? SpanEndFightResponse { get; set; }
    public PBSpiritEndFightResponse? SpiritEndFightResponse { get; set; }

    public void ReceivePVPResult(PBEndPVPFightResponse reply) => (PVPResponse, m_bGetResult) = (reply, true);
    public void ReceiveJewelFightEndResult(PBJewelEndFightResponse reply) => (JewelFightEndResponse, m_bGetResult) = (reply, true);
    public void ReceiveORVResult(PBIslandEndResponse _) => m_bGetResult = true;
    public void ReceiveDailyResult(PBDailyDunEndResponse reply) => (DailyResponse, m_bGetResult) = (reply, true);
    public void ReceiveTowerResult(PBTowerFightEndResponse reply) => (TowerResponse, m_bGetResult) = (reply, true);
    public void ReceiveGuildTaskResult(PBGFightEndResponse reply) => (FightEndResponse, m_bGetResult) = (reply, true);
    public void ReceiveWBossEndResult(PBWBossEndResponse reply) => (WorldBossResponse, m_bGetResult) = (reply, true);
    public void ReceiveMysticalEndFightResult(PBMysticalEndFightResponse reply) => (MysticalEndFightResponse, m_bGetResult) = (reply, true);
    public void ReceiveCOSEndFightResult(PBSpanEndFightResponse reply) => (SpanEndFightResponse, m_bGetResult) = (reply, true);
    public void ReceivePetEndFightResult(PBSpiritEndFightResponse reply) => (SpiritEndFightResponse, m_bGetResult) = (reply, true);

    public void ReceiveBookEndfightResult(PBBookEndFightResponse reply)
    {
        BookEndFightResponse = reply;
        m_bGetResult = true;
        FightResult.Instance.setExp(eFightType.FightType_DIAMONDDUNGEON);
    }

    void NoteLevels()
    {
        foreach (var id in m_FightHeroData.Keys)
            if (Client.HeroData.GetValueOrDefault(id) is { levels: [var now, ..] })
                LevelsAtEnd[id] = new() { level = now.level, curExp = now.curExp, maxExp = now.maxExp };
    }

    /// <summary>The server won't count the fight. That is an answer, too: nothing waits any more, and nothing is sent again.</summary>
    public void RefuseResult()
    {
        m_FightState = FightState.FightState_Wait;
        Time.Scale = 1;
        UIManager.Instance.CloseUI(UIName.WAITING_UI);
    }
}
