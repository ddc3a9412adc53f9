using System.Globalization;
using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests;

/// <summary>The stories and guides that the player's settings remember, for games that are about something else.</summary>
static class Introductions
{
    /// <summary>For every frame, since each login loads other settings.</summary>
    public static void MarkAsSeen()
    {
        if (GameClient.Instance is not { m_PlayerInfo: not null, GameSetting: { bSweep: false } settings }) return;
        settings.bSweep = settings.bFail = true;
        settings.guidStroy.Add("10001");
        settings.story.AddRange(
            from stage in DungeonInfoTable.Instance.mData.Values
            where stage.mDungeonStory.Any(static story => story != 0)
            select stage.mID.ToString(CultureInfo.InvariantCulture));
    }
}
