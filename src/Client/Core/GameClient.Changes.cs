namespace Veloria.Client;

// What the server pushes of the player between full answers.
partial class GameClient
{
    /// <summary>One value of the player; the key says which.</summary>
    public void RefreshPlayer(PBIntIntEntry Player)
    {
        var value = Player.value;
        switch (Player.key)
        {
            case 1: PlayerInfo.curPower = value; break;
            case 2: PlayerInfo.maxPower = value; break;
            case 3:
                var before = PlayerInfo.level;
                PlayerInfo.level = value;
                SetLevelUp(before);
                break;
            case 4: PlayerInfo.curExp = value; break;
            case 5: PlayerInfo.maxExp = value; break;
            case 8: mTcpMes.mBoxHome?.com_chou_cd = GetNowTime(false) + value; break;
            case 9: mTcpMes.mBoxHome?.top_chou_cd = GetNowTime(false) + value; break;
            case 10: mTcpMes.mPVPHome?.self?.index = value; break;
            case 11: PlayerInfo.max_hero_level = value; break;
            case 13: ChangePower(value); break;
            case 14: mTcpMes.mPVPHome?.awards = value; break;
            case 15: PlayerInfo.vim = value; break;
            case 16: PlayerInfo.bosscount = value; break;
            case 18: mTcpMes.fashionDic.TryAdd(value, new() { id = value }); break;
        }
    }

    /// <param name="mChangeNum">The new amount.</param>
    public void ChangeMoneyData(mMoneyType nMoneyType, int mChangeNum) => m_MoneyData[nMoneyType] = mChangeNum;

    /// <param name="mChangeNum">The team's new power.</param>
    public void ChangePower(int mChangeNum) => teamPower = mChangeNum;

    /// <summary>Lets every window that shows what the player owns show it anew.</summary>
    public void SetPlayerInfo()
    {
        foreach (var name in Global.RefreshUI) UIManager.Instance.GetUIBase(name)?.SetPlayerInfo();
    }
}
