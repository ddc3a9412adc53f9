namespace Veloria.Client;

// What the server pushes of the player between full answers.
partial class GameClient
{
    /// <summary>One value of the player; the key says which.</summary>
    public void RefreshPlayer(PBIntIntEntry Player)
    {
        var value = Player.value;
        switch ((PlayerValue)Player.key)
        {
            case PlayerValue.Stamina:
                PlayerInfoUI.Existing?.TiliOldNum = PlayerInfo.curPower;
                GrimholdCurrencyBar.Shown?.ShowStaminaChange(value - PlayerInfo.curPower);
                PlayerInfo.curPower = value;
                DungeonInfoUI.Opened?.SetSaoDangBtnNum();
                GrimholdDungeonUI.Opened?.SetReadyFightBtnState();
                break;
            case PlayerValue.MaxStamina: PlayerInfo.maxPower = value; break;
            // Two pushes tell of each new level.
            case PlayerValue.Level when value != PlayerInfo.level:
                var before = PlayerInfo.level;
                PlayerInfo.level = value;
                MainBtnUI.Existing?.LevelHasRisen();
                SetLevelUp(before);
                qelModule?.LevelUp(getLevelUpStr());
                break;
            case PlayerValue.Experience:
                PlayerInfo.curExp = value;
                MainBtnUI.Existing?.UpdateTeamExp();
                break;
            case PlayerValue.MaxExperience:
                PlayerInfo.maxExp = value;
                MainBtnUI.Existing?.UpdateTeamExp();
                break;
            case PlayerValue.NormalDrawCooldown:
                mTcpMes.mBoxHome?.com_chou_cd = GetNowTime(false) + value;
                RewardUI.Existing?.SetMoneyRedCDTime(false);
                break;
            case PlayerValue.LuxuryDrawCooldown:
                mTcpMes.mBoxHome?.top_chou_cd = GetNowTime(false) + value;
                RewardUI.Existing?.SetGoldRedCDTime(false);
                break;
            case PlayerValue.ArenaPlace: ChangeArenaPlace(value); break;
            case PlayerValue.MaxHeroLevel: PlayerInfo.max_hero_level = value; break;
            case PlayerValue.Power: ChangePower(value); break;
            case PlayerValue.ArenaAwards:
                mTcpMes.mPVPHome?.awards = value;
                PVPUI.Existing?.RefrenshAward();
                break;
            case PlayerValue.Energy:
                PlayerInfoUI.Existing?.VimOldNum = PlayerInfo.vim;
                PlayerInfo.vim = value;
                break;
            case PlayerValue.GuildTaskAttempts: GuildTaskUI2.Opened?.RefreshTaskCount(value); break;
            case PlayerValue.BossTickets:
                PlayerInfo.bosscount = value;
                BossUI.Opened?.RefreshBossNum();
                break;
            case PlayerValue.DragonAttempts: WorldBossUI.Opened?.RefreshNum(value); break;
            case PlayerValue.Hammers: sGame_KnockWallUI.Opened?.ReceiveWallHammerNumUpdateResponse(value); break;
            case PlayerValue.BoardTickets: sGame_MonopolyUI.Opened?.MonopolyTicketUpdate(value); break;
            case PlayerValue.WheelSpins: sGame_MonopolyUI.Opened?.MonopolylotteryUpdate(value); break;
            case PlayerValue.NewCostume: mTcpMes.fashionDic.TryAdd(value, new() { id = value }); break;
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
