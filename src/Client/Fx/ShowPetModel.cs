namespace Veloria.Client;

/// <summary>The place of a pet.</summary>
public sealed class ShowPetModel : WindowModel
{
    const float Side = 100;

    PetInfo? petInfo;

    /// <summary>The pet floats as high as in fights.</summary>
    bool fightOffset;

    protected override string Idle => "stand01";
    protected override float Offset => petInfo == null ? 0 : fightOffset ? petInfo.mFightOffset : petInfo.mCenterOffer;

    /// <summary>Shows a pet, or with number 0 none.</summary>
    public void AddShowModel(int modelID, bool isFightOffset)
    {
        fightOffset = isFightOffset;
        if (modelID >= 1 && modelID == mAddID)
        {
            Refresh();
            return;
        }
        RemoveModel();
        petInfo = PetTable.Instance.GetPetInfoById(modelID);
        if (petInfo == null) return;
        SetPressBox(Side, Side);
        mAddID = modelID;
        Load("Spirit/" + petInfo.mRes);
    }

    protected override void PlayTap(Animation figure) => PlayThenStand(figure, "idle00");
}
