using System.Numerics;

namespace Veloria.Client;

// The host floats down while a balloon rises, steps back, speaks, waits for the name and speaks again.
partial class CreateNameUI
{
    /// <summary>After so long the home screen's music takes over.</summary>
    const float MusicSeconds = 10.5f;

    // --- the ways, in window units and seconds ---

    [FromLayout] Vector3 StartPos = new(160, 405, 0), MidPos = new(160, -200, 0), EndPos = new(-363, -170, 0);
    [FromLayout] Vector3 ShareStartPos = new(250, 150, 1500), ShareEndPos = new(200, 125, 3000);

    /// <summary>Down, then to the left and up.</summary>
    [FromLayout] float moveSpeed = 100, moveSpeed2 = 200, moveSpeed3 = 100;

    /// <summary>How fast the host grows smaller while stepping back.</summary>
    [FromLayout] float ScaleSpeed = 0.5f;
    [FromLayout] float SayTime = 5;

    Vector3 NpcScale = new(2);

    /// <summary>-1 waits, 0 comes down, 1 looks, 2 steps back, 3 and 4 speak, 5 waits for the name, 6 and 7 speak again.</summary>
    [Fresh] public int moveState = -1;
    float startTime, MisicPlayTime;
    bool bPlayMisic = true;

    protected override void Frame()
    {
        PlayOn();
        switch (moveState)
        {
            case -1 when Over(0.5f):
                moveState = 0;
                ShareObj.Active = true;
                break;
            case 0:
                ComeDown();
                break;
            case 1 when Over(1):
                moveState = 2;
                NpcScale = NpcObj.Scale;
                break;
            case 2:
                StepBack();
                break;
            case 3 or 4 or 6 or 7 when Over(SayTime):
                SetNext();
                break;
        }
    }

    bool Over(float seconds) => (startTime += Time.Delta) >= seconds;

    void PlayOn()
    {
        if (!bPlayMisic || (MisicPlayTime += Time.Delta) < MusicSeconds) return;
        bPlayMisic = false;
        Music.Stop();
        MusicManager.Instance.PlayMusic(MusicType.Misic_Room, false);
    }

    void ComeDown()
    {
        NpcObj.Position -= new Vector3(0, moveSpeed * Time.Delta, 0);
        ShareObj.Position = Vector3.Lerp(ShareObj.Position, ShareEndPos, Math.Min(Time.Delta * 0.5f, 1));
        if (NpcObj.Position.Y >= MidPos.Y) return;
        NpcObj.Position = NpcObj.Position with { Y = MidPos.Y };
        moveState = 1;
        startTime = 0;
        ShareObj.Active = false;
    }

    void StepBack()
    {
        NpcObj.Position += new Vector3(-moveSpeed2, moveSpeed3, 0) * Time.Delta;
        NpcScale -= new Vector3(ScaleSpeed, ScaleSpeed, 0) * Time.Delta;
        NpcObj.Scale = NpcScale;
        if (NpcObj.Position.X >= EndPos.X) return;
        NpcObj.Position = NpcObj.Position with { X = EndPos.X };
        SayObj.Active = true;
        Say(3, Dialogs.Text(Greeting));
    }

    void Say(int state, string text)
    {
        moveState = state;
        startTime = 0;
        SayLab.text = text;
    }

    /// <summary>Skips the line that is being spoken.</summary>
    void SetNext()
    {
        switch (moveState)
        {
            case 3:
                Say(4, Dialogs.Text(Question));
                break;
            case 4:
                moveState = 5;
                RandomNameBtn();
                NameObj.Active = true;
                nickNameInput.SelectAll();
                waitsSince = Time.Real;
                break;
            case 6:
                Say(7, Dialogs.Text(Farewell));
                break;
            case 7:
                Client.StartGame();
                CloseSelf();
                break;
        }
    }
}
