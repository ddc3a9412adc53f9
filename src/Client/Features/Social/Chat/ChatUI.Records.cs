namespace Veloria.Client;

/// <summary>One of the two players of a shared fight.</summary>
public sealed class SharedFightSide : Component
{
    const int Won = 1075, Lost = 1076;

    [FromLayout] UILabel playerLabel = null!, resultLabel = null!;
    [FromLayout] PlayerHead head = null!;
    [FromLayout] UIGrid heroGrid = null!;
    [FromLayout] SceneObject RoleHeadObj = null!;

    public void Show(PBPVPShareInfo side)
    {
        playerLabel.text = PlayerText.Escape(side.nick_name);
        resultLabel.text = side.win >= 1 ? $"[ffffff-ffac00]{Dialogs.Text(Won)}[-]" : $"[ffffff-ce53ff]{Dialogs.Text(Lost)}[-]";
        head.SetHeadIcon(side.icon, side.frame, side.level);
        heroGrid.maxPerLine = Math.Max(side.heros.Count, 1);
        heroGrid.Fill(RoleHeadObj, side.heros, static (cell, hero) =>
            cell.GetBelow<RoleHeadBase>(inactive: true)!.SetRelivedHead(hero.hid, hero.level, 0, hero.step, needTips: false, needDrag: false));
    }
}

// Arena fights that players have shared.
partial class ChatUI
{
    [FromLayout] SceneObject RecordGo = null!;
    [FromLayout] SharedFightSide leftPlayer = null!, rightPlayer = null!;

    public void PVPShareResponse(PBPVPShareResponse reply)
    {
        if (reply is not { self: { } self, target: { } target }) return;
        RecordGo.Active = true;
        Client.SharedFight = reply;
        Client.mSelVideoID = reply.id;
        Client.mDefendFightTeam[reply.id] = self.heros;
        Client.mAttackFightTeam[reply.id] = target.heros;
        leftPlayer.Show(self);
        rightPlayer.Show(target);
    }

    void PlayRecord() => PVPUI.Watch(this, Client.mSelVideoID);
}
