namespace Veloria.Client;

// Calling and raising the chosen pet, and what follows the answers.
partial class PetUI
{
    const int AlreadyOwned = 2816;

    /// <summary>Obstacles without a text are passed over in silence.</summary>
    static readonly Dictionary<PetObstacle, int> obstacleTexts = new()
    {
        [PetObstacle.TopLevel] = 2818, [PetObstacle.PlayerLevel] = 2843, [PetObstacle.TopStep] = 2817, [PetObstacle.PetLevel] = 2812,
        [PetObstacle.Gold] = 1546, [PetObstacle.Food] = 2815, [PetObstacle.StepItems] = 2819, [PetObstacle.Charms] = 2813,
    };

    public void PetGetRequest()
    {
        if (Own != null) Dialogs.Tip(AlreadyOwned);
        else if (Passes(PetOrder.HasCharm(petInfo) ? PetObstacle.None : PetObstacle.Charms))
            Dialogs.Ask(server => server.PetGetRequest(petInfo.mId), delay: 0);
    }

    /// <summary>Only the first level is checked; the server gives as many as the goods pay for.</summary>
    public void PetLevelUpRequest(int num)
    {
        if (Own is { } own && Passes(PetGrowth.LevelObstacle(petInfo, own.Level(), Client.PlayerInfo.level, Client.Holds)))
            Dialogs.Ask(server => server.PetLevelUpRequest(own.id, Math.Min(num, PetGrowth.MaxLevel - own.Level())));
    }

    public void PetStepUpRequest()
    {
        if (Own is { } own && Passes(PetGrowth.StepObstacle(petInfo, own.Level(), own.Step(), Client.Holds)))
            Dialogs.Ask(server => server.PetStepUpRequest(own.id));
    }

    public static string ReasonOf(PetObstacle obstacle) => obstacleTexts.TryGetValue(obstacle, out var text) ? Dialogs.Text(text) : "";

    static bool Passes(PetObstacle obstacle)
    {
        if (ReasonOf(obstacle) is not "" and var reason) MessageBoxManager.Instance.AddShowTips(reason);
        return obstacle == PetObstacle.None;
    }

    public void PetGetResponse()
    {
        currentPage = PetPage.LEVEL;
        GetPetUI.Open(petInfo);
        Refresh();
    }

    public void PetLevelUpResponse()
    {
        ShowGrown();
        GainEffects.Play(LevelUpObj, LevelUpParent);
        mapInfo.model.PlayAniByName("cheer00", bStand: true);
    }

    public void PetStepUpResponse()
    {
        ShowGrown();
        LevelPetUI.Open(petInfo);
    }

    // The list keeps its order while the player raises a pet.
    void ShowGrown()
    {
        mapInfo.RefreshCell(petInfo);
        ShowChosen();
    }

    /// <summary>A charm has been composed in the window of its sources.</summary>
    public void PetComResponse()
    {
        if (FatePetPetInfo is { } named) petInfo = LastChoosePet = named;
        FatePetPetInfo = null;
        Refresh();
    }
}
