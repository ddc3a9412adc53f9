namespace Veloria.Client;

/// <summary>The cell of what a hero wears besides equipment: a picture in the frame of its quality, a level, a count and two notes.</summary>
public abstract class WornCell : IconCell
{
    public UISprite icon = null!;
    [FromLayout] protected UISprite border = null!;
    public UILabel strongLabel = null!, numLabel = null!;
    public SceneObject lvBg = null!;

    /// <summary>A caption below the picture.</summary>
    [FromLayout] UILabel specialLabel = null!;

    /// <summary>A badge with a word, as for what is worn.</summary>
    public SceneObject GetTipsObj = null!;

    /// <summary>A free place.</summary>
    /// <param name="canFill">A press fills it: it shows a plus.</param>
    public virtual void SetEmpty(bool canFill = true)
    {
        SetEmptyIcon(icon);
        if (!canFill) icon.color = Color.Clear;
        border.spriteName = FrameOf(0);
        ShowLevel(false);
        specialLabel.text = "";
        HideNotes();
    }

    protected void HideNotes() => specialLabel.Owner.Active = GetTipsObj.Active = false;

    public void SetSpecialLabelText(string msg)
    {
        specialLabel.Owner.Active = true;
        specialLabel.text = msg;
    }

    protected void ShowLevel(bool shown)
    {
        lvBg.Active = shown;
        if (!shown) strongLabel.text = "";
    }
}
