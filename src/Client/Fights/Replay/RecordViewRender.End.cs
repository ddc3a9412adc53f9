using static Veloria.Client.FightState;

namespace Veloria.Client;

// The pace of the replay, its slow end, the result scene and the way out.
partial class RecordViewRender
{
    const float TailSpeed = 0.2f;
    const int TailSteps = 12;

    /// <summary>Steps since the last frame.</summary>
    int EndTime;

    /// <summary>Playback has finished or was cut short.</summary>
    public bool VIsVedioEnd { get; private set; }

    public bool IsPause
    {
        get;
        set
        {
            field = value;
            ApplySpeed();
        }
    }

    /// <summary>Sets the time scale: the control bar's speed holds only while frames are played.</summary>
    public void ApplySpeed() => Time.Scale = IsPause ? 0
        : m_VFightState is FightState_Wait or FightState_PlayResult ? 1
        : VIsVedioEnd ? Global.NorGameSpeed
        : EndTime > 0 ? TailSpeed
        : Bar.RunSpeed;

    void StepTail()
    {
        VIsVedioEnd = ++EndTime > TailSteps;
        ApplySpeed();
        if (!VIsVedioEnd)
        {
            StepField();
            return;
        }
        VdelAllEffect();
        ownerless!.Objects.ClearAllTimeObj();
        for (var i = 0; i < FigureCount; i++) FigureAt(i).SetLastOneFrame();
        if (IsRecord) Bar.SetVodieEndInfo(true);
        else FightOver();
    }

    /// <summary>Drops the frames that are still to play.</summary>
    public void ClearPlayData()
    {
        VreadData?.FrameDatas.Clear();
        VIsVedioEnd = true;
    }

    /// <summary>Stages the result of the fight just computed.</summary>
    public void FightOver()
    {
        if (outcome == null || m_VFightState is FightState_Wait or FightState_PlayResult) return;
        m_VFightState = FightState_PlayResult;
        ApplySpeed();
        var result = FightResult.Instance;
        result.Instant = outcome with { TearDown = VDungeonOver };
        UIManager.Instance.OpenUI(UIName.FIGHT_RESULT_UI);
        Bar.CloseSelf();
        CheckPlayResult();
        result.FightOver();
        Client.ShowDeferredNotice();
    }

    void CheckPlayResult()
    {
        VdelAllEffect();
        for (var i = 0; i < FigureCount; i++) FigureAt(i).VClearAllObj();
        ownerless!.Objects.ClearAllTimeObj();
        foreach (var summon in MineActorList.Values.Where(static unit => unit.m_VIsCall).ToList()) MineActorList.Remove(summon.m_VTmpID);
        EnemyActorList.Clear();
        MinePetList.Clear();
        EnemyPetList.Clear();
        // Before the poses, whose own effects go to the same holder.
        SceneObject[] leaving = [.. RoleManager!.Children, .. PetManager!.Children, .. EffectManager!.Children, .. VFontManager!.Children];
        foreach (var thing in leaving.Except(MineActorList.Values.Select(static hero => hero.Owner))) thing.Destroy();

        FightCamera.ShowPoses(leftPoint: 0);
        for (var i = 0; i < MineActorList.Count; i++) MineActorList.GetAt(i).Value.Pose(FightCamera.PosePlace(leftPoint: 0, i), Win);
        MusicManager.Instance.PlayMusic(Win ? MusicType.Misic_Win : MusicType.Misic_Fail, false);
    }

    /// <summary>From a stored recording back to the window that led to it.</summary>
    public void EndVedio()
    {
        if (VreadData == null) return;
        VDungeonOver();
        Client.LoadRoom(SetBackRoom);
    }

    static void SetBackRoom()
    {
        var windows = UIManager.Instance;
        windows.CloseUI(UIName.LOADING_UI);
        windows.OpenUI(UIName.MAIN_UI);
        GameClient.OpenRecorded();
        MusicManager.Instance.PlayMusic(MusicType.Misic_Room, false);
    }

    /// <summary>Clears the field, in whatever state the replay is. Without a replay it does no harm.</summary>
    public void VDungeonOver()
    {
        VreadData = null;
        if (RoleManager == null) return;
        m_VFightState = FightState_Wait;
        IsPause = false;
        VEffectList.Clear();
        MineActorList.Clear();
        EnemyActorList.Clear();
        MinePetList.Clear();
        EnemyPetList.Clear();
        lanes.Clear();
        foreach (var root in (SceneObject?[])[VFontManager, EffectManager, RoleManager, PetManager]) root?.Destroy();
        VFontManager = EffectManager = RoleManager = PetManager = null;
        ownerless = null;
        SceneManager.Instance.ClearScene();
        FightCamera.Calm();
        if (Client.mGameSetting.GameSpeed == Bar.RunSpeed) return;
        Client.mGameSetting.GameSpeed = Bar.RunSpeed;
        Client.SaveData();
    }
}
