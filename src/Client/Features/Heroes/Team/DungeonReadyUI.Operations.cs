namespace Veloria.Client;

// Operations that a layout may bind a button to by name.
partial class DungeonReadyUI
{
    const int IslandLevel = 20;
    const float GridBelowTitle = 40, TabInset = 8, TabBehind = 30;

    /// <summary>Their colours are those of the marked tab's label and of the others.</summary>
    [FromLayout] UILabel PressLab = null!, ONPressLab = null!;

    /// <summary>Marks a tab in the look of side tabs, without selecting it.</summary>
    public void SelCheck(int selPage)
    {
        var tabs = radioButtonGroup.radioButtonGroup;
        for (var i = 0; i < tabs.Length; i++)
        {
            if (tabs[i].defultGo is not { } tab || tab.GetBelow<UISprite>(inactive: true) is not { } back) continue;
            var chosen = i == selPage;
            back.spriteName = chosen ? "label_1_1" : "label_1_0";
            back.depth = chosen ? 2 : 0;
            back.Owner.Position = new(TabInset, 0, chosen ? 0 : TabBehind);
            back.MakePixelPerfect();
            tab.GetBelow<UILabel>(inactive: true)?.color = (chosen ? PressLab : ONPressLab).color;
        }
        ResetRoleList();
    }

    public List<PBBaseHeroInfo> GetOrvHeroList() => Client.SiftHeroListByLevel(IslandLevel);

    public void SetRoleTitleInfo(int labID)
    {
        RoleTitleLabObj.Active = true;
        RoleTitleLabObj.GetBelow<UILabel>()?.text = Dialogs.Text(labID);
        RoleGrid.Owner.Position = RoleGrid.Owner.Position with { Y = GridBelowTitle };
    }

    public void StartFormation(bool bOk)
    {
        if (bOk) PressStart();
    }
}
