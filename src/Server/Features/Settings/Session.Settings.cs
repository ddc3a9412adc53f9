namespace Veloria.Server;

partial class Session
{
    PBEditNickNameResponse Answer(PBEditNickNameRequest request)
    {
        Player.Rename(request.nickname, name => server.Population.FindByName(name) is { } other && other != Self);
        return new() { nickname = Player.Name, editNameCD = Player.HasRenamed ? 1 : 0 };
    }

    PBEditIconResponse Answer(PBEditIconRequest request)
    {
        Player.SetPortrait(request.icon, request.frame);
        return new() { icon = Player.Icon, frame = Player.Frame };
    }

    PBHeadFrameResponse Answer(PBHeadFrameRequest _) => new() { info = Player.Frames() };

    PBGetSignResponse Answer(PBGetSignRequest _) => new() { sign = Player.Sign };

    PBChangeSignResponse Answer(PBChangeSignRequest request)
    {
        Player.SetSignature(request.sign);
        return new();
    }
}
