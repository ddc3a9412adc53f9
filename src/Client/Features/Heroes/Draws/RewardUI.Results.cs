namespace Veloria.Client;

// The results appear one after another; a hero among them takes the stage first.
partial class RewardUI
{
    const int DrawLesson = 6, HeroBox = 1;
    const float LightDelay = 0.6f;

    /// <summary>Fixed steps for which hurried results stay at least: a double click neither closes them unread nor pays for more.</summary>
    const int Glance = 8;

    /// <summary>
    /// Fixed steps without another draw after a press that led the results or a hero on: such presses come in series, and slower ones
    /// where one hero can follow another.
    /// </summary>
    const int Pause = 15, PauseAmongHeroes = 30;

    [FromLayout] SceneObject GainObj = null!, GainItemObj = null!, GainHeroObj = null!, GainLightBG = null!, extraRewardTip = null!;
    [FromLayout] SceneObject GainNormalReward = null!, GainGoldReward = null!, GainLuxuryScrollReward = null!;
    [FromLayout] SceneObject GainOkBtn = null!;
    [FromLayout] MobUIClickButton ContinueRewardOneBtn = null!, ContinueRewardTenBtn = null!;
    [FromLayout] UIGrid GainItemGrid = null!;
    [FromLayout] TweenAlpha gainHalo = null!;

    /// <summary>Fixed steps between two results.</summary>
    [FromLayout] int MoneyDelayTime = 4, GoldDelayTime = 5;

    /// <summary>All results of the last draw have been shown.</summary>
    [Fresh] public bool isPalyGainItemOver = true;

    /// <summary>The player has pressed on: the rest comes at once, except for heroes' entrances.</summary>
    bool showsRestAtOnce;

    int pause;

    Queue<PBBox> RewardItemList = [];
    int AddItemStartTime;
    RewardHeroInfo? mRewardHeroInfo;

    static readonly PressTable<RewardUI> presses = new PressTable<RewardUI>()
        .OnPrefix<int>("HeroObj_", static (_, id, cell) => TipsMesManager.Instance.OpenRewardBoxHeroTips(id, cell, TipsUIType.T_TipsRewardBox))
        .OnPrefix<int>("ItemObj_", static (_, id, cell) => TipsMesManager.Instance.OpenItemTips(id, cell, TipsUIType.T_TipsRewardBox));

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public void BoxOpenResponse(List<PBBox> boxItem, int rewardType, int isFree, int addRate)
    {
        this.addRate += addRate;
        PrepareBar(this.addRate);
        if (Client.PlayerInfo.guide_point != DrawLesson) boxHome.first += enlistNum;
        if (rewardType == Normal && isFree == Free) boxHome.com_chou_num = Math.Max(boxHome.com_chou_num - 1, 0);
        SetMoneyInitInfo();
        SetGoldInitInfo();
        SetPlayerInfo();
        Reveal(boxItem, again: true);
        extraRewardTip.Active = boxItem.Count > 1 && rewardType != Normal && ActiveUI3.CheckHeroGetActiveOpen();
        ShowPriceOfAnother(boxItem.Count);
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "GetReward");
    }

    void ShowPriceOfAnother(int count)
    {
        var (price, text) = mRewardType == Normal ? (GainNormalReward, $"{NormalScrolls}/{count}")
            : LuxuryScrolls < count ? (GainGoldReward, DiamondPriceText(count))
            : (GainLuxuryScrollReward, $"{LuxuryScrolls}/{count}");
        price.Active = true;
        price.SetText("price", text);
    }

    /// <param name="again">The same draw is offered once more.</param>
    void Reveal(List<PBBox> boxes, bool again)
    {
        var single = boxes.Count == 1;
        RewardItemList = new(boxes);
        isPalyGainItemOver = showsRestAtOnce = false;
        AddItemStartTime = 0;
        GainObj.Active = true;
        gainHalo.Replay();
        GainLightBG.Active = GainNormalReward.Active = GainGoldReward.Active = GainLuxuryScrollReward.Active = extraRewardTip.Active = false;
        GainItemGrid.ClearActivedChild();
        GainItemGrid.Owner.Position = GainItemGrid.Owner.Position with { X = single ? 0 : -255, Y = 40 };
        ContinueRewardOneBtn.Owner.Active = again && single;
        ContinueRewardTenBtn.Owner.Active = again && !single;
        GainOkBtn.Position = GainOkBtn.Position with { X = again ? 258 : 0, Y = again ? -280 : -150 };
        CancelScheduled(nameof(ShowLight));
        if (single) Schedule(nameof(ShowLight), LightDelay);
    }

    public void ShowLight() => GainLightBG.Active = true;

    void CloseResults()
    {
        if (!isPalyGainItemOver)
        {
            showsRestAtOnce = true;
            return;
        }
        GainObj.Active = false;
        // The number that rises beside the chest belongs to the results.
        TextAnimationManager.Opened?.ClearCurrentUIAnimationInfo();
    }

    void ForgetResults()
    {
        RewardItemList.Clear();
        isPalyGainItemOver = true;
        mRewardHeroInfo = null;
        addRate = pause = 0;
        bsqExpAddAni = false;
        GainObj.Active = GainItemObj.Active = GainHeroObj.Active = false;
    }

    int StepsToNext => showsRestAtOnce ? RewardItemList.Count > 0 ? 0 : Glance : mRewardType == Luxury ? GoldDelayTime : MoneyDelayTime;

    void PlayShowItemAni()
    {
        if (pause > 0) pause--;
        if (isPalyGainItemOver || ++AddItemStartTime <= StepsToNext) return;
        AddItemStartTime = 0;
        if (RewardItemList.Count == 0)
        {
            isPalyGainItemOver = true;
            // Until now they only showed the rest. Single paper lanterns are lit as fast as one likes.
            ContinueRewardTenBtn.Renew();
            if (mRewardType == Luxury) ContinueRewardOneBtn.Renew();
        }
        while (GetRoleUI.Opened == null && RewardItemList.TryDequeue(out var result))
        {
            SetRewardItem(result);
            if (!showsRestAtOnce) break;
        }
    }

    void SetRewardItem(PBBox box)
    {
        mRewardHeroInfo = null;
        if (box.type == HeroBox) SetRewardHeroGrid(box);
        else SetRewardItemGrid(box.iid, box.num);
    }

    void SetRewardHeroGrid(PBBox box)
    {
        if (box.hero_sp == 0 && RoleTable.Instance.getRoleData(box.iid) is { } role)
        {
            var cell = AddResult(GainHeroObj, $"HeroObj_{box.iid}", role.mName);
            cell.GetBelow<RoleHeadBase>(inactive: true)!.SetRelivedHead(role.mID, 1, role.mQualityID, 0, false, false);
            cell.FindDeep("shine")!.Get<UISprite>()!.color = GetRoleUI.Instance.LightOf(role.mQualityID);
        }
        if (!Client.HeroData.ContainsKey(box.iid)) return;
        mRewardHeroInfo = new() { RewardHeroID = box.iid, HeroSwitchItem = box.hero_sp, SwitchItemCount = box.hero_sp_num };
        GetRoleUI.Present(box.iid, box.hero_sp, box.hero_sp_num, SetHeroToItemGrid);
    }

    /// <summary>A hero who had joined before leaves soul stones among the results.</summary>
    public void SetHeroToItemGrid()
    {
        if (mRewardHeroInfo is { HeroSwitchItem: > 0 } hero) SetRewardItemGrid(hero.HeroSwitchItem, hero.SwitchItemCount);
        mRewardHeroInfo = null;
        ContinueRewardOneBtn.Renew();
        pause = ContinueRewardTenBtn.Owner.Active ? PauseAmongHeroes : Pause;
    }

    void SetRewardItemGrid(int id, int count)
    {
        var item = ItemInfoTable.Instance.getItemData(id);
        AddResult(GainItemObj, $"ItemObj_{id}", item?.mItemName ?? "").GetBelow<ItemBase>(inactive: true)!.ItemBaseInit(item, count, false, false);
    }

    SceneObject AddResult(SceneObject template, string name, string title)
    {
        var cell = GainItemGrid.AddChildFromTemplate(template, name, forcecreate: true);
        cell.SetText("namelab", title);
        GainItemGrid.Reposition();
        return cell;
    }
}
