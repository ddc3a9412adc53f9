namespace Veloria.Client;

// A quick fight isn't shown: a short scuffle stands for it, then both teams with what they have left.
partial class PetDungeonMapUI
{
    const float ScuffleSeconds = 2;

    [FromLayout] SceneObject quickFightAniPanel = null!, quickFightAni = null!, RecordGo = null!, noRewardHint = null!;
    [FromLayout] TweenScale quickFightAniBgScale = null!;
    public PetFightSide leftPlayer = null!;
    [FromLayout] PetFightSide rightPlayer = null!;
    [FromLayout] UIGrid itemReawrdGrid = null!;

    PBSpiritEndFightResponse endFightResponse = new();
    List<QuickActor> myTeamQuickActor = [];

    static readonly PressTable<PetDungeonMapUI> resultReleases = new PressTable<PetDungeonMapUI>()
        .On("CloseRecord", static ui =>
        {
            ui.RecordGo.Active = false;
            ui.OfferSecondTry();
        });

    public void SpiritEndFightResponse(PBSpiritEndFightResponse response)
    {
        endFightResponse = response;
        myTeamQuickActor = [.. Client.myTeamQuickActor];
        quickFightAniPanel.Active = true;
        quickFightAni.Active = false;
        quickFightAniBgScale.Replay();
    }

    public void QuickFightAniBgScaleEnd()
    {
        quickFightAni.Active = true;
        Schedule(ShowFightResult, ScuffleSeconds);
    }

    void ShowFightResult()
    {
        quickFightAniPanel.Active = enemyInfoPanel.Active = false;
        SetHomeInfo();
        ScrollToPresentEnemy();
        if (Enemy is not { } enemy) return;
        var player = Client.PlayerInfo;
        var won = !Client.FightTarget.PetFightFailed;
        RecordGo.Active = true;
        leftPlayer.Show(player.nick_name, Dialogs.Text(won ? Texts.Won : Texts.Lost), won);
        leftPlayer.head.SetHeadIcon(player.icon, player.frame, player.level);
        leftPlayer.heroGrid.Fill(enemyRoleObj, myTeamQuickActor, static (cell, unit) =>
        {
            if (Client.HeroData.GetValueOrDefault(unit.RoleData.mID) is { } hero) cell.GetBelow<RoleHeadBase>()!.SetHead(hero);
            cell.Get<WoundedHero>()!.ShowLife(unit.NowHP, unit.MaxHP);
        }, static unit => $"myRole{unit.RoleData.mID}", pooled: true);
        rightPlayer.Show(enemy.nickName, Dialogs.Text(won ? Texts.Lost : Texts.Won), !won);
        rightPlayer.head.SetHeadIcon(enemy.head, enemy.frame, enemy.level);
        ShowEnemyHeroes(rightPlayer.heroGrid, enemy, withQuality: true);
        ShowRewards(itemReawrdGrid, endFightResponse.guanqia.Select(static reward => (reward.key, reward.value)));
        noRewardHint.Active = !won;
        if (won) gainSound.Play();
    }
}

/// <summary>One of the two players on the result panel of a quick fight.</summary>
public sealed class PetFightSide : Component
{
    static readonly Color wonColor = new(1, 1, 0);

    public PlayerHead head = null!;
    [FromLayout] UILabel playerLabel = null!;
    public UILabel resultLabel = null!;
    [FromLayout] UISprite flag = null!;
    public UIGrid heroGrid = null!;

    public void Show(string name, string result, bool won)
    {
        playerLabel.text = PlayerText.Escape(name);
        resultLabel.text = result;
        (resultLabel.color, flag.spriteName) = won ? (wonColor, "FlagMyth") : (Color.White, "FlagA");
    }
}
