namespace Veloria.Client;

partial class GameClient
{
    public PetFates PetFates => new(m_PetData, FormationList);

    /// <summary>Whether a pet of the player could take its next step now.</summary>
    public bool GameClientCheckStepRedPoint(PetInfo pet) =>
        m_PetData.GetValueOrDefault(pet.mId) is { } own && PetGrowth.StepObstacle(pet, own.Level(), own.Step(), Holds) == PetObstacle.None;

    [On(SessionEvent.Renewed)]
    void RefreshPetWindow() => PetUI.Opened?.Refresh();
}
