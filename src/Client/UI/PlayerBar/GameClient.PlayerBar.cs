namespace Veloria.Client;

partial class GameClient
{
    /// <summary>Shows the player bar in front of all windows that are farther away than this depth, or hides it.</summary>
    public void IsShowPlayerInfoUI(bool isShow, PlayerType playerType, int PosZ)
    {
        var bar = PlayerInfoUI.Instance;
        bar.MPlaerType = playerType;
        if (!isShow)
        {
            UIManager.Instance.CloseUI(UIName.PLAYER_INFO_UI);
            return;
        }
        UIManager.Instance.OpenUI(UIName.PLAYER_INFO_UI);
        bar.mThisObj.Position = bar.mThisObj.Position with { Z = PosZ };
    }
}
