using System.Numerics;

namespace Veloria.Client;

// Back from a fight, the passed floor, and the ride to the next.
partial class TowerUI
{
    const int FloorPassed = 1428;

    static readonly Vector3 backgroundStart = new(0, 0, 50), backgroundEnd = new(0, -640, 50);

    /// <summary>Seconds from the return until the beaten monsters fade, and until they are gone.</summary>
    [FromLayout] float enemyDieTime = 1, enemyFateOutTime = 2;

    [FromLayout] SceneObject passFloorPanel = null!, passRewardObj = null!;
    [FromLayout] UIGrid passFloorRewardGrid = null!;
    [FromLayout] UILabel passFloorLabel = null!;
    [FromLayout] TweenPosition[] btnGroupAni = [];
    [FromLayout] TweenPosition bgMovePosition = null!;
    public PlayCutInRota[] wheelsRotaAni = [];
    public ChangeUIUV[] wallAni = [];
    [FromLayout] AudioSource passSound = null!, rewardSound = null!;

    void CheckFightReturn()
    {
        var fight = FightRender.Instance;
        var result = fight.TowerResponse;
        fight.TowerResponse = null;
        awaitsFloor = true;
        if (result == null || towerInfo == null) RequestFloor();
        else if (result.rewardEx.Count > 0)
        {
            passFloorLabel.text = Dialogs.Text(FloorPassed, ("$", currentFloor == maxFloor ? maxFloor : result.floor - 1));
            KillEnemies(then: () => FightReward(result));
        }
        else if (fight.Win) KillEnemies(then: RequestFloor);
        else
        {
            // The same enemies wait for another try; those that had not yet appeared do so now.
            awaitsFloor = false;
            addModel = true;
        }
    }

    void KillEnemies(Action then)
    {
        ClearSelection();
        foreach (var model in modelList) model.PlayAniByName("die00");
        Schedule(FateOutModel, enemyDieTime);
        Schedule(then, enemyFateOutTime);
    }

    void FightReward(PBTowerFightEndResponse result)
    {
        passFloorPanel.Active = true;
        passFloorRewardGrid.maxPerLine = result.rewardEx.Count;
        passFloorRewardGrid.Fill(passRewardObj, result.rewardEx,
            static (cell, item) => cell.Get<RewardCell>()!.ShowNamed(RewardCell.Of(item.bid, item.num)));
        rewardSound.Play();
        // The home response has told the new best floor already, so the floor response won't ask.
        RequestShopState();
    }

    void ClosePassPanel()
    {
        passFloorPanel.Active = false;
        ClearModelGrid();
        MoveOn();
    }

    void MoveOn()
    {
        if (currentFloor < maxFloor) Climb();
        else RequestFloor();
    }

    void SlideButtonsIn()
    {
        btnGroupAni[0].onFinished = null;
        foreach (var tween in btnGroupAni) tween.PlayForward();
        ShowInterface(true);
    }

    /// <summary>Up a floor or, in a reset, down.</summary>
    void Climb()
    {
        awaitsFloor = true;
        btnGroupAni[0].onFinished = _ => MoveBg();
        foreach (var tween in btnGroupAni) tween.PlayReverse();
        ShowInterface(false);
    }

    void MoveBg()
    {
        (bgMovePosition.from, bgMovePosition.to) = isReset ? (backgroundEnd, backgroundStart) : (backgroundStart, backgroundEnd);
        bgMovePosition.onFinished = _ => BgMoveEnd();
        bgMovePosition.Replay();
        foreach (var wheel in wheelsRotaAni) wheel.Play(forward: !isReset);
        foreach (var wall in wallAni) wall.Play(forward: !isReset);
        passSound.Play();
    }

    void BgMoveEnd()
    {
        Dialogs.Ask(server => server.TowerFloorRequest(isReset ? 1 : 0));
        StopClimbing();
    }

    void StopClimbing()
    {
        CancelScheduled();
        btnGroupAni[0].onFinished = null;
        bgMovePosition.Enabled = false;
        bgMovePosition.Owner.Position = backgroundStart;
        foreach (var wheel in wheelsRotaAni) wheel.Stop();
        foreach (var wall in wallAni) wall.Stop();
    }
}
