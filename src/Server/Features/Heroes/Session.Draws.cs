namespace Veloria.Server;

partial class Session
{
    PBBoxHomeResponse Answer(PBBoxHomeRequest _) => new()
    {
        com_chou_num = DrawState.FreeNormalPerDay - Player.Day.FreeNormalDraws,
        com_chou_num_max = DrawState.FreeNormalPerDay,
        com_chou_cd = UntilFreeDraw(DrawKind.Normal),
        com_chou_1_money = 1,
        com_chou_10_money = 10,
        top_chou_cd = UntilFreeDraw(DrawKind.Luxury),
        top_chou_1_money = DrawState.PriceOfOne,
        top_chou_10_money = DrawState.PriceOfTen,
        first = Player.Draws.LuxuryDraws,
        nowRate = Player.Draws.Progress,
        allRate = DrawState.FullProgress,
    };

    PBBoxOpenResponse Answer(PBBoxOpenRequest request)
    {
        var kind = (DrawKind)request.type;
        var free = request.free == 0;
        var boxes = Player.Draw(kind, request.num, free, server.Now, server.Random.Next);
        ReportLegends(boxes);
        if (kind == DrawKind.Luxury && request.num > 1) GiveDrawBonus();
        // No pushed value: the time left differs at every request.
        var cooldown = kind == DrawKind.Luxury ? PlayerValue.LuxuryDrawCooldown : PlayerValue.NormalDrawCooldown;
        if (free) Send(new PBRefreshPlayer { pid = Player.Pid, other = { new PBIntIntEntry { key = (int)cooldown, value = UntilFreeDraw(kind) } } });
        return new() { boxes = boxes, type = request.type, free = request.free, rate = DrawState.ProgressOf(kind, request.num) };
    }

    PBBoxSRANKResponse Answer(PBBoxSRANKRequest _)
    {
        List<PBBox> boxes = [Player.ClaimLegend(server.Random.Next)];
        ReportLegends(boxes);
        return new() { boxes = boxes, nowRate = Player.Draws.Progress, allRate = DrawState.FullProgress };
    }

    int UntilFreeDraw(DrawKind kind) =>
        int.CreateSaturating(Math.Max(0, (kind == DrawKind.Luxury ? Player.Draws.LuxuryFreeAt : Player.Draws.NormalFreeAt) - server.Now));
}
