namespace Veloria.Client;

/// <summary>
/// A row of any ranking. Its layout has only the parts that its list needs; each fill leaves the others as they were.
/// </summary>
public sealed partial class RankItem : Component
{
    const int NoGuildYet = 1671, Medals = 3;

    public UILabel? nameLabel, dataLabel, rankLabel;
    [FromLayout] UILabel? serverLabel;
    public UISprite? rankSpr;
    [FromLayout] UISprite? bg;

    /// <summary>Where the player's head or the guild's emblem is put.</summary>
    [FromLayout] SceneObject? playerHeadParent;
    [FromLayout] UIGrid? rewardGrid;

    [FromLayout] Color No1Color = new(1, 100 / 255f, 1), No2Color = new(175 / 255f, 100 / 255f, 1), No3Color = new(100 / 255f, 100 / 255f, 1);
    [FromLayout] Color NorColor = new(0, 223 / 255f, 1), NoRankColor = new(0.5f, 0.5f, 0.5f);

    static GameClient Client => GameClient.Instance;

    public void InitCommonRank(PBRankInfo info, int rankIndex) =>
        ShowPlayer(info.name, info.head, info.frame, info.level, rankIndex, info.data);

    public void InitPVPRank(PBPVPBaseInfo info) => ShowPlayer(info.nick_name, info.icon, info.frame, info.level, info.index, info.fightPoint);

    public void InitBossRank(PBBossRank info, int rankIndex) => ShowPlayer(info.name, info.icon, info.frame, info.level, rankIndex, info.mark);

    public void InitRedPacketRank(PBRedPackedRank info, int rankIndex) =>
        ShowPlayer(info.name, info.icon, info.frame, info.level, rankIndex, info.num);

    public void InitSelfInfo(int rank, long data)
    {
        var own = Client.PlayerInfo;
        ShowPlayer(own.nick_name, own.icon, own.frame, own.level, rank, data);
    }

    public void InitGuildRank(PBRankInfo info, int rankIndex)
    {
        ShowGuild(info.name, info.head, info.frame);
        ShowStanding(rankIndex, info.data);
    }

    public void InitBossGuildRank(PBBossRank info, int rankIndex)
    {
        ShowGuild(info.name, info.icon, info.frame);
        ShowStanding(rankIndex, info.mark);
    }

    public void InitSelfGuildInfo(int rank, long data)
    {
        HideHeads();
        if (Client.PlayerInfo.guild == "")
        {
            nameLabel?.text = Dialogs.Text(NoGuildYet);
            dataLabel?.text = "";
            rankSpr?.Owner.Active = false;
            rankLabel?.Owner.Active = false;
            bg?.color = NoRankColor;
            return;
        }
        // The row may still bear the player's own name from another list.
        ShowName("");
        if (Client.TcpMessage.mGuildHomeResponse?.info is { } guild) ShowGuild(guild.name, guild.icon, guild.frame);
        ShowStanding(rank, data);
    }

    /// <summary>A medal for the first three, a number below them, a dash for 0 and less.</summary>
    public void SetRankInfo(int rank)
    {
        bg?.color = rank < 1 ? NoRankColor : ColourOf(rank);
        rankLabel?.Owner.Active = rank > Medals;
        rankLabel?.text = Digits(rank);
        if (rankSpr == null) return;
        rankSpr.Owner.Active = rank <= Medals;
        if (rank <= Medals) ShowMedal(rankSpr, rank < 1 ? "titleWords-015" : "ranking_" + Digits(rank));
    }

    Color ColourOf(int rank) => rank switch { 1 => No1Color, 2 => No2Color, 3 => No3Color, _ => NorColor };

    static void ShowMedal(UISprite sprite, string medal)
    {
        sprite.spriteName = medal;
        sprite.MakePixelPerfect();
    }

    void ShowPlayer(string name, int head, int frame, int level, int rank, long data)
    {
        ShowName(name);
        ShowHead(head, frame, level);
        ShowStanding(rank, data);
    }

    void ShowStanding(int rank, long data)
    {
        SetRankInfo(rank);
        dataLabel?.text = Client.GetNumeralByLong(data);
    }

    void ShowName(string name) => nameLabel?.text = PlayerText.Escape(name);

    void ShowHead(int head, int frame, int level)
    {
        HideHeads();
        HeadCell<PlayerHead>("Prefabs/PlayerHead")?.SetHeadIcon(head, frame, level);
    }

    void ShowGuild(string name, int icon, int frame)
    {
        ShowName(name);
        HideHeads();
        if (HeadCell<GuildIconBase>("Prefabs/GuildIconBase") is not { } emblem) return;
        emblem.Owner.Position = new(0, 5, 0);
        emblem.Owner.Scale = new(0.8f, 0.8f, 1);
        emblem.SetGuildInfo(Digits(icon), GuildIconBase.FrameName(frame));
    }

    void HideHeads()
    {
        Owner.GetBelow<PlayerHead>(inactive: true)?.Owner.Active = false;
        Owner.GetBelow<GuildIconBase>(inactive: true)?.Owner.Active = false;
    }

    /// <summary>Shows the row's cell of a kind, which is made when it is first needed.</summary>
    T? HeadCell<T>(string prefab) where T : Component
    {
        var cell = Owner.GetBelow<T>(inactive: true)
            ?? (playerHeadParent == null ? null : AssetStore.Find<SceneObject>(prefab)?.Copy(playerHeadParent).Get<T>());
        cell?.Owner.Active = true;
        return cell;
    }
}
