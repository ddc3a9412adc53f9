namespace Veloria.Client;

/// <summary>
/// Plays the shots of an opening scene, each a group of objects and a camera clip, and then opens the login window. A press skips it.
/// The usual start scene has no opening.
/// </summary>
public sealed class GameOpen : Component
{
    public Animation CamAni = null!;
    public SceneObject[] AniObj = [];

    /// <summary>Fixed steps of each shot.</summary>
    public int[] AniTime = [];

    /// <summary>A shot's clip has this name, followed by the shot's number.</summary>
    [FromLayout] string CamAniName = "camera_s_";

    int CamAniNum, startTime;
    bool bPlay = true;

    protected override void Created() => ShowShot(0);

    protected override void FixedStep()
    {
        if (!bPlay || ++startTime <= AniTime.ElementAtOrDefault(CamAniNum)) return;
        ShowShot(CamAniNum + 1);
        if (CamAniNum >= AniObj.Length) Finish();
    }

    protected override void Frame()
    {
        if (bPlay && World.ExistingService<PointerEvents>() is { WentDown: true }) Finish();
    }

    void ShowShot(int shot)
    {
        CamAniNum = shot;
        startTime = 0;
        for (var i = 0; i < AniObj.Length; i++) AniObj[i].Active = i == shot;
        if (shot < AniObj.Length) CamAni.Play(CamAniName + Digits(shot));
    }

    void Finish()
    {
        bPlay = false;
        InitGame.Instance?.StartGame();
    }
}
