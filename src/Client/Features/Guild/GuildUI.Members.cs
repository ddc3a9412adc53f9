namespace Veloria.Client;

partial class GuildUI
{
    const string MemberRow = "OneGuildMember/";
    const int LeaderTitle = 1006, ManagerTitle = 1047;

    [FromLayout] VirtualGrid GuildMemberGrid = null!;
    [FromLayout] SceneObject GuildMemberBase = null!;

    [Fresh] public readonly Dictionary<string, PBMember> MemberDic = [];
    PBMember? SelfMemberInfo;

    /// <summary>The member whose row or praise button was pressed last.</summary>
    [Fresh] public string SelMemberID = "";

    public GuildJob OwnJob => (GuildJob)(SelfMemberInfo?.job ?? 0);

    public bool IsControl() => OwnJob is GuildJob.Manager or GuildJob.Leader;

    public static void SetMemberJobLab(int job, UILabel label) => label.text = (GuildJob)job switch
    {
        GuildJob.Leader => Dialogs.Text(LeaderTitle),
        GuildJob.Manager => Dialogs.Text(ManagerTitle),
        _ => "",
    };

    public static string SetGuildMemberLastTimeLab(PBMember member) => FriendsUI.SetLastloginTimeLab(member.login);

    /// <summary>Head, name and role, in a row or card that has places for them.</summary>
    public static void ShowMember(SceneObject row, PBMember member)
    {
        row.GetBelow<PlayerHead>(inactive: true)?.SetHeadIcon(member.icon, member.frame, member.level);
        row.SetText("namelab", PlayerText.Escape(member.name));
        if (row.FindDeep("Joblab")?.Get<UILabel>() is { } title) SetMemberJobLab(member.job, title);
    }

    void SetMembers(List<PBMember> members)
    {
        var own = Client.PlayerInfo;
        MemberDic.Clear();
        foreach (var member in members) MemberDic[member.pid] = member;
        SelfMemberInfo = MemberDic.GetValueOrDefault(own.pid) ?? SelfMemberInfo;
        List<PBMember> sorted = [.. members.OrderByDescending(member => member.job).ThenByDescending(member => member.level)];
        GuildMemberGrid.Fill(GuildMemberBase, sorted, (row, member) =>
        {
            row.Name = MemberRow + member.pid;
            ShowMember(row, member);
            // Without a role below it, the name stands in the middle.
            row.Show("Joblab", (GuildJob)member.job != GuildJob.Member);
            row.GetBelow<UIGrid>(inactive: true)!.Reposition();
            row.Show("ownMark", member.pid == own.pid);
            row.Show("PraiseBtn", member.pid != own.pid && member.level > own.level);
            ShowPraise(row);
        }, toStart: false);
        GuildControlBtnObj.Active = IsControl();
    }

    /// <summary>The buttons for praise rest beside whoever can't be praised today.</summary>
    public void ShowPraises()
    {
        foreach (var row in GuildMemberGrid.Owner.Children)
            if (row.Active && row.Name.StartsWith(MemberRow, StringComparison.Ordinal)) ShowPraise(row);
    }

    static void ShowPraise(SceneObject row) =>
        row.FindDeep("PraiseBtn")!.Get<MobUIClickButton>()!.Grey(!GuildPraiseUI.Instance.HasPraiseFor(row.Name[MemberRow.Length..]));

    void OpenPraise(SceneObject row)
    {
        SelMemberID = row.Name[MemberRow.Length..];
        UIManager.Instance.OpenUI(UIName.GUILD_PRAISE_UI);
    }

    void OpenMemberCard(string pid)
    {
        SelMemberID = pid;
        PlayerCard.Request(pid, this);
    }
}
