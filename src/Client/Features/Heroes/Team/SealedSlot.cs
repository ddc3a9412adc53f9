namespace Veloria.Client;

/// <summary>The look of the fourth team slot, which is locked at first.</summary>
static class SealedSlot
{
    const int Win = 6126, ToOpen = 6125;

    /// <summary>Which stage opens the slot, in two lines.</summary>
    public static string Notice
    {
        get
        {
            var stage = GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_FourOpenDID);
            return $"{Dialogs.Text(Win)}{DungeonInfoTable.Instance.getDungeonInfo(stage)?.mDungeonTitle2}\n{Dialogs.Text(ToOpen)}";
        }
    }

    /// <param name="darkened">The names of the slot's sprites that lose their colour while it is locked.</param>
    public static void Show(SceneObject seal, params string[] darkened)
    {
        var open = GameClient.Instance.OpenTeamSlots == GameClient.TeamSlots;
        seal.Active = !open;
        seal.SetText("sealNotice", Notice);
        foreach (var sprite in seal.Parent!.AllBelow<UISprite>(inactive: true))
            if (darkened.Contains(sprite.Owner.Name)) sprite.color = (open ? Color.White : IconCell.Shadow).With(sprite.alpha);
    }
}
