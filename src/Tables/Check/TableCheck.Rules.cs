namespace Veloria.Tables;

// What the game's code takes for granted without asking.
partial class TableCheck
{
    void Rules()
    {
        NamedRows();
        RowsWithoutGaps();
        Shops();
        Heroes();
        Attacks();
        UnitsThatCannotWalk();
        Pets();
        Jewels();
        Dungeons();
        Economy();
        Prices();
        Needs(VIPGiftTable.Instance, VipTable.Instance.mData.Keys);
    }

    /// <summary>Rows that the code names by number.</summary>
    void NamedRows()
    {
        Needs(ItemInfoTable.Instance, [.. To(4001, 4004), .. To(8001, 8004), 8010, 8011, 8020, 8030, .. To(8040, 8042), 8050, 8060, 8061, 8070,
            8072, 8073, 8080, 8081, 8999, .. To(9001, 9008), .. To(9010, 9012)]);
        Needs(RoleTable.Instance, [101, 102, 108, 112, 114, 115, 501, 510, 513, 751, .. To(759, 762), 835, .. To(805, 808), .. To(813, 815), 904,
            .. To(906, 908), .. To(915, 917), .. To(922, 924), 855, .. To(2126, 2129), .. To(3101, 3107)]);
        Needs(SkillStateInfoTable.Instance, [700000, 700022]);
        Needs(AttackInfoTable.Instance, [700521, 999988]);
        Needs(EffectInfoTable.Instance, [900013]);
        Needs(HeadTable.Instance, [100]);
        Needs(JewelTable.Instance, [3200, 3210, 3220, 3230, 3240, 3250]);
        Needs(EquipBaseTable.Instance, To(1001, 1004));
        Needs(EquipStrongTable.Instance, To(0, 6));
        Needs(EquipArtifactsTable.Instance, To(1, 4));
        Needs(EquipUpstarAttributeTable.Instance, To(1, 4));
        Needs(EquipUpstarProbabilityTable.Instance, To(1, 5));
        Needs(DungeonInfoTable.Instance, [10201]);
        Needs(SpecialFightTable.Instance, To(10, 15));
        Needs(MysticalWordsTable.Instance, To(1, 130));
        Needs(ExploreCostTable.Instance, [.. To(11, 13), .. To(21, 23), .. To(31, 33)]);
        Needs(RechargeTable.Instance, [1001, 1002, 1003, 1699, 2402, 2411]);
        Needs(ActiveTaskIntegralTable.Instance, To(1, 4));
        Needs(MonthFundInfoTable.Instance, [1, 2]);
        Needs(WallSceneRewardTable.Instance, [999]);
        Needs(RoleQualityTable.Instance, To(1, 5));
        Needs(GlobalValueTable.Instance, Enum.GetValues<GlobalValueType>().Except(
        [
            // Nobody asks for these, or a missing row means what it should.
            GlobalValueType.Global_JewelRefineMax, GlobalValueType.Global_VimExp, GlobalValueType.Global_VimGold,
            GlobalValueType.Global_AddLifeLevel, GlobalValueType.Global_AddAttackLevel, GlobalValueType.Global_AddDefendLevel,
            GlobalValueType.Global_WallOneBlood, GlobalValueType.Global_WallTwoBlood, GlobalValueType.Global_WallThreeBlood,
            GlobalValueType.Global_WallAllBlood, GlobalValueType.Global_PetMapReset, GlobalValueType.Global_PetMapFullHp,
            GlobalValueType.Global_PetOpen, GlobalValueType.Global_SpanOpen, GlobalValueType.Global_Max,
        ]).Select(type => (int)type));
        foreach (var icon in new[] { 1011, 1014 })
            if (!GuildIconTable.Instance.mIconList.Contains(icon))
                problems.Add(new(GuildIconTable.Instance.Name, 0, 0, $"the emblem {icon} is missing"));
    }

    /// <summary>Tables that the code walks by number, up to their row count.</summary>
    void RowsWithoutGaps()
    {
        NoGaps(EquipRefineTable.Instance, 0);
        NoGaps(VipTable.Instance, 0);
        NoGaps(PVPTable.Instance, 1);
        NoGaps(COSBuyNumTable.Instance, 0);
        NoGaps(sGameBuyPriceTable.Instance, 0);
        NoGaps(PlayerIcoBoaderTable.Instance, 1000);
        NoGaps(TowerTable.Instance, 1);
        NoGaps(GuildLevelTable.Instance, 1);
        NoGaps(GuildTaskCountInfoTable.Instance, 1);
        NoGaps(DragonBuyCountTable.Instance, 1);
        NoGaps(DiamondDungeonInfoTable.Instance, 1);
        NoGaps(GrimholdTable.Instance, 1);
        NoGaps(MysticalInfoTable.Instance, 1);
        NoGaps(RedJewelChipCombineTable.Instance, 1);
        NoGaps(SystemHelpMainTable.Instance, 1);
        NoGaps(COSPointRewardTable.Instance, 1);
        NoGaps(COSWarRewardTable.Instance, 1);
        NoGaps(COSWarAllServerRewardTable.Instance, 1);
        NoGaps(CarnivalInfoTable.Instance, 1);
        NoGaps(MonoMapTerrainTable.Instance, 1);
        NoGaps(MonoMapTable.Instance, 1);
        NoGaps(DialLuckyRewardTable.Instance, 1);
        NoGaps(DialLuxuryRewardTable.Instance, 1);
        if (MonoLotteryTable.Instance is var wheel && wheel.nData.Count != wheel.mData.Count)
            problems.Add(new(wheel.Name, 0, 0, "every line below the header must hold a prize of its own: the lines are the wheel's slots"));
    }

    void Shops()
    {
        foreach (var path in ItemDropTable.Instance.mData.Values.Where(path => path.mUIName == "ShopUI"))
            if (ShopTable.Instance.GetShopById(path.mShopId) is not { } shop || shop.mOpenLevel > path.mOpenLevel)
                Report(ItemDropTable.Instance, path.mID, nameof(path.mShopId), $"the shop {path.mShopId} isn't open at level {path.mOpenLevel}");
    }

    void Heroes()
    {
        var roles = RoleTable.Instance;
        var highestStep = Value(GlobalValueType.Global_MaxEquipStep);
        foreach (var hero in roles.mData.Values.Where(role => role.mSPID > 0))
        {
            if (hero.mSPID != hero.mID + 1000)
                Report(roles, hero.mID, nameof(hero.mSPID), $"the soul stone of hero {hero.mID} must be item {hero.mID + 1000}");
            if (hero.mAwakeID > 0)
            {
                Needs(ItemInfoTable.Instance, [hero.mID + 5000]);
                Needs(RoleAwakenTable.Instance, [hero.mAwakeID * 100]);
            }
            Needs(EquipBaseTable.Instance, To(hero.mID * 10 + 1, hero.mID * 10 + 4));
            Needs(SkillDetailInfoTable.Instance, hero.mSkillAtkInfo);
            Needs(SkillLevelInfoTable.Instance, hero.mSkillAtkInfo);
            if (hero.mNorAtkInfo.Count == 0) Report(roles, hero.mID, nameof(hero.mNorAtkInfo), $"hero {hero.mID} has no attack");
            NeedsPassives(hero.mID, RoleQualityTable.Instance.GetRoleQuality(hero.mQualityID)?.mMaxStep ?? 0);
        }
        foreach (var group in EquipBaseTable.Instance.mData.Values.Select(piece => piece.stepId).Distinct())
            Needs(EquipStepTable.Instance, To(group * 10, group * 10 + highestStep));
        Needs(NewStepLevelupTable.Instance, To(0, Value(GlobalValueType.Global_MaxRoleStep)));
        Needs(RolePracticeTable.Instance, To(0, Value(GlobalValueType.Global_MaxRolePractice)));
        foreach (var fate in FateInfoTable.Instance.mData.Values.Where(fate => fate.mID % 10 > 1))
            Needs(FateInfoTable.Instance, [fate.mID - 1]);

        var draws = EnlistTable.Instance;
        if (draws.mData.Count == 0 || draws.mData[^1].mCount <= 31 || !Rise(draws.mData.Select(draw => draw.mCount)))
            problems.Add(new(draws.Name, 0, 0, "the milestones must rise and end beyond 31"));
        if (!Rise(AIdPosLevelTable.Instance.mData.Values.Select(place => place.mLevel)))
            problems.Add(new(AIdPosLevelTable.Instance.Name, 0, 0, "the levels must rise"));
        if (SignTable.Instance.GetSignListByLevel(1).Count == 0) problems.Add(new(SignTable.Instance.Name, 0, 0, "no page is open at level 1"));
    }

    void Attacks()
    {
        var attacks = AttackInfoTable.Instance;
        foreach (var attack in attacks.mData.Values)
        {
            var ids = attack.mAtkInfo.mAtkCountInfoList;
            var link = attack.mAtkInfo.mAtkType switch { AtkType.Atk_Far => Link.Bullet, AtkType.Atk_Call => Link.Summon, _ => Link.Hit };
            if (ids.Count == 0) Report(attacks, attack.mID, nameof(AtkInfo.mAtkCountInfoList), $"attack {attack.mID} hits with nothing");
            foreach (var id in ids.Where(id => !Exists(link, id)))
                Report(attacks, attack.mID, nameof(AtkInfo.mAtkCountInfoList), $"there is no {Name(link)} {id}");
        }
        foreach (var bullet in FlyInfoTable.Instance.mData.Values.Where(bullet => bullet.mAtkCountInfoList.Count == 0))
            Report(FlyInfoTable.Instance, bullet.mID, nameof(bullet.mAtkCountInfoList), $"bullet {bullet.mID} hits with nothing");
        foreach (var state in SkillStateInfoTable.Instance.mData.Values.Where(state => state.mAddStateInfo.mStateType == StateType.State_Atk))
            if (!Exists(Link.Hit, state.mAddStateInfo.mEXValue))
                Report(SkillStateInfoTable.Instance, state.mID, nameof(AddStateInfo.mEXValue),
                    $"there is no hit {state.mAddStateInfo.mEXValue}");
    }

    /// <summary>Nothing would bring such a unit back, and the fight would follow it out of the picture.</summary>
    void UnitsThatCannotWalk()
    {
        var roles = RoleTable.Instance;
        foreach (var role in roles.mData.Values.Where(role => role.mMoveSpeed < 1))
            foreach (var attack in role.mNorAtkInfo.Concat(role.mSkillAtkInfo).Where(Carries))
                Report(roles, role.mID, role.mNorAtkInfo.Contains(attack) ? nameof(role.mNorAtkInfo) : nameof(role.mSkillAtkInfo),
                    $"role {role.mID} can't walk, but attack {attack} carries it away");

        static bool Carries(int attack) => AttackInfoTable.Instance.getAttackInfo(attack)?.mAtkInfo is { } info && info.mAtkType switch
        {
            AtkType.Atk_Near => info.mAtkCountInfoList.Any(static hit => AtkCountInfoTable.Instance.getAttackCountInfo(hit)?.mAtkMoveSpeed > 0),
            AtkType.Atk_Far => info.mAtkCountInfoList.Any(static bullet => FlyInfoTable.Instance.getFlyInfo(bullet)?.mBulletMoveSpeed > 0),
            AtkType.Atk_MovePos or AtkType.Atk_MovePosFar or AtkType.Atk_ChangePos => true,
            _ => false,
        };
    }

    void Pets()
    {
        foreach (var pet in PetTable.Instance.OpenList)
        {
            Needs(ItemInfoTable.Instance, [pet.mKeyId + 200]);
            Needs(PetSkillTable.Instance, [pet.mId]);
            Needs(PetFateTable.Instance, To(pet.mId * 10 + 1, pet.mId * 10 + 3));
        }
        Needs(PetLevelUpTable.Instance, To(1, Value(GlobalValueType.Global_PetMaxLevel) - 1));
    }

    void Jewels()
    {
        foreach (var id in JewelTable.Instance.mData.Keys.Where(id => KindOf(id) != Link.Jewel))
            Report(JewelTable.Instance, id, nameof(JewelInfo.mID), "jewels have ids from 3000 to 3990 that end in 0");
        foreach (var id in FashionTable.Instance.mData.Keys.Where(id => KindOf(id) != Link.Fashion))
            Report(FashionTable.Instance, id, nameof(FashionInfo.mId), "costumes have ids from 10001 to 59998");
        Needs(FashionQualityTable.Instance, FashionTable.Instance.mData.Values.Select(costume => costume.mQuality).Distinct());
    }

    void Dungeons()
    {
        var dungeons = DungeonInfoTable.Instance;
        foreach (var dungeon in dungeons.mData.Values)
        {
            if (!EquipRefineTable.Instance.mData.ContainsKey(dungeon.mEnemyRefine))
                Report(dungeons, dungeon.mID, nameof(dungeon.mEnemyRefine), $"there is no refining level {dungeon.mEnemyRefine}");
            if (!RolePracticeTable.Instance.mData.ContainsKey(dungeon.mEnemyPractice))
                Report(dungeons, dungeon.mID, nameof(dungeon.mEnemyPractice), $"there is no training level {dungeon.mEnemyPractice}");
            // Enemies wear equipment that is strengthened to twice their level.
            if (!EquipIntensifyTable.Instance.mData.ContainsKey(dungeon.mEnemyLevel * 2))
                Report(dungeons, dungeon.mID, nameof(dungeon.mEnemyLevel), $"there is no strengthening level {dungeon.mEnemyLevel * 2}");
        }
        var enemySteps = from dungeon in dungeons.mData.Values
                         from wave in dungeon.mEnemyList
                         from enemy in wave
                         group dungeon.mEnemyStep by enemy.mID;
        foreach (var steps in enemySteps) NeedsPassives(steps.Key, steps.Max());
        // Whoever calls them, summoned units go by the step of the enemies.
        var highest = dungeons.mData.Values.Select(dungeon => dungeon.mEnemyStep).DefaultIfEmpty().Max();
        foreach (var summon in CallInfoTable.Instance.mData.Values.Select(call => call.mCallID).Distinct()) NeedsPassives(summon, highest);
        Needs(dungeons, TowerTable.Instance.mData.Keys.Select(floor => floor + 5000));
        Needs(ChallengeDetailInfoTable.Instance, ChallengeInfoTable.Instance.mData.Keys.Select(kind => kind * 100 + 1));
        foreach (var cost in ExploreCostTable.Instance.mData.Values.Where(cost => cost.mRewardTime <= 0))
            Report(ExploreCostTable.Instance, cost.mId, nameof(cost.mRewardTime), "the time between rewards must be above 0");
        foreach (var item in ItemInfoTable.Instance.mData.Values.Where(item => item.mItemType == ItemType.Item_Chose))
            if (!Exists(Link.ChoiceBox, item.mItemTypeData))
                Report(ItemInfoTable.Instance, item.mID, nameof(item.mItemTypeData), $"there is no choice box {item.mItemTypeData}");
        foreach (var item in ItemInfoTable.Instance.mData.Values.Where(item => item.mItemType == ItemType.Item_BoxProp))
            if (SurpriseBoxTable.Instance.ContentsOf(item.mItemTypeData).Count == 0)
                Report(ItemInfoTable.Instance, item.mID, nameof(item.mItemTypeData), $"there is no surprise box {item.mItemTypeData}");
        foreach (var thing in SurpriseBoxTable.Instance.mData.Values.SelectMany(box => box))
        {
            if (thing.share < 1) ReportLine(SurpriseBoxTable.Instance, thing.Line, nameof(thing.share), "a share is at least 1");
            if (SurpriseBoxTable.Instance.HoldsHero(thing.box) && (thing.gain.mType != (int)RewardItemType.Hero || thing.place != 1))
                ReportLine(SurpriseBoxTable.Instance, thing.Line, nameof(thing.place), "a hero comes alone: the box can hold nothing else");
        }
    }

    /// <summary>A unit has one passive skill for each of its steps.</summary>
    void NeedsPassives(int role, int steps)
    {
        if (RoleTable.Instance.getRoleData(role) is not { } row) return;
        var passives = PassiveSkillTable.Instance.GetPassiveSkill(row.mPassiveID)?.mPassiveSkill.Count ?? 0;
        if (passives < steps)
            Report(RoleTable.Instance, role, nameof(row.mPassiveID), $"role {role} needs {steps} passive skills and has {passives}");
    }

    static int Value(GlobalValueType type) => GlobalValueTable.Instance.GetGlobalValue(type);

    static IEnumerable<int> To(int first, int last) => Enumerable.Range(first, Math.Max(0, last - first + 1));

    static bool Rise(IEnumerable<int> numbers) => numbers.Zip(numbers.Skip(1)).All(pair => pair.First < pair.Second);

    void Needs<TSelf, TRow>(KeyedTable<TSelf, TRow> table, IEnumerable<int> keys) where TSelf : KeyedTable<TSelf, TRow>, new() where TRow : class
    {
        foreach (var key in keys)
            if (!table.mData.ContainsKey(key)) problems.Add(new(table.Name, 0, 0, $"the game needs the row {key}"));
    }

    void NoGaps<TSelf, TRow>(KeyedTable<TSelf, TRow> table, int first) where TSelf : KeyedTable<TSelf, TRow>, new() where TRow : class =>
        Needs(table, To(first, Math.Max(first, first + table.mData.Count - 1)));
}
