namespace Veloria.Client;

partial class TcpSendBuf
{
    public void PetRequest() => Send<PBPetHomeRequest>();

    public void PetGetRequest(int petId) => Send(new PBPetGetRequest { id = petId });

    public void PetLevelUpRequest(int petId, int num) => Send(new PBPetLevelUpRequest { id = petId, num = num });

    public void PetStepUpRequest(int petId) => Send(new PBPetStepUpRequest { id = petId });

    public void PetEquipRequest(int heroId, int petId, int index) =>
        Send(new PBPetEquipRequest { Heroid = heroId, petid = petId, index = index });

    public void RequestPetRelive(int petId) => Send(new PBPetReliveSaveRequest { pid = petId });

    public void PetComRequest(int petId, int num) => Send(new PBPetKeyComRequest { id = petId, num = num });
}
