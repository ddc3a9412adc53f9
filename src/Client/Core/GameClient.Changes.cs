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
            case 1:
                PlayerInfoUI.Existing?.TiliOldNum = PlayerInfo.curPower;
                PlayerInfo.curPower = value;
                break;
            case 2: PlayerInfo.maxPower = value; break;
            // Two pushes tell of each new level.
            case 3 when value != PlayerInfo.level:
                var before = PlayerInfo.level;
                PlayerInfo.level = value;
                MainBtnUI.Existing?.LevelHasRisen();
                SetLevelUp(before);
                qelModule?.LevelUp(getLevelUpStr());
                break;
            case 4:
                PlayerInfo.curExp = value;
                MainBtnUI.Existing?.UpdateTeamExp();
                break;
            case 5:
                PlayerInfo.maxExp = value;
                MainBtnUI.Existing?.UpdateTeamExp();
                break;
            case 8: mTcpMes.mBoxHome?.com_chou_cd = GetNowTime(false) + value; break;
            case 9: mTcpMes.mBoxHome?.top_chou_cd = GetNowTime(false) + value; break;
            case 10: mTcpMes.mPVPHome?.self?.index = value; break;
            case 11: PlayerInfo.max_hero_level = value; break;
            case 13: ChangePower(value); break;
            case 14: mTcpMes.mPVPHome?.awards = value; break;
            case 15:
                PlayerInfoUI.Existing?.VimOldNum = PlayerInfo.vim;
                PlayerInfo.vim = value;
                break;
            case 16: PlayerInfo.bosscount = value; break;
            case 18: mTcpMes.fashionDic.TryAdd(value, new() { id = value }); break;
        }
    }

    /// <param name="mChangeNum">The new amount.</param>
    public void ChangeMoneyData(mMoneyType nMoneyType, int mChangeNum)
    {
        var before = Money(nMoneyType);
        m_MoneyData[nMoneyType] = mChangeNum;
        PlayerInfoUI.Existing?.UpdateMoneyData(nMoneyType, before, mChangeNum);
    }

    /// <param name="mChangeNum">The team's new power.</param>
    public void ChangePower(int mChangeNum)
    {
        var before = teamPower;
        teamPower = mChangeNum;
        PlayerInfoUI.Existing?.UpdateForceNum(before, mChangeNum);
    }

    /// <summary>Lets every window that shows what the player owns show it anew.</summary>
    public void SetPlayerInfo()
    {
        foreach (var name in Global.RefreshUI) UIManager.Instance.GetUIBase(name)?.SetPlayerInfo();
    }
}
