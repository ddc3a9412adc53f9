using System.Numerics;

namespace Veloria.Client;

/// <summary>Both teams face each other while a real-time arena fight loads.</summary>
public sealed class PKLoadingUI : UIBase<PKLoadingUI>
{
    enum Step { Enter, Clash, Load, Linger, Leave }

    /// <summary>The fixed steps that each <see cref="Step"/> waits.</summary>
    [FromLayout] int[] m_StepTime = [30, 10, 60, 15, 15];

    [FromLayout] Animation m_VSAni = null!;
    [FromLayout] List<Animation> PlayAni = [];
    [FromLayout] AudioSource mStarAudio = null!;
    [FromLayout] UILabel m_MyName = null!, m_EnemyName = null!, m_MyPower = null!, m_EnemyPower = null!;
    [FromLayout] PlayerHead PlayerHead = null!, EnemyHead = null!;
    [FromLayout] RoleHeadBase[] m_MyTeam = [], m_EnemyTeam = [];

    Step m_Step;
    int m_Count;
    bool m_bLoadOK;

    public override void OpenWindow()
    {
        base.OpenWindow();
        MusicManager.Instance.PlayMusic(MusicType.Misic_PKLoading, false);
        m_Step = Step.Enter;
        m_Count = 0;
        m_bLoadOK = false;
        m_VSAni.Owner.Scale = Vector3.Zero;
        setPlayer();
        DownloadManager.Existing?.clearRes();
        PlaySides("_birth");
    }

    public override void CloseWindow()
    {
        base.CloseWindow();
        m_VSAni.Owner.Scale = Vector3.Zero;
    }

    /// <summary>The fight's assets are there.</summary>
    public void StartPK() => m_bLoadOK = true;

    public void setPlayer()
    {
        if (PVPUI.Existing is not { } arena || !arena.PlayersInfoDis.TryGetValue(arena.SelectPlayerID, out var rival)) return;
        var fight = Client.TcpMessage.mStartFightResponse;
        var self = Client.PlayerInfo;
        m_MyName.text = PlayerText.Escape(self.nick_name);
        m_EnemyName.text = PlayerText.Escape(rival.nick_name);
        PlayerHead.SetHeadIcon(self.icon, self.frame, self.level);
        EnemyHead.SetHeadIcon(rival.icon, rival.frame, rival.level);
        m_MyPower.text = Client.GetNumeral(fight?.myPower ?? 0);
        m_EnemyPower.text = Client.GetNumeral(fight?.targetPower ?? 0);
        ShowTeam(m_MyTeam, fight?.self_heroes ?? []);
        ShowTeam(m_EnemyTeam, fight?.target_heroes ?? []);
    }

    static void ShowTeam(RoleHeadBase[] cells, List<PBFightHeroInfo> team)
    {
        foreach (var (index, cell) in cells.Index())
        {
            cell.Owner.Active = index < team.Count;
            if (!cell.Owner.Active) continue;
            var hero = team[index];
            var quality = RoleTable.Instance.getRoleData(hero.hid)?.mQualityID ?? 0;
            cell.SetRelivedHead(hero.hid, hero.level, quality, hero.step, needTips: false, needDrag: false);
        }
    }

    protected override void FixedStep()
    {
        if (++m_Count <= m_StepTime[(int)m_Step]) return;
        m_Count = 0;
        switch (m_Step)
        {
            case Step.Enter:
                m_VSAni.Play("pvp_versus");
                mStarAudio.Play();
                PlaySides("_loop");
                break;
            case Step.Load when !m_bLoadOK: return;
            // The player may have been sent to the login meanwhile.
            case Step.Load when Client.mGameState == GameState.GameState_Fight: FightRender.Instance.startPK(); break;
            case Step.Linger: PlaySides("_finish"); break;
            case Step.Leave:
                CloseSelf();
                return;
        }
        m_Step++;
    }

    void PlaySides(string part)
    {
        foreach (var side in PlayAni) side.Play("pvp" + side.Owner.Name + part);
    }
}
