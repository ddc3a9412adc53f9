using System.Numerics;

namespace Veloria.Client;

/// <summary>
/// What the cells of items, jewels, costumes, pets and heroes share: pressed, a cell tells what it shows; dragged, it
/// scrolls the list that it is in. What a use has added to a cell stays for the next.
/// </summary>
public abstract class IconCell : Component
{
    const float TouchSide = 110;

    static readonly Color emptyColour = new(109 / 255f, 109 / 255f, 109 / 255f);

    /// <summary>Over what the player lacks. In plain black all heroes would be the same blot, and jewels and pets hard to tell apart.</summary>
    public static readonly Color Shadow = new(0.54f, 0.52f, 0.68f);

    /// <summary>The same where the picture has a pale ground: some of that shows through, or a dark picture would be a blot.</summary>
    protected static readonly Color ShadowOnLight = Shadow.With(0.72f);

    /// <summary>The atlas that the layout gives the icon, to return to after a picture of another atlas.</summary>
    [Keep] UIAtlas? pictures;

    bool tipsOpen;

    protected virtual Vector3 TouchCentre => default;

    protected abstract void OpenTips(SceneObject pressed);

    /// <summary>Makes the cell take touches by itself, if it is to show tips.</summary>
    public void AddBoxCollider(bool needTips)
    {
        if (!needTips) return;
        var box = Owner.GetOrAdd<BoxCollider>();
        box.size = new(TouchSide, TouchSide, 1);
        box.centre = TouchCentre;
        Owner.GetOrAdd<MobUIClickButton>().mSendMessageObj = Owner;
    }

    protected void SetTouches(bool needTips, bool needDrag)
    {
        AddBoxCollider(needTips);
        if (!needDrag) return;
        if (Get<UIDragPanelContents>() is { } drag) drag.FindDraggablePanel();
        else Owner.Add<UIDragPanelContents>();
    }

    public virtual void OnGetChildrenMessage(SceneObject pressed)
    {
        if (pressed.Name != Owner.Name) return;
        tipsOpen = true;
        OpenTips(pressed);
        if (TipsUI.Opened != null) World.Service<PointerEvents>().AwaitRelease();
    }

    public virtual void OnGetPressMessageOver(SceneObject pressed)
    {
        if (pressed.Name == Owner.Name) HeldTips.Release(CloseTips);
    }

    // No release comes from a cell that went away under the finger.
    protected override void SwitchedOff()
    {
        if (tipsOpen) CloseTips();
    }

    void CloseTips()
    {
        tipsOpen = false;
        Dialogs.CloseTips();
    }

    /// <summary>Shows a text on a tag of the cell, if it has that tag.</summary>
    protected static void ShowTag(SceneObject? tag, string text)
    {
        tag?.Active = true;
        tag?.GetBelow<UILabel>()?.text = text;
    }

    /// <summary>Shows what the player lacks as a dusky shape, with a light behind it.</summary>
    protected void ShowAsShadow(UISprite icon, bool shadow)
    {
        icon.color = shadow ? ShadowOnLight : Color.White;
        Owner.Show("backlight", shadow);
    }

    protected void SetIcon(UISprite icon, string picture)
    {
        icon.atlas = pictures ??= icon.atlas;
        icon.spriteName = picture;
        icon.color = Color.White;
        icon.MakePixelPerfect();
    }

    /// <summary>Shows a picture that lies elsewhere.</summary>
    protected void SetIcon(UISprite icon, string atlas, string picture)
    {
        pictures ??= icon.atlas;
        icon.SetPicture(atlas, picture);
        icon.color = Color.White;
        icon.MakePixelPerfect();
    }

    /// <summary>Shows that the place is free.</summary>
    protected void SetEmptyIcon(UISprite icon)
    {
        SetIcon(icon, "UIAtlas", "empty");
        icon.color = emptyColour;
    }

    /// <summary>The frame of a quality, 0 to 5.</summary>
    protected static string FrameOf(int quality) => Global.ItemBackSprites[Math.Clamp(quality, 0, Global.ItemBackSprites.Length - 1)];

    /// <summary>Counts and levels below 1 aren't shown.</summary>
    protected static string FromOne(int number) => number < 1 ? "" : Digits(number);
}
