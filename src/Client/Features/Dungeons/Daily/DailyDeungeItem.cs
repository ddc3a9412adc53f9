namespace Veloria.Client;

/// <summary>The card of a daily challenge.</summary>
public sealed class DailyDeungeItem : Component
{
    const int AttemptsLeft = 6150, UsedUp = 6151, OpenOn = 6152, OpensAt = 6157, Brings = 6159, BeforeMonday = 6180, DaySeparator = 26000;
    const int ReadyCount = 0, UsedUpCount = 1, ClosedCount = 2, ReadyProduct = 3, ClosedProduct = 4;

    [FromLayout] UILabel nameLabel = null!, LvtipsLabel = null!, NumtipsLabel = null!, ProducetipsLabel = null!;
    [FromLayout] UISprite bgTex = null!;
    [FromLayout] SceneObject lockObj = null!, RedPoint = null!;
    [FromLayout] BoxCollider Box = null!;
    [FromLayout] Color[] InterfaceColor = [];

    public static string TitleOf(int challenge) =>
        DungeonInfoTable.Instance.getDungeonInfo(DailyDungeons.Difficulty(challenge, 1)?.DungeonID ?? 0)?.mDungeonTitle ?? "";

    static string WeekDay(string days) =>
        string.Join(Dialogs.Text(DaySeparator), DailyDungeons.Weekdays(days).Where(static day => day is >= 1 and <= 7)
            .Select(static day => Dialogs.Text(BeforeMonday + day)));

    public void Init(int SurplusNum, int id)
    {
        Box.Enabled = RedPoint.Active = false;
        if (ChallengeInfoTable.Instance.GetChallengeInfo(id) is not { } row || DailyDungeons.Difficulty(id, 1) is not { } first)
        {
            Log.WarnOnce($"There is no daily challenge {id}.");
            return;
        }
        nameLabel.text = TitleOf(id);
        ProducetipsLabel.text = Dialogs.Text(Brings) + row.RewardName;
        bgTex.SetPicture(row.mIconAtlas, row.ChallengeIcon);
        var reached = DailyDungeons.IsReached(id, GameClient.Instance.PlayerInfo.level);
        var open = reached && DailyDungeons.IsOpenOn(id, UIManager.Instance.NowWeek());
        var ready = open && SurplusNum >= 1;
        Box.Enabled = RedPoint.Active = ready;
        lockObj.Active = !open;
        bgTex.color = ready ? Color.White : new(0.5f, 0.5f, 0.5f);
        LvtipsLabel.text = reached ? "" : Dialogs.Text(OpensAt, ("$", first.OpenLv));
        (NumtipsLabel.text, NumtipsLabel.color) = ready ? (Dialogs.Text(AttemptsLeft, ("$", SurplusNum)), InterfaceColor[ReadyCount])
            : open ? (Dialogs.Text(UsedUp), InterfaceColor[UsedUpCount])
            : (Dialogs.Text(OpenOn, ("$", WeekDay(row.OpenTime))), InterfaceColor[ClosedCount]);
        ProducetipsLabel.color = InterfaceColor[ready ? ReadyProduct : ClosedProduct];
    }
}
