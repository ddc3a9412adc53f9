using System.Globalization;

namespace Veloria.Server;

partial class Session
{
    /// <summary>The type of the grab that a client sends by itself when a packet runs out before its eyes.</summary>
    const int ExpiredGrab = 1;

    RedPackets Packets => server.RedPackets ?? throw new Refusal("No red packets are flying at the moment.");

    int CatchesLeft => Math.Max(RedPackets.CatchesPerDay - Player.Day.PacketsCaught, 0);

    [RedDot(RedPointType.REDPACKET)]
    int PacketsToCatch() =>
        CatchesLeft > 0 && server.RedPackets is { } packets ? packets.Flying().Count(packet => !packets.HasCaught(Player, packet)) : 0;

    PBRedPackedHomeResponse Answer(PBRedPackedHomeRequest _)
    {
        var packets = Packets;
        var words = server.Calendar.Live(CalendarEvent.RedPackets)?.Entry;
        return new()
        {
            leftTime = packets.End, name = words?.title ?? "", describe = words?.text ?? "",
            count = RedPackets.CatchesPerDay, leftCount = CatchesLeft, info = [.. packets.Flying().Select(PacketRecord)],
        };
    }

    PBRedPackedMyResponse Answer(PBRedPackedMyRequest _) => new()
    {
        info = [.. Packets.LaunchedBy(Player).Select(PacketRecord)],
        robInfo =
        [
            .. from share in Packets.CatchesOf(Player).Reverse()
            let packet = Packets.Find(share.Packet)
            where packet != null
            select $"{share.Diamonds} from {PlayerText.Escape(server.Population.Require(packet.Owner).Name)}",
        ],
    };

    PBRedPackedRobResponse Answer(PBRedPackedRobRequest request) => new()
    {
        type = request.type, time = server.Now,
        num = request.type == ExpiredGrab ? 0 : Packets.Catch(Player, RequirePacket(request.pid, request.rid)),
    };

    PBRedPackedRankResponse Answer(PBRedPackedRankRequest request)
    {
        var ranking = Packets.Ranking(request.type == 0 ? null : RequirePacket(request.pid, request.rid));
        return new()
        {
            type = request.type, self = ranking.PlaceOf(Self), data = ranking.FigureOf(Self),
            ranks =
            [
                .. ranking.Top().Select(row => new PBRedPackedRank
                {
                    pid = row.Entry.Pid, name = row.Entry.Name, icon = row.Entry.Icon, frame = row.Entry.Frame, level = row.Entry.Level,
                    num = (int)row.Figure,
                }),
            ],
        };
    }

    RedPacket RequirePacket(string owner, string id) =>
        int.TryParse(id, CultureInfo.InvariantCulture, out var number) && Packets.Find(number) is { } packet && packet.Owner == owner
            ? packet : throw new Refusal("There is no such packet.");

    PBRedPackedInfo PacketRecord(RedPacket packet) => new()
    {
        pid = packet.Owner, name = server.Population.Require(packet.Owner).Name, rid = packet.Id.ToString(CultureInfo.InvariantCulture),
        num = Packets.SharesLeft(packet), limit = RedPackets.Shares, leftTime = Packets.EndOf(packet), price = packet.Diamonds,
        flag = Packets.HasCaught(Player, packet) ? 1 : 0,
    };
}
