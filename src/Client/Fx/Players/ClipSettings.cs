namespace Veloria.Client;

/// <summary>One random speed for all clips, so that copies don't move in step.</summary>
public sealed class SetAniSpeed : FxScript
{
    protected override void FirstFrame() => Get<Animation>()?.SetSpeed(Chance.Range(0.5f, 2f));
}

[LayoutRecord]
public sealed class SetAniInfo
{
    public float speed = 1;
    public string AniName = "";
}

/// <summary>Gives single clips their speeds.</summary>
public sealed class FBX_AniClipSpeed : FxScript
{
    [FromLayout] List<SetAniInfo> Anis = [];

    protected override void FirstFrame()
    {
        foreach (var entry in Anis) Get<Animation>()?.SetSpeed(entry.AniName, entry.speed);
    }
}

/// <summary>Lets the event of a clip start a sound.</summary>
public sealed class PlaySound : FxScript
{
    [FromLayout] AudioSource? Audio;

    public void PlayAudio() => Audio?.Play();
}

/// <summary>The range from which a unit draws the speed of this death model's clip.</summary>
public sealed class RandDieAni : FxScript
{
    public float minSpeed = 1, maxSpeed = 1;
}

/// <summary>Lets a clip of a scene, by raising <see cref="bChange"/>, have the scene's layers read anew.</summary>
public sealed class ChangeLayerSpeed : FxScript
{
    [FromLayout] bool bChange;

    protected override void Frame()
    {
        if (!bChange) return;
        bChange = false;
        SceneManager.Instance.ResetSpeed();
    }
}
