namespace Veloria.Server;

partial class Session
{
    PBEquipJewelResponse Answer(PBEquipJewelRequest request)
    {
        Player.WearJewel(request.hid, request.pos, request.eid);
        return new() { hid = request.hid, jid = request.eid, pos = request.pos };
    }

    PBJewelStrthResponse Answer(PBJewelStrthRequest request)
    {
        Player.FeedJewel(request.jid, request.mates);
        return new() { info = Player.OwnedJewel(request.jid) };
    }

    PBJewelRefineResponse Answer(PBJewelRefineRequest request)
    {
        Player.RefineJewel(request.jid);
        return new() { info = Player.OwnedJewel(request.jid) };
    }

    PBJewelReliveResponse Answer(PBJewelReliveRequest request)
    {
        Player.RebirthJewel(request.uid);
        return new() { uid = request.uid };
    }

    PBJewelCombineResponse Answer(PBJewelCombineRequest request) => new() { info = Player.OwnedJewel(Player.CombineJewel(request.baseId)) };

    PBJewelMeltingResponse Answer(PBJewelMeltingRequest request) => new() { num = Player.MeltJewel(request.needJewel, request.bid) };

    PBJewelChipResponse Answer(PBJewelChipRequest _)
    {
        Player.ChipContest.LeaveFight();
        var chips = Player.Items.Where(item => JewelChips.IsChip(item.Key));
        return new()
        {
            info = [.. chips.Select(chip => new PBChip { chipId = chip.Key, num = chip.Value })],
            time = Player.TruceUntil > server.Now ? Player.TruceUntil : 0,
        };
    }
}
