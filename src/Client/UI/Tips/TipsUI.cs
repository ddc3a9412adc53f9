namespace Veloria.Client;

/// <summary>The box beside a pressed cell that tells what the cell shows; <see cref="TipsMesManager"/> opens it.</summary>
public sealed partial class TipsUI : UIBase<TipsUI>
{
    /// <summary>Tips of rewards keep below this line.</summary>
    const float TopLine = 320;

    /// <summary>The cells that stand in the box, of which one at most is shown.</summary>
    [FromLayout] ItemBase ItemBasePre = null!;
    [FromLayout] JewelBase JewelBasePre = null!;
    [FromLayout] FashionBase FashionGo = null!;
    [FromLayout] PetHeadBase PetBasePre = null!;

    /// <summary>The box, and what carries it beside the cell.</summary>
    [FromLayout] SceneObject TipsPanelObj = null!, TipsMoveObj = null!;
    public UISprite TipsBgSpr = null!;

    /// <summary>A hero's head and the frame around it.</summary>
    [FromLayout] UISprite ResSpr = null!;
    public SceneObject HeroKuangObj = null!;

    public UILabel ResNameLab = null!, ResLevelLab = null!, ResInfoLab = null!, ItemNumLab = null!;
    [FromLayout] UISprite ResInfoBgSpr = null!;

    /// <summary>The name and what stands below it.</summary>
    [FromLayout] UITable head = null!;

    /// <summary>What a custom tip shows.</summary>
    SceneObject? CustomItemIcon;
    string CustomItemName = "", CustomItemIntroduce = "";
    int CustomItemNum;
    List<SceneObject> CustomObj = [];

    [Fresh] public TipsUIType mTipsUIType = TipsUIType.T_TipsDef;

    float infoTop;

    static readonly PressTable<TipsUI> presses = new PressTable<TipsUI>().On("TipsBG", static ui => ui.CloseSelf());

    static TipsMesManager Asked => TipsMesManager.Instance;

    public TipsUIType TipsUIType => mTipsUIType;

    public override void OnGetPressMessageOver(SceneObject pressed) => presses.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        infoTop = ResInfoLab.Owner.Position.Y;
    }

    /// <summary>What the next tip of the kind "custom" says.</summary>
    public void SetCustom(SceneObject icon, string name, string introduction, int count)
    {
        CustomItemIcon = icon;
        CustomItemName = name;
        CustomItemIntroduce = introduction;
        CustomItemNum = count;
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        SetContent();
        RestTips();
        SetTipsPos(false);
    }

    public override void CloseWindow()
    {
        var depth = TipsPanelObj.WorldPosition.Z;
        TipsMoveObj.WorldPosition = TipsPanelObj.WorldPosition = new(0, 0, depth);
        base.CloseWindow();
    }

    void RestTips()
    {
        foreach (var box in Owner.AllBelow<UITips>()) box.Reposition();
    }

    /// <summary>Stands the box beside the pressed cell, within the screen.</summary>
    /// <param name="isSlide">The cell has moved while the tip is open.</param>
    public void SetTipsPos(bool isSlide)
    {
        var box = TipsBgSpr.Owner;
        if (!isSlide) TipsPanelObj.Position = new(-box.Position.X, -box.Position.Y, TipsPanelObj.Position.Z);
        if (Asked.mClickObj is not { Alive: true } pressed || SpriteOf(pressed) is not { } sprite) return;
        TipsMoveObj.WorldPosition = new(PlaceX(pressed, sprite, box.Scale.X / 2), PlaceY(sprite, box.Scale.Y / 2), TipsMoveObj.WorldPosition.Z);
    }

    static UISprite? SpriteOf(SceneObject pressed)
    {
        var button = pressed.GetBelow<MobUIClickButton>();
        return button?.mSprite ?? button?.Owner.GetBelow<UISprite>() ?? pressed.GetBelow<UISprite>();
    }

    float PlaceY(UISprite sprite, float half)
    {
        var cell = sprite.Owner.WorldScale.Y / 2;
        var middle = sprite.Owner.WorldPosition.Y;
        var raised = sprite.pivot == Pivot.Bottom ? middle + cell : middle;
        float above = raised + cell + half, below = raised - cell - half, edge = Global.UIscreenHeight / 2;
        var y = mTipsUIType switch
        {
            TipsUIType.T_TipsDef => above,
            TipsUIType.T_TipsRewardBox => MathF.Min(above, TopLine - half),
            TipsUIType.T_TipsSaoDang => middle > 0 ? below : above,
            _ => 0,
        };
        return half > edge ? 0 : Math.Clamp(y, half - edge, edge - half);
    }

    static float PlaceX(SceneObject pressed, UISprite sprite, float half)
    {
        var middle = sprite.Owner.WorldPosition.X;
        var edge = Global.UIscreenWidth / 2;
        return middle + half > edge ? edge - half : middle - half < -edge ? half - edge : pressed.WorldPosition.X;
    }
}
