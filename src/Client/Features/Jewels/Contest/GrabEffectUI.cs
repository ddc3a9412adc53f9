using System.Numerics;

namespace Veloria.Client;

/// <summary>The show after combining: the chips fly into the middle one by one, and a flash reveals their jewel.</summary>
public sealed class GrabEffectUI : UIBase<GrabEffectUI>
{
    const float FlightGap = 0.3f, RemovalGap = 0.5f, PauseBeforeFlash = 0.5f, FlashHold = 0.5f, FadeSeconds = 1.5f, Faded = 0.1f;
    const float RingRadius = 150;

    static readonly Dictionary<int, Vector2[]> rings = new()
    {
        [3] = [new(0, 140), new(130, -80), new(-130, -80)],
        [4] = [new(130, 100), new(130, -100), new(-130, -100), new(-130, 100)],
        [5] = [new(0, 150), new(150, 40), new(100, -120), new(-100, -120), new(-150, 40)],
        [6] = [new(80, 130), new(150, 0), new(80, -130), new(-80, -130), new(-150, 0), new(-80, 130)],
    };

    /// <summary>Shown while the chips gather, during the flash, and from its fading on.</summary>
    [FromLayout] SceneObject effect_1 = null!, effect_2 = null!, effect_3 = null!;
    [FromLayout] SceneObject patchParent = null!;
    [FromLayout] UISprite WhiteBG = null!;

    /// <summary>The flash grows out of the middle.</summary>
    [FromLayout] TweenScale burst = null!;
    [FromLayout] JewelBase curJewelBase = null!;
    [FromLayout] UILabel itemName = null!;
    [FromLayout] Vector3 FromScale = Vector3.One, ToScale = new(0.4f, 0.4f, 1);
    [FromLayout] float MoveAndScaleDuration = 1;

    /// <summary>The opener's own cells, of which copies fly.</summary>
    List<SceneObject> itemList = [];
    bool startEffect, bChange;

    /// <summary>Seconds since the gathering or the flash began.</summary>
    float lastTime;

    static readonly PressTable<GrabEffectUI> releases = new PressTable<GrabEffectUI>().On("OKBtn", static ui => ui.CloseSelf());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    /// <summary>To be called before the window is opened.</summary>
    public void InitEffect(List<SceneObject> chipCells, JewelInfo jewel)
    {
        itemList = [.. chipCells];
        curJewelBase.InitBase(jewel, 0, needTips: true, needDrag: false);
        itemName.text = jewel.mName;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        startEffect = true;
        bChange = false;
        lastTime = 0;
        effect_1.Active = true;
        effect_2.Active = false;
        effect_3.Active = false;
        foreach (var left in patchParent.Children.ToArray()) left.Destroy();
        itemList.RemoveAll(static cell => !cell.Alive);
        foreach (var (index, cell) in itemList.Index()) SetItemOnPos(cell.Copy(patchParent), index);
    }

    void SetItemOnPos(SceneObject copy, int index)
    {
        var angle = MathF.Tau * index / itemList.Count;
        var start = rings.GetValueOrDefault(itemList.Count)?[index] ?? RingRadius * new Vector2(MathF.Sin(angle), MathF.Cos(angle));
        copy.Name = "clone_jewel";
        copy.Position = new(start, 0);
        copy.Get<BoxCollider>()?.Enabled = false;
        copy.GetBelow<ItemBase>()?.SetItemNumLab(0);
        var flight = copy.Add<TweenPosition>();
        var shrinking = copy.Add<TweenScale>();
        var fading = copy.Add<TweenAlpha>();
        (flight.from, flight.to) = (copy.Position, default);
        (shrinking.from, shrinking.to) = (FromScale, ToScale);
        (fading.from, fading.to) = (1, 0);
        foreach (var tween in (ReadOnlySpan<Tween>)[flight, shrinking, fading])
        {
            tween.delay = FlightGap * index;
            tween.duration = MoveAndScaleDuration;
        }
        copy.Destroy(RemovalGap * (index + 1));
    }

    protected override void Frame()
    {
        lastTime += Time.Delta;
        if (startEffect && lastTime >= MoveAndScaleDuration + FlightGap * (itemList.Count - 1) + PauseBeforeFlash)
        {
            startEffect = false;
            bChange = true;
            lastTime = 0;
            effect_1.Active = false;
            effect_2.Active = true;
            WhiteBG.alpha = 1;
            burst.Replay();
        }
        if (bChange && lastTime >= FlashHold) Fade();
    }

    void Fade()
    {
        effect_3.Active = true;
        WhiteBG.alpha = 1 - (lastTime - FlashHold) / FadeSeconds;
        if (WhiteBG.alpha <= Faded) bChange = effect_2.Active = false;
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "GrabEffectUIOpen");
    }
}
