namespace Veloria.Client;

/// <summary>Covers the screen while a fight is loaded, and draws aside over its first second.</summary>
public sealed class PVELoadingUI : UIBase<PVELoadingUI>
{
    /// <summary>Pictures, of which one shows.</summary>
    [FromLayout] SceneObject[] LoadingObj = [];
    [FromLayout] SceneObject BGObj = null!, MaskObj = null!;

    /// <summary>Fixed steps that the picture stays once it may go.</summary>
    [FromLayout] int SetCloseNum = 20;

    Animation? ani;
    bool bClose;
    int closeNum;

    public override void OpenWindow()
    {
        base.OpenWindow();
        bClose = false;
        DownloadManager.Existing?.clearRes();
        var shown = LoadingObj[World.Looks.Range(0, LoadingObj.Length)];
        foreach (var picture in LoadingObj) picture.Active = picture == shown;
        ani = shown.GetBelow<Animation>();
        ani?.Play("loading_rolebar");
        BGObj.Active = MaskObj.Active = true;
    }

    public override void CloseWindow()
    {
        if (!isOpen) return;
        bClose = true;
        closeNum = 0;
        ani?.Play("loading_rolebar_end");
        BGObj.Active = MaskObj.Active = false;
    }

    protected override void FixedStep()
    {
        if (!bClose || ++closeNum <= SetCloseNum) return;
        bClose = false;
        base.CloseWindow();
    }
}
