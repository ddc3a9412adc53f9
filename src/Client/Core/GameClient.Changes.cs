namespace Veloria.Client;

// What the server pushes of the player between full answers.
partial class GameClient
{
    /// <summary>One value of the player; the key says which.</summary>
    public void RefreshPlayer(PBIntIntEntry Player) =>
        Run<OnValueAttribute, Action<GameClient, int>>(hook => hook.Key == Player.key, take => take(this, Player.value));

    [OnValue(PlayerValue.Stamina)]
    void ChangeStamina(int value)
    {
        PlayerInfoUI.Existing?.TiliOldNum = PlayerInfo.curPower;
        PlayerInfo.curPower = value;
    }

    [OnValue(PlayerValue.MaxStamina)]
    void ChangeMaxStamina(int value) => PlayerInfo.maxPower = value;

    [OnValue(PlayerValue.Energy)]
    void ChangeEnergy(int value)
    {
        PlayerInfoUI.Existing?.VimOldNum = PlayerInfo.vim;
        PlayerInfo.vim = value;
    }

    [OnValue(PlayerValue.Level)]
    void ChangeLevel(int value)
    {
        var before = PlayerInfo.level;
        // Two pushes tell of each new level.
        if (value == before) return;
        PlayerInfo.level = value;
        MainBtnUI.Existing?.LevelHasRisen();
        SetLevelUp(before);
        qelModule?.LevelUp(getLevelUpStr());
    }

    /// <summary>How much of the way to the next level is done: all of it at the highest.</summary>
    public float LevelProgress => PlayerInfo.level < TcpMessage.mMaxTeamLevel ? (float)PlayerInfo.curExp / Math.Max(PlayerInfo.maxExp, 1) : 1;

    [OnValue(PlayerValue.Experience)]
    void ChangeExperience(int value)
    {
        PlayerInfo.curExp = value;
        MainBtnUI.Existing?.UpdateTeamExp();
    }

    [OnValue(PlayerValue.MaxExperience)]
    void ChangeMaxExperience(int value)
    {
        PlayerInfo.maxExp = value;
        MainBtnUI.Existing?.UpdateTeamExp();
    }

    [OnValue(PlayerValue.MaxHeroLevel)]
    void ChangeMaxHeroLevel(int value) => PlayerInfo.max_hero_level = value;

    /// <param name="mChangeNum">The new amount.</param>
    public void ChangeMoneyData(mMoneyType nMoneyType, int mChangeNum)
    {
        var before = Money(nMoneyType);
        m_MoneyData[nMoneyType] = mChangeNum;
        PlayerInfoUI.Existing?.UpdateMoneyData(nMoneyType, before, mChangeNum);
    }

    /// <param name="mChangeNum">The team's new power.</param>
    [OnValue(PlayerValue.Power)]
    public void ChangePower(int mChangeNum)
    {
        var before = teamPower;
        teamPower = mChangeNum;
        PlayerInfoUI.Existing?.UpdateForceNum(before, mChangeNum);
    }

    /// <summary>Lets every open window show anew what the player owns.</summary>
    public void SetPlayerInfo()
    {
        foreach (var (name, window) in UIManager.Instance.mUIDic.ToArray())
            if (window.Alive && (window.isOpen || Global.RefreshUI.Contains(name))) window.SetPlayerInfo();
    }
}
