namespace Veloria.Client;

/// <summary>The sign-in panel: the ways to sign in, and the day's progress with its boxes.</summary>
[LayoutRecord]
public sealed class GuildSignInfo
{
    public const int Closed = 0, Opened = 1;

    /// <summary>Also what a press on such a way to sign in is told.</summary>
    public const int NeedsVip = 89;

    const int BarFull = 36006;

    [FromLayout] UILabel progressLabel = null!;
    [FromLayout] UIFilledSprite progressSpr = null!;
    [FromLayout] UIGrid signGrid = null!;
    [FromLayout] SceneObject signObj = null!;
    [FromLayout] List<SceneObject> cups = [];
    [FromLayout] List<UILabel> progerssLabs = [];
    [FromLayout] int signBarWidth = 515;

    /// <summary>The kind of the player's sign-in today; 0 before it.</summary>
    public static int SignedKind(PBGuildHomeResponse home) => home.boxes.ElementAtOrDefault(0);

    public static bool IsLocked(PBGuildHomeResponse home, int box) => home.progress < GuildRules.BoxThreshold(home.info?.level ?? 0, box);

    public static bool CanOpen(PBGuildHomeResponse home, int box) => box < home.boxes.Count && home.boxes[box] == Closed && !IsLocked(home, box);

    public static string IconOf(int kind) => "GuildSign" + Digits(kind);

    public static string Gain(int amount) => " + " + Digits(amount);

    /// <summary>The day's progress ends with its bar.</summary>
    public static string ProgressGain(int amount) => amount > 0 ? Gain(amount) : Dialogs.Text(BarFull);

    public static void SetRedPoints(PBGuildHomeResponse home)
    {
        var dots = RedPointManager.Instance;
        dots.ClientRedPointList[(int)ClientRedPointType.GUILD_SIGN_BOX] = home.boxes.Index().Skip(1).Any(box => CanOpen(home, box.Index));
        dots.ClientRedPointList[(int)ClientRedPointType.GUILD_SING_NUM] = SignedKind(home) == 0;
        dots.SetGuildSpr();
    }

    public void SetSignInfo(PBGuildHomeResponse home)
    {
        signGrid.Fill(signObj, GuildSignTable.Instance.signTypeList, (row, kind) => ShowKind(row, kind, home),
            static kind => "signItem" + Digits(kind.mID));
        if (GuildLevelTable.Instance.GetGuildLevel(home.info?.level ?? 0) is not { mSignProgressMax: > 0 } level) return;
        progressLabel.text = $"{Digits(home.progress)}/{Digits(level.mSignProgressMax)}";
        progressSpr.fillAmount = (float)home.progress / level.mSignProgressMax;
        foreach (var (index, cup) in cups.Index())
        {
            var box = index + 1;
            var threshold = GuildRules.BoxThreshold(level.mID, index + 1);
            var opened = home.boxes.ElementAtOrDefault(box) == Opened;
            cup.FindDeep("bg")!.Get<UISprite>()!.color = opened ? RoleHeadBase.Shadow : Color.White;
            cup.Show("opened", opened);
            cup.Show("finishOBJ", CanOpen(home, box));
            cup.Show("redPoint", CanOpen(home, box));
            cup.Position = new((float)signBarWidth * threshold / level.mSignProgressMax, 0, 0);
            progerssLabs[index].text = Digits(threshold);
        }
    }

    static void ShowKind(SceneObject row, GuildSign kind, PBGuildHomeResponse home)
    {
        var signed = SignedKind(home);
        row.SetSprite("guildIcon", IconOf(kind.mID));
        row.Show("signed", signed == kind.mID);
        var vip = GuildRules.VipForSignIn(kind.mID);
        var isOpen = GameClient.Instance.PlayerInfo.vip >= vip;
        row.Show("needsVip", !isOpen);
        row.SetText("vipLabel", Dialogs.Text(NeedsVip, ("_Level", vip)));
        row.SetSprite("plate", isOpen && signed == 0 ? "small-green" : "small-grey");
        row.SetText("signName", kind.mSignName);
        row.SetText("expendGoldLabel", Digits(kind.mPayNumber));
        row.SetText("guildExpLabel", Gain(kind.mGuildExp));
        row.SetText("guildMoneyLabel", Gain(kind.mGuildMoney));
        row.SetText("activeLabel", ProgressGain(GuildRules.SignBar(home.info?.level ?? 0, home.progress + kind.mSignProgress) - home.progress));
        row.FindDeep("typeIcon")!.Get<UISprite>()!.SetMoney((mMoneyType)kind.mPayType);
    }
}
