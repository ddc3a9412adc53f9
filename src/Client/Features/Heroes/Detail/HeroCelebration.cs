namespace Veloria.Client;

/// <summary>A flash and a fanfare, then turning rays, then a figure. The opener says whose that is before it opens the window.</summary>
public abstract class Celebration<TSelf> : UIBase<TSelf> where TSelf : Celebration<TSelf>, new()
{
    const float Turn = -10, Fade = 0.5f, QuietMusic = 0.3f;

    [FromLayout] SceneObject BG = null!;
    [FromLayout] UISprite WhiteBG = null!;
    [FromLayout] AudioSource mAudioSource = null!;
    [FromLayout] float bgDelay = 0.8f, apeardelay = 1.2f;

    /// <summary>Runs once, after the player has closed the window.</summary>
    [Fresh] public Action? callCloseAgent;

    protected abstract WindowModel Figure { get; }

    protected abstract void ShowFigure();

    public override void OpenWindow()
    {
        base.OpenWindow();
        CancelScheduled();
        BG.Active = false;
        WhiteBG.color = Color.White;
        foreach (var tween in WhiteBG.Owner.AllBelow<Tween>()) tween.Replay();
        mAudioSource.Play();
        MusicManager.Instance.SetVolume(QuietMusic);
        Schedule(() => BG.Active = true, bgDelay);
        Schedule(ShowFigure, apeardelay);
    }

    public override void CloseWindow()
    {
        CancelScheduled();
        mAudioSource.Stop();
        if (isOpen) MusicManager.Instance.SetVolume(1);
        Figure.RemoveModel();
        base.CloseWindow();
    }

    protected override void Frame()
    {
        BG.TurnOwn(new(0, 0, Turn * Time.Delta));
        if (WhiteBG.alpha > 0) WhiteBG.alpha = MathF.Max(WhiteBG.alpha - Fade * Time.Delta, 0);
    }

    /// <summary>Called by a tween of the layout.</summary>
    public virtual void _LevelRoleUIPlayAnim() => Figure.PlayAniByName("cheer00", bStand: true);

    protected void Leave()
    {
        CloseSelf();
        var waiting = callCloseAgent;
        callCloseAgent = null;
        waiting?.Invoke();
    }
}

public abstract class HeroCelebration<TSelf> : Celebration<TSelf> where TSelf : HeroCelebration<TSelf>, new()
{
    [FromLayout] ShowModel model = null!;

    protected int MID;
    int FashionID;

    protected override WindowModel Figure => model;

    /// <summary>Chooses the hero, in the costume that is worn.</summary>
    public void Present(PBBaseHeroInfo hero)
    {
        MID = hero.hid;
        FashionID = hero.suits;
    }

    protected override void ShowFigure() => model.AddShowModel(MID, "RoleUI/", FashionID);
}
