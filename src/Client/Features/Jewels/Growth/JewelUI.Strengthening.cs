namespace Veloria.Client;

// Feeding other jewels to the one that is shown.
partial class JewelUI
{
    const int FeedRareOnes = 2416;

    [FromLayout] UIGrid strthPropGrid = null!;
    [FromLayout] SceneObject jewelGo = null!;
    [FromLayout] UIFilledSprite strthProgress = null!, prievewStrthProgress = null!;
    [FromLayout] UILabel strthExpLabel = null!, strthExpendGoldLabel = null!, feedHint = null!;
    [FromLayout] UILabel curStrthLvLabel = null!, curStrthAttrsLabel = null!, nextStrthLvLabel = null!, nextStrthAttrsLabel = null!;
    [FromLayout] List<SceneObject> strenthBtnList = [];

    List<int> selectList = [];

    List<PBJewelInfo> Feed => [.. selectList.Select(Client.mJewelList.GetValueOrDefault).OfType<PBJewelInfo>().Where(static jewel => jewel.Row() != null)];

    void SetStrthInfo()
    {
        selectList = [];
        PreviewFeed();
    }

    void AutoSelectStrongProp()
    {
        List<int> choice =
        [
            .. Client.mJewelList.Values.Where(jewel => jewel.uid != jewelId && jewel.IsSpare() && jewel.Row() != null && !jewel.IsRare())
                .OrderBy(static jewel => jewel.Row()!.mQuailty)
                // Of the same quality, those that can't be worn go first.
                .ThenBy(static jewel => jewel.Row()!.mType != JewelType.Power)
                .Take(JewelMath.MostFed).Select(static jewel => jewel.uid),
        ];
        if (choice.Count > 0) SetStrongProp(choice);
        else Dialogs.Tip(JewelSelectUI.NothingChosen(jewelId));
    }

    /// <summary>Takes the jewels to feed, without those beyond the highest level, and shows what they cost and bring.</summary>
    public void SetStrongProp(List<int> propList)
    {
        selectList = [.. propList];
        if (Shown is var (jewel, row)) selectList = JewelMath.Needed(jewel, row, Feed).ConvertAll(static mate => mate.uid);
        PreviewFeed();
    }

    /// <returns>The price in gold.</returns>
    int PreviewFeed()
    {
        if (Shown is not var (jewel, row)) return 0;
        var feed = Feed;
        var gain = JewelMath.FeedValue(feed);
        var price = JewelMath.FeedPrice(gain);
        var reached = JewelMath.Fed(jewel, row, gain).Level;
        var need = JewelMath.ExperienceOf(jewel.strth, row);
        var isFull = need < 1 || jewel.strth >= JewelMath.MaxStrength;
        strthPropGrid.Fill(jewelGo, feed, static (cell, mate) => cell.Get<JewelBase>()!.Init(mate, mate.Row()!, needTips: false, needDrag: false));
        feedHint.Owner.Active = feed.Count == 0;
        ShowLevel(curStrthLvLabel, curStrthAttrsLabel, row.jewelStrongAttrs, jewel.strth);
        ShowLevel(nextStrthLvLabel, nextStrthAttrsLabel, row.jewelStrongAttrs, isFull ? null : gain > 0 ? reached : jewel.strth + 1);
        ShowPrice(isFull ? null : price);
        strthTools.Active = !isFull;
        strthTop.Active = isFull;
        strthExpLabel.text = isFull ? "" : $"{jewel.exp}/{need}";
        strthProgress.fillAmount = isFull ? 1 : (float)jewel.exp / need;
        prievewStrthProgress.fillAmount = isFull || gain == 0 ? 0 : Math.Min(1, (float)(jewel.exp + gain) / need);
        return price;
    }

    void Strengthen()
    {
        if (selectList.Count == 0) MessageBoxManager.Instance.AddShowTips(feedHint.text);
        // Gold can be bought while a choice is shown.
        else if (PreviewFeed() > Gold) Dialogs.Tip(Texts.NotEnoughGold);
        else if (Feed.Exists(JewelMath.IsRare)) Dialogs.Confirm(Dialogs.Text(FeedRareOnes), JewelStrthRequest);
        else JewelStrthRequest();
    }

    void JewelStrthRequest()
    {
        Remember(SuitMeasure.JewelStr);
        Dialogs.Ask(server => server.JewelStrthRequest(jewelId, [.. selectList]));
    }

    public void StrthResponse()
    {
        if (ShowSuccess() is not var (before, jewel)) return;
        if (jewel.strth == before.strth)
        {
            SetStrthInfo();
            return;
        }
        selectList = [];
        strthPropGrid.ClearActivedChild(setPool: false);
        AimResult(strenthBtnList, SetStrthInfo, curStrthLvLabel);
        FloatingTexts.PlayJewelStrengthTextAnimation(jewel, before, changeJewelShow);
        if (NewSuit(SuitMeasure.JewelStr) is JewelStrongSuit suit)
            FloatingTexts.PlayJewelStrenthSuitAnimation(suit, orignalSuit as JewelStrongSuit, Wearer);
    }
}
