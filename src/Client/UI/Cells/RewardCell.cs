namespace Veloria.Client;

/// <summary>
/// A place for one reward of any kind: it holds the cell that fits what it shows. Lists that need the cell itself, by a
/// name of its own, take it from <see cref="Make"/>.
/// </summary>
public sealed class RewardCell : Component
{
    const float HeadSize = 0.9f;

    [Keep] SceneObject? cell;
    [Keep] string made = "";

    /// <param name="tips">Held down, the cell tells what it shows.</param>
    /// <param name="drag">Dragged, it scrolls its list.</param>
    public void Show(ActiveTaskReward reward, bool tips = true, bool drag = true)
    {
        var prefab = PrefabOf(reward);
        if (cell is not { Alive: true } || made != prefab)
        {
            cell?.Destroy();
            cell = Copy(prefab, Owner);
            made = prefab;
        }
        Fill(cell, reward, tips, drag);
    }

    /// <summary>The next reward gets a new cell, without what was added to this one.</summary>
    public void Forget() => made = "";

    /// <summary>The same for a reward that is only known by its number.</summary>
    public void Show(int id, int num, bool tips = true, bool drag = true) => Show(Of(id, num), tips, drag);

    /// <summary>Something for sale: a hero shows the grade that the price is for, and no level.</summary>
    public void ShowWare(ActiveTaskReward ware, bool tips = false, bool drag = false)
    {
        Show(ware, tips, drag);
        ShowGrade(cell!, ware, tips, drag);
    }

    static void ShowGrade(SceneObject cell, ActiveTaskReward ware, bool tips, bool drag)
    {
        if (cell.Get<RoleHeadBase>() is { } head && RoleTable.Instance.getRoleData(ware.mId) is { } role)
            head.SetRelivedHead(role.mID, 0, role.mQualityID, 0, tips, drag);
    }

    /// <summary>With the reward's name in the label "rewardName" of the part Kit/Expeditions/Reward.</summary>
    public void ShowNamed(ActiveTaskReward reward)
    {
        Show(reward, drag: false);
        Owner.SetText("rewardName", NameOf(reward));
    }

    /// <summary>The reward for a number and a count, as most answers of the server tell it.</summary>
    public static ActiveTaskReward Of(int id, int num) => new(mId: id, mType: (int)KindOf(id), mNum: num);

    /// <summary>Makes the cell for a reward below an object, mostly a grid.</summary>
    public static SceneObject Make(SceneObject parent, ActiveTaskReward reward, string? name = null, bool tips = true, bool drag = true)
    {
        var cell = Copy(PrefabOf(reward), parent);
        if (name != null) cell.Name = name;
        Fill(cell, reward, tips, drag);
        return cell;
    }

    /// <summary>The same for something to use or to buy, where a hero has no level yet.</summary>
    public static void MakeWare(SceneObject parent, ActiveTaskReward ware) => ShowGrade(Make(parent, ware, drag: false), ware, tips: true, drag: false);

    /// <summary>What kind of thing a number stands for: heroes, jewels and costumes have ranges of their own.</summary>
    public static RewardItemType KindOf(int id) =>
        GameClient.Instance.IsFashion(id) ? RewardItemType.Fashion : GameClient.Instance.GetItemType(id);

    public static string NameOf(ActiveTaskReward reward) => (RewardItemType)reward.mType switch
    {
        RewardItemType.Hero => RoleTable.Instance.getRoleData(reward.mId)?.mName,
        RewardItemType.Jewel => JewelTable.Instance.GetJewelInfo(reward.mId)?.mName,
        RewardItemType.Fashion => FashionTable.Instance.GetFashionById(reward.mId)?.mName,
        RewardItemType.Pet when PetOf(reward) is { } pet => pet.mName,
        _ => ItemOf(reward)?.mItemName,
    } ?? "";

    /// <summary>What the player gets: a hero or costume whom they have already comes as soul stones or pieces.</summary>
    public static ActiveTaskReward AsGiven(ActiveTaskReward reward)
    {
        var isKnown = (RewardItemType)reward.mType switch
        {
            RewardItemType.Hero => GameClient.Instance.HeroData.ContainsKey(reward.mId),
            RewardItemType.Fashion => TcpMessageManage.Instance.fashionDic.ContainsKey(reward.mId),
            _ => false,
        };
        return isKnown && ShopRules.FragmentsOf(reward.mId) is ( > 0, > 0) instead
            ? Of(instead.Item, instead.Count * Math.Max(reward.mNum, 1)) : reward;
    }

    static string PrefabOf(ActiveTaskReward reward) => (RewardItemType)reward.mType switch
    {
        RewardItemType.Hero => "RoleHead",
        RewardItemType.Jewel => "JewelBase",
        RewardItemType.Fashion => "FashionBase",
        RewardItemType.Pet when PetOf(reward) != null => "PetHead",
        _ => "ItemBase",
    };

    static SceneObject Copy(string prefab, SceneObject parent) =>
        AssetStore.Find<SceneObject>("Prefabs/" + prefab)?.Copy(parent) ?? new(prefab, parent);

    static void Fill(SceneObject cell, ActiveTaskReward reward, bool tips, bool drag)
    {
        var id = reward.mId;
        var num = reward.mNum;
        switch (cell.Components.OfType<IconCell>().FirstOrDefault())
        {
            case RoleHeadBase head:
                head.SetRelivedHead(id, 1, 0, 0, tips, drag);
                cell.Scale = new(HeadSize, HeadSize, 1);
                break;
            // What the tables lack may come from a newer server: an empty cell still says that there is something.
            case JewelBase jewel when JewelTable.Instance.GetJewelInfo(id) is { } row: jewel.InitBase(row, num, tips, drag); break;
            case FashionBase costume when FashionTable.Instance.GetFashionById(id) is { } row: costume.InitBase(row, num, tips, drag); break;
            case WornCell unknown: unknown.SetEmpty(); break;
            case PetHeadBase pet when PetOf(reward) is { } row: pet.InitBase(row, tips, drag); break;
            case ItemBase item: item.ItemBaseInit(ItemOf(reward), num, tips, drag); break;
        }
    }

    // Pets are also given as the items that stand for them.
    static PetInfo? PetOf(ActiveTaskReward reward) => PetTable.Instance.GetPetInfoById(reward.mId);

    static ItemInfo? ItemOf(ActiveTaskReward reward) => ItemInfoTable.Instance.getItemData(reward.mId);
}
