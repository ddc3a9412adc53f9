namespace Veloria.Client;

public enum FightState
{
    /// <summary>No fight runs, or its result is on the screen.</summary>
    FightState_Wait,
    /// <summary>The run to the field.</summary>
    FightState_ReadyFight,
    FightState_Fight,
    /// <summary>The run to the next wave.</summary>
    FightState_NextRound,
    /// <summary>Slow motion while the result is on its way to the server.</summary>
    FightState_SlowPlay,
    /// <summary>The moment between the server's answer and the heroes' poses.</summary>
    FightState_PlayResult,
    FightState_ShowBoss,
    FightState_Pause,
    FightState_PlayStory,
    /// <summary>Time stands still while a great skill is announced.</summary>
    FightState_ShowSkill,
}
