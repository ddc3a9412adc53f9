using System.Numerics;

namespace Veloria.Client;

// The top ten, who can be praised and who talk in turns.
partial class RankUI
{
    const int NoPraiseLeft = 2218, PraiseLanded = 2219;
    const int popoIntervalTime = 40, popoShowTime = 80;
    const float HeartLife = 2, HeartAhead = 200;
    const string TopTenRowName = "top10Item";

    [FromLayout] SceneObject top10RankPanel = null!, top10ItemGo = null!, praiseEffectPanel = null!;
    [FromLayout] UIGrid top10Grid = null!;
    [FromLayout] UILabel surplusPraiseNumLabel = null!;

    /// <summary>The template of the hearts, which start from its place.</summary>
    [FromLayout] ClickPraiseEffect heartEffect = null!;

    int surplusPraiseNum;

    readonly List<(SceneObject Row, PBRankInfo Player)> topTen = [];
    SceneObject? shownPopo;
    int runTime, popoId, oldmsg = -1;
    bool isShowPopo;

    /// <summary>The row whose thanks are due with the next list.</summary>
    int? clickPraiseIndex;

    public void Top10PraiseResponse(PBTopTenPraiseResponse response)
    {
        clickPraiseIndex = response.index - 1;
        if (topTen.ElementAtOrDefault(response.index - 1).Row is { } row)
        {
            var heart = heartEffect.Owner.Copy(praiseEffectPanel);
            heart.Active = true;
            heart.Get<ClickPraiseEffect>()!.Play(heartEffect.Owner.WorldPosition, row.WorldPosition - HeartAhead * Vector3.UnitZ);
            heart.Destroy(HeartLife);
        }
        TcpSendBuf.Instance.CommonRankRequest((int)RankType.RANK_TOPTEN);
        Dialogs.Tip(PraiseLanded, ("$", response.num));
    }

    protected override void FixedStep()
    {
        if (!top10RankPanel.Active) return;
        runTime++;
        if (runTime >= popoIntervalTime && !isShowPopo)
        {
            ShowBubble(popoId, SmallTalk);
            popoId = popoId + 1 >= topTen.Count ? 0 : popoId + 1;
        }
        if (runTime < popoShowTime) return;
        runTime = 0;
        isShowPopo = false;
        shownPopo?.Active = false;
    }

    void ResetTopTen()
    {
        top10ItemGo.Active = heartEffect.Owner.Active = isShowPopo = false;
        runTime = 0;
        clickPraiseIndex = null;
        shownPopo?.Active = false;
        if (!Client.ranReset) return;
        Client.ranReset = false;
        top10Grid.ClearActivedChild(setPool: false);
        topTen.Clear();
        shownPopo = null;
        surplusPraiseNum = 0;
        surplusPraiseNumLabel.text = "";
    }

    void ShowTopTen(PBCommonRankResponse response)
    {
        foreach (var (row, _) in topTen) row.Active = false;
        topTen.Clear();
        foreach (var player in response.list) topTen.Add((FillTopTenRow(player, topTen.Count + 1), player));
        top10Grid.Reposition();
        surplusPraiseNum = response.selfRank;
        surplusPraiseNumLabel.text = Dialogs.Text(Texts.LeftToday, ("$", surplusPraiseNum));
        ShowRankDot();
        if (clickPraiseIndex is { } praised) ShowBubble(praised, static (_, _) => Thanks());
        clickPraiseIndex = null;
    }

    SceneObject FillTopTenRow(PBRankInfo player, int rank)
    {
        const int Medals = 3;
        var row = top10Grid.AddChildFromTemplate(top10ItemGo, TopTenRowName + Digits(rank));
        row.Active = true;
        row.Show("popo", false);
        var head = row.GetBelow<PlayerHead>(inactive: true)!;
        head.SetHeadIcon(player.head, player.frame, player.level);
        head.SetLvActive(false);
        row.SetText("rankLab", Digits(rank));
        row.SetText("name", PlayerText.Escape(player.name));
        row.SetText("power", Client.GetNumeral(player.power));
        row.SetText("praiseNum", Digits(player.data));
        row.Show("rank", rank <= Medals);
        row.Show("plainRank", rank > Medals);
        if (rank <= Medals) row.SetSprite("rank", "rank_" + Digits(rank));
        return row;
    }

    void Praise(int rank)
    {
        if (surplusPraiseNum > 0) TcpSendBuf.Instance.TopTenPraiseRequest(rank);
        else Dialogs.Tip(NoPraiseLeft);
    }

    void ShowBubble(int row, Func<RankUI, PBRankInfo, string> say)
    {
        runTime = 0;
        isShowPopo = true;
        if (row < 0 || row >= topTen.Count) return;
        shownPopo?.Active = false;
        shownPopo = topTen[row].Row.FindDeep("popo")!;
        shownPopo.Active = true;
        shownPopo.SetText("says", say(this, topTen[row].Player));
    }

    static string Thanks() =>
        PopoTable.Instance.GetPopoListByType(PopoType.Top10Click) is [_, ..] lines ? lines[World.Current.Looks.Range(0, lines.Count)] : "";

    /// <summary>A signature is shown as it is; only the table's lines have words to fill in.</summary>
    static string SmallTalk(RankUI ui, PBRankInfo speaker)
    {
        List<string> lines = [.. Lines(PopoType.Top10Normal), .. Lines(PopoType.Top10Fisrt)];
        if (speaker.sign != "") lines.Add(PlayerText.Escape(speaker.sign));
        if (speaker.guild != "") lines.AddRange(Lines(PopoType.Top10Guild));
        if (lines.Count == 0) return "";
        var drawn = World.Current.Looks.Range(0, lines.Count);
        ui.oldmsg = drawn == ui.oldmsg ? (drawn + 1) % lines.Count : drawn;
        return lines[ui.oldmsg];

        IEnumerable<string> Lines(PopoType type) => PopoTable.Instance.GetPopoListByType(type).Select(line => Placeholders.Fill(line,
            ("guild_name", PlayerText.Escape(speaker.guild)), ("first_player", PlayerText.Escape(ui.topTen[0].Player.name))));
    }
}
