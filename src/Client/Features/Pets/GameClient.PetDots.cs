namespace Veloria.Client;

// Red dots that nobody but the client works out.
partial class GameClient
{
    /// <summary>Whether a pet of the player could take its next step now.</summary>
    public bool GameClientCheckStepRedPoint(PetInfo pet) =>
        m_PetData.GetValueOrDefault(pet.mId) is { bases: [var level, var step, ..] }
        && PetStepUpTable.Instance.GetStepUpByLv(step + 1) is { } next
        && next.mQuitlyIds.Contains(pet.mQuilty)
        && level >= next.mNeedLevel
        && Money(mMoneyType.MONEY_GOLD) >= next.mExpendGold
        && GetItemNum(Global.PetStepUpId) >= next.mExpendProp
        && GetItemNum(pet.mKeyId) >= next.mExpendKey;
}
