namespace Veloria.Client;

/// <summary>A hero who could be sent out.</summary>
public sealed class MysticalRoleInfo : Component
{
    const int SoulStonesText = 203;

    [FromLayout] RoleHeadBase roleParent = null!;
    [FromLayout] UILabel nameAndStrenth = null!, soulNum = null!;

    public void InitMysticalRoleInfo(PBBaseHeroInfo hero)
    {
        roleParent.SetHead(hero);
        nameAndStrenth.text = WithPlus(RoleTable.Instance.getRoleData(hero.hid)?.mName, hero.Step());
        soulNum.text = $"{Dialogs.Text(SoulStonesText)}: {GameClient.Instance.GetItemNum(ExplorationRules.SoulStoneOf(hero.hid))}";
    }
}

/// <summary>A friend whose maps can be visited.</summary>
public sealed class MysticalFriendInfo : Component
{
    const int ExploringText = 5814, CollapsedText = 5815;

    [FromLayout] PlayerHead HeadParentObj = null!;
    [FromLayout] UILabel Name = null!, exploreNum = null!, bollapseNum = null!, loginTime = null!;
    [FromLayout] SceneObject alarm = null!;

    [Fresh] public string pid = "";

    public void InitFriendInfo(PBFriendMystical friend)
    {
        pid = friend.pid;
        Name.text = PlayerText.Escape(friend.name);
        loginTime.text = FriendsUI.SetLastloginTimeLab(friend.login);
        exploreNum.text = Dialogs.Text(ExploringText, ("Num", friend.explore));
        bollapseNum.text = Dialogs.Text(CollapsedText, ("Num", friend.bollapse));
        alarm.Active = friend.bollapse > 0;
        HeadParentObj.SetHeadIcon(friend.icon, friend.frame, friend.level);
    }
}
