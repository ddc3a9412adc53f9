namespace Veloria.Client;

partial class GameClient
{
    // Before the new value is stored.
    [OnValue(PlayerValue.Stamina, Order = -1)]
    void ShowStaminaChange(int value) => GrimholdCurrencyBar.Shown?.ShowStaminaChange(value - PlayerInfo.curPower);

    [OnValue(PlayerValue.Stamina, Order = 1)]
    void ShowFightsLeft(int stamina) => GrimholdDungeonUI.Opened?.SetReadyFightBtnState();

    [ReturnsFrom(eFightType.FightType_Grimhold, RunFightType.RunFightType_Normal)]
    void ReturnToElite()
    {
        GrimholdDungeonUI.Existing?.ReturnFromFight();
        OpenRecorded();
    }
}
