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
}
