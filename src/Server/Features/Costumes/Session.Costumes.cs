namespace Veloria.Server;

partial class Session
{
    IEnumerable<PBSuitsInfo> CostumeRecords() =>
        Player.Costumes.Select(costume => new PBSuitsInfo { id = costume.Key, level = costume.Value.Level });

    PBSuitsResponse Answer(PBSuitsRequest _) => new() { suits = [.. CostumeRecords()] };

    PBSuitsComResponse Answer(PBSuitsComRequest request)
    {
        if (FashionTable.Instance.GetFashionById(request.id) is not { } costume || Composing.PiecesOfCostume(request.id) is not { } needed)
            throw new Refusal("No tailor knows this costume.");
        if (Player.Costumes.ContainsKey(costume.mId)) throw new Refusal("You own this costume already.");
        Player.RemoveItem(costume.mPatchId, needed);
        Player.Give(RewardItemType.Fashion, costume.mId, 1);
        return new() { id = costume.mId };
    }

    PBSuitsEquipResponse Answer(PBSuitsEquipRequest request)
    {
        Player.WearCostume(request.hid, request.id);
        return new() { id = request.id, hid = request.hid };
    }

    PBSuitsStrResponse Answer(PBSuitsStrRequest request)
    {
        Player.StrengthenCostume(request.id);
        return new();
    }

    PBSuitsReliveResponse Answer(PBSuitsReliveRequest request)
    {
        Player.RebirthCostume(request.id);
        return new() { id = request.id };
    }

    [Pushes]
    void PushNewCostumes()
    {
        var gained = snapshot.ChangedRecords("costumes", Player.Costumes.Keys.Select(id => new PBSuitsInfo { id = id }), costume => costume.id);
        if (gained.Count == 0) return;
        var news = gained.Select(costume => new PBIntIntEntry { key = (int)PlayerValue.NewCostume, value = costume.id });
        Send(new PBRefreshPlayer { pid = Player.Pid, other = [.. news] });
    }
}
