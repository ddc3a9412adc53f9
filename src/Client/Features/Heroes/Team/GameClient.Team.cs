namespace Veloria.Client;

partial class GameClient
{
    public const int TeamSlots = 4;

    Action? unansweredTeamSave;

    /// <summary>The fourth slot opens once the campaign has passed a certain stage.</summary>
    public int OpenTeamSlots =>
        GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_FourOpenDID) < DungeonNowID ? TeamSlots : TeamSlots - 1;

    public bool IsInAidFormation(int hid) => AidFormationList.Exists(code => AidEntry.Decode(code).Hero == hid);

    /// <summary>The pets that can follow a team: those in its heroes' first guard slots, as far as their records have come.</summary>
    public List<PBPetInfo> GuardPetsOf(IEnumerable<int> team) =>
        [.. team.Select(hid => PetData.GetValueOrDefault(HeroData.GetValueOrDefault(hid)?.GuardPet() ?? 0)).OfType<PBPetInfo>()];

    public bool IsGuardOf(IEnumerable<int> team, int pet) => pet > 0 && team.Any(hid => HeroData.GetValueOrDefault(hid)?.GuardPet() == pet);

    /// <summary>Saves the team or its aid. A renewed login brings neither, so a save whose reply is lost is sent again.</summary>
    public void SendTeamSave(Action save)
    {
        unansweredTeamSave = save;
        save();
    }

    [On(SessionEvent.Renewed)]
    void RepeatTeamSave() => unansweredTeamSave?.Invoke();

    [On(SessionEvent.LoggedOut)]
    internal void ForgetTeamSave() => unansweredTeamSave = null;

    /// <summary>Takes over a team that the server has accepted.</summary>
    public void SetFormation(List<int> team)
    {
        FormationList.Clear();
        FormationList.AddRange(team);
        MainUI.Existing?.SetShow();
    }
}
