namespace Veloria.Client;

/// <summary>Celebrates a hero's set of equipment items: slot after slot comes in, their attributes float up, and it closes by itself.</summary>
public sealed class LevelRoleItemUI : UIBase<LevelRoleItemUI>
{
    [FromLayout] ShowModel model = null!;
    [FromLayout] AudioSource mAudioSource = null!;
    [FromLayout] SceneObject[] mItems = [];
    [FromLayout] SceneObject prefabFX = null!, parentFX = null!, eqUpFX = null!;

    /// <summary>The slots in the order in which they come in.</summary>
    [FromLayout] int[] playQueue = [];
    [FromLayout] float playInterval = 0.2f, calldelay = 2, closeDelay = 0.5f, desTime = 0.5f;
    [FromLayout] float destroyTime = 2, createDelay = 0.1f, showDelay = 0.2f;

    /// <summary>Runs shortly before the window closes by itself.</summary>
    [Fresh] public Action? callClose;

    static readonly PressTable<LevelRoleItemUI> releases = new PressTable<LevelRoleItemUI>().On("CloseUI", static ui => ui.CloseSelf());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        mAudioSource.Play();
        ResetAll();
    }

    public override void CloseWindow()
    {
        ResetAll();
        model.RemoveModel();
        base.CloseWindow();
    }

    /// <summary>Starts the show in the open window. A slot without an item stays away.</summary>
    public void SetPageInfo(List<int> itemInfos, int bid)
    {
        model.AddShowModel(bid, "RoleUI/", Client.HeroData.GetValueOrDefault(bid)?.suits ?? 0);
        var items = itemInfos.Take(mItems.Length).Select(ItemInfoTable.Instance.getItemData).ToList();
        foreach (var (place, slot) in playQueue.Index())
            if (items.ElementAtOrDefault(slot) is { } item) Schedule(() => PlayItemFX(mItems[slot], item), place * playInterval);
        foreach (var (place, line) in itemInfos.Take(mItems.Length).SelectMany(Client.GetEqProperty).Index())
            Schedule(() => CreateAEqFX(line, place), showDelay + (place + 1) * createDelay);
        Schedule(CreateFx, desTime);
        if (playQueue.Length == 0) return;
        var over = (playQueue.Length - 1) * playInterval + calldelay;
        Schedule(() => callClose?.Invoke(), over);
        Schedule(CloseSelf, over + closeDelay);
    }

    static void PlayItemFX(SceneObject slot, ItemInfo item)
    {
        slot.Active = true;
        slot.GetBelow<ItemBase>()!.ItemBaseInit(item, 0, needTips: false, needDrag: false);
        foreach (var tween in slot.AllBelow<Tween>()) tween.Replay();
    }

    void CreateFx()
    {
        var effect = prefabFX.Copy(parentFX);
        effect.Active = true;
        effect.Destroy(desTime);
    }

    void CreateAEqFX(string label, int id)
    {
        var line = eqUpFX.Copy(eqUpFX.Parent);
        line.Active = true;
        line.Position = line.Position with { Z = line.Position.Z - id };
        line.GetBelow<UILabel>()!.text = label;
        line.Destroy(destroyTime);
    }

    void ResetAll()
    {
        CancelScheduled();
        prefabFX.Active = eqUpFX.Active = false;
        foreach (var slot in mItems) slot.Active = false;
    }
}
