namespace Veloria.Client;

/// <summary>What effect scripts read of the fight director, which is this service of the world.</summary>
public interface IFightStage
{
    /// <summary>The units are fighting: no entrance, story or result is being shown.</summary>
    bool IsFighting { get; }

    /// <summary>The z at which the stretch of the present round begins.</summary>
    float LeftPoint { get; }

    /// <summary>Moves forward with the camera between rounds.</summary>
    SceneObject? SceneMoveObj { get; }
}

/// <summary>What a model's scripts read of the unit that owns the model.</summary>
public interface IRunningUnit
{
    bool IsRunning { get; }
}
