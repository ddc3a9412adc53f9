namespace Veloria.Server;

partial class Session
{
    PBEditNickNameResponse Answer(PBEditNickNameRequest request)
    {
        Player.Rename(request.nickname, name => server.Realm.Accounts.Exists(account =>
            account.Player is { } other && other != player && other.Name.Equals(name, StringComparison.OrdinalIgnoreCase)));
        return new() { nickname = Player.Name, editNameCD = 1 };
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
