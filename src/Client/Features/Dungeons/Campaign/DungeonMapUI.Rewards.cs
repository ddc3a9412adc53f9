namespace Veloria.Client;

// What waits to be claimed: the boxes along the way, the chapter's stars, and the dots and prompts that lead to them.
partial class DungeonMapUI
{
    const string mapBox0 = "map_box_S_closed", mapBox1 = "map_box_S_open";
    const int Claim = 1332, NoChapter = -1;

    [FromLayout] SceneObject boxPointObj = null!;
    [FromLayout] UILabel starCountLabel = null!;
    [FromLayout] Shake starBoxShake = null!, leftChapterShake = null!, rightChapterShake = null!;
    [FromLayout] SceneObject preChapterBoxPrompt = null!, nextChapterBoxPrompt = null!;
    public UISprite boxRedPoint = null!;
    [FromLayout] UISprite PTBtnRedPoint = null!, JYBtnRedPoint = null!, SYBtnRedPoint = null!;

    readonly Dictionary<int, (UISprite Sprite, SceneObject Light)> boxes = [];
    readonly RewardStrips showrewardpanels = new(depth: -1700);
    int leftChapterNum = NoChapter, rightChapterNum = NoChapter;

    /// <summary>The stars won in the shown chapter.</summary>
    public int ChapterStarNum { get; private set; }

    void CreateDungeonBoxPoint()
    {
        foreach (var tier in tiers)
        {
            for (var index = 0; index < ChapterPos.Length; index++)
            {
                var container = Container(tier, "ChapterBox", index);
                foreach (var row in DungeonBoxTable.Instance.MDungeonBoxList)
                {
                    if (Campaign.ChapterOf(row.mID) != tier.ChapterId(index)) continue;
                    var box = boxPointObj.Copy(container);
                    box.Name = $"DungeonBox{row.mID}";
                    box.Position = row.mPos;
                    box.Active = true;
                    boxes[row.mID] = (box.Get<MobUIClickButton>()!.mSprite!, box.Find("DT/light")!);
                }
            }
        }
    }

    public void SetDungeonBoxStatus()
    {
        mirelGo.Active = !Client.DungeonBoxList.Contains(MirelsBox);
        foreach (var id in boxes.Keys) ShowBox(id, Client.CanClaimBox(id));
    }

    public void SetDungeonBoxOpen(int dungeonBoxId) => ShowBox(dungeonBoxId, !Client.DungeonBoxList.Contains(dungeonBoxId));

    void ShowBox(int id, bool claimable)
    {
        if (!boxes.TryGetValue(id, out var box)) return;
        box.Light.Active = claimable;
        box.Sprite.spriteName = claimable || Client.DungeonBoxList.Contains(id) ? mapBox1 : mapBox0;
        box.Sprite.MakePixelPerfect();
    }

    static void PressBox(int id)
    {
        if (DungeonBoxTable.Instance.GetDungeonBoxById(id) is not { } box) return;
        var claimed = Client.DungeonBoxList.Contains(id);
        ShowRewardUI.Instance.ShowRewardPanel([.. box.mRewardList], "", ClaimBox, Dialogs.Text(claimed ? Texts.Claimed : Claim),
            Client.CanClaimBox(id), showCloseBtn: true, claimed);

        void ClaimBox(bool ok)
        {
            if (ok && Client.CanClaimBox(id)) Dialogs.Ask(server => server.FBBoxRequest(id));
        }
    }

    public void PBFBBoxResponse(int boxId)
    {
        SetDungeonBoxStatus();
        CheckChapterRed(mMaptype);
        CheckBorderChapterRed();
        if (isOpen && DungeonBoxTable.Instance.GetDungeonBoxById(boxId) is { } box) showrewardpanels.Show(Owner, box.mRewardList);
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "GetDungeonBox");
        GuidManager.Instance.CheckGuidStart(); // the next guide may have waited behind the box
    }

    public void CheckRewardBox()
    {
        starBoxShake.Stop();
        if (ShownChapter is not { } chapter) return;
        ChapterStarNum = Client.StarsOf(chapter);
        starCountLabel.text = $"{ChapterStarNum}/{chapter.dungeonList.Count * Campaign.MostStars}";
        boxRedPoint.Enabled = Client.HasStarReward(chapter);
        if (boxRedPoint.Enabled) starBoxShake.Play();
        tobinGo.Active = chapter.mId == ThirdChapter && !Client.DungeonRewardList.Contains(TobinsReward);
    }

    public void CheckChapterRed(MapType mapType)
    {
        var tier = TierOf(mapType);
        tier.RedPoint.Enabled = Enumerable.Range(0, tier.ProgressChapter + 1).Any(tier.HaveReward);
    }

    void CheckBorderChapterRed()
    {
        var waiting = Enumerable.Range(0, Tier.ProgressChapter + 1).Where(Tier.HaveReward).ToList();
        leftChapterNum = waiting.LastOrDefault(index => index < ChapterNum, NoChapter);
        rightChapterNum = waiting.FirstOrDefault(index => index > ChapterNum, NoChapter);
        ShowPrompt(preChapterBoxPrompt, leftChapterShake, leftChapterNum);
        ShowPrompt(nextChapterBoxPrompt, rightChapterShake, rightChapterNum);
    }

    static void ShowPrompt(SceneObject prompt, Shake shake, int chapter)
    {
        prompt.Active = chapter != NoChapter;
        shake.Stop();
        if (prompt.Active) shake.Play();
    }

    void FollowPrompt(int chapter)
    {
        if (chapter != NoChapter) GoToChapter(chapter);
    }

    public void OpenJYBtn() => ShowTierButton(MapType.JY, OpenUILevel.JY_DUNGEON);

    public void OpenSYBtn() => ShowTierButton(MapType.SY, OpenUILevel.SY_DUNGEON);

    void ShowTierButton(MapType type, OpenUILevel gate)
    {
        TierOf(type).Tab.Active = Gates.IsOpen(gate);
        if (Gates.IsOpen(gate)) CheckChapterRed(type);
    }
}
