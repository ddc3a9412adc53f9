namespace Veloria.Client;

/// <summary>The cell of a costume.</summary>
public sealed class FashionBase : WornCell
{
    /// <summary>A hero's own clothes are the second of its four pieces of equipment.</summary>
    const int OwnClothes = 2;

    /// <summary>The word on the badge.</summary>
    [FromLayout] UILabel tipsLabel = null!;

    /// <summary>The head of the hero whom the costume fits: many have the same picture.</summary>
    [FromLayout] UISprite wearer = null!;

    /// <summary>The costume shown last.</summary>
    [Keep] int fashionId;

    /// <summary>A kind of costume, for rewards, goods and what the player lacks.</summary>
    public void InitBase(FashionInfo fashionInfo, int num, bool needTips, bool needDrag)
    {
        Show(fashionInfo);
        numLabel.text = FromOne(num);
        LvBgActive(false);
        Finish(needTips, needDrag);
    }

    /// <summary>A costume of the player.</summary>
    public void Init(PBSuitsInfo pbFashionInfo, bool needTips, bool needDrag)
    {
        fashionId = pbFashionInfo.id;
        if (FashionTable.Instance.GetFashionById(pbFashionInfo.id) is { } costume) Show(costume);
        LvBgActive(pbFashionInfo.level >= 1);
        strongLabel.text = FromOne(pbFashionInfo.level);
        Finish(needTips, needDrag);
    }

    public override void SetEmpty(bool canFill = true)
    {
        base.SetEmpty(canFill);
        wearer.ShowWearer(null);
    }

    /// <summary>A hero's own looks.</summary>
    public void SetDefault(int roleId, bool needTips, bool needDrag)
    {
        LvBgActive(false);
        if (EquipBaseTable.Instance.GetEquipBase(roleId * 10 + OwnClothes) is { } clothes)
        {
            SetIcon(icon, clothes.mAtlasName, Digits(clothes.mIcon));
            border.spriteName = FrameOf(0);
        }
        wearer.ShowWearer(null);
        Finish(needTips, needDrag);
    }

    void Show(FashionInfo costume)
    {
        fashionId = costume.mId;
        SetIcon(icon, Digits(costume.mIconId));
        border.spriteName = FrameOf(costume.mQuality);
        wearer.ShowWearer(costume);
    }

    void Finish(bool needTips, bool needDrag)
    {
        HideNotes();
        SetTouches(needTips, needDrag);
    }

    /// <summary>Shows a costume that the player lacks as a shadow.</summary>
    public void SetGray() => ShowAsShadow(icon, true);

    /// <param name="tips">An empty text leaves the last one.</param>
    public void SetTips(bool isActive, string tips)
    {
        GetTipsObj.Active = isActive;
        if (tips != "") tipsLabel.text = tips;
    }

    public void LvBgActive(bool active) => ShowLevel(active);

    protected override void OpenTips(SceneObject pressed) => TipsMesManager.Instance.OpenFashionTips(fashionId, pressed, TipsUIType.T_TipsRewardBox);
}
