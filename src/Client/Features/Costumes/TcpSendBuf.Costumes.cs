namespace Veloria.Client;

partial class TcpSendBuf
{
    public void RequestSuit() => Send<PBSuitsRequest>();

    public void RequestSuitsStr(int id) => Send(new PBSuitsStrRequest { id = id });

    public void RequestSuitsCom(int id) => Send(new PBSuitsComRequest { id = id });

    /// <summary>Costume 0 gives the hero its own look back.</summary>
    public void RequestSuitsEquip(int id, int heroId) => Send(new PBSuitsEquipRequest { id = id, hid = heroId });

    public void RequestSuitsRelive(int id) => Send(new PBSuitsReliveRequest { id = id });
}
