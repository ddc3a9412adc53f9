namespace Veloria.Server;

partial class Session
{
    PBPetHomeResponse Answer(PBPetHomeRequest _) => new() { pets = [.. Player.PetRecords()] };

    PBPetGetResponse Answer(PBPetGetRequest request)
    {
        Player.CallPet(request.id);
        return new();
    }

    PBPetLevelUpResponse Answer(PBPetLevelUpRequest request)
    {
        Player.RaisePetLevel(request.id, request.num);
        return new();
    }

    PBPetStepUpResponse Answer(PBPetStepUpRequest request)
    {
        Player.RaisePetStep(request.id);
        return new();
    }

    PBPetEquipResponse Answer(PBPetEquipRequest request)
    {
        Player.SetGuard(request.petid, request.Heroid, request.index);
        return new() { petid = request.petid, Heroid = request.Heroid, index = request.index };
    }

    PBPetReliveSaveResponse Answer(PBPetReliveSaveRequest request)
    {
        Player.RebirthPet(request.pid);
        return new() { pid = request.pid };
    }

    [Pushes]
    void PushPets()
    {
        var changed = snapshot.ChangedRecords("pets", Player.PetRecords(), pet => pet.id);
        if (changed.Count > 0) Send(new PBRefreshPet { petInfo = changed });
    }
}
