namespace Veloria.Client;

/// <summary>The cell of a jewel.</summary>
public sealed class JewelBase : WornCell
{
    /// <summary>For windows that dim a jewel.</summary>
    public UISprite? mask;

    /// <summary>The kind of the jewel shown last.</summary>
    [Keep] int jewelID;

    public int JewelID => jewelID;

    /// <summary>A jewel of the player.</summary>
    public void Init(PBJewelInfo pbJewelInfo, JewelInfo jewelInfo, bool needTips, bool needDrag) => Show(jewelInfo, pbJewelInfo.strth, needTips, needDrag);

    /// <summary>A jewel of another player.</summary>
    public void Init(PBJewelProfile pbJewelInfo, JewelInfo jewelInfo, bool needTips) => Show(jewelInfo, pbJewelInfo.strth, needTips, needDrag: false);

    void Show(JewelInfo jewel, int level, bool needTips, bool needDrag)
    {
        Show(jewel);
        LvBgActive(level < 1);
        strongLabel.text = FromOne(level);
        SetTouches(needTips, needDrag);
    }

    /// <summary>A kind of jewel, for rewards, costs and goods.</summary>
    /// <param name="num">How many; below 1 none is shown.</param>
    public void InitBase(JewelInfo jewelInfo, int num, bool needTips, bool needDrag)
    {
        Show(jewelInfo);
        strongLabel.text = "1";
        numLabel.text = FromOne(num);
        SetTouches(needTips, needDrag);
    }

    void Show(JewelInfo jewel)
    {
        jewelID = jewel.mID;
        SetIcon(icon, jewel.mIcon);
        border.spriteName = FrameOf(jewel.mQuailty);
        HideNotes();
    }

    /// <param name="hide">Hides the level.</param>
    public void LvBgActive(bool hide) => ShowLevel(!hide);

    protected override void OpenTips(SceneObject pressed) => TipsMesManager.Instance.OpenJewelTips(jewelID, pressed, TipsUIType.T_TipsRewardBox);
}
