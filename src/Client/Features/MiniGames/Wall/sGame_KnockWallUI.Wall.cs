using System.Numerics;

namespace Veloria.Client;

// The wall itself: how it is built, struck and brought down.
partial class sGame_KnockWallUI
{
    const int OneBlowText = 6134, OneBlow = -1;
    const float KnifeDelay = 0.25f, KnifeTime = 1, ShadeAlpha = 120 / 255f, HitDepth = -10, DropDepth = -30;

    [FromLayout] ShowModel hero = null!;
    [FromLayout] int heroRole;
    [FromLayout] string buildClip = "", strikeClip = "", fallClip = "";
    [FromLayout] UISprite HollisBGBlack = null!;
    [FromLayout] UIGrid WallGrid = null!;
    [FromLayout] SceneObject WallItem = null!, HitEffect = null!, HitParent = null!, RewardIcon = null!, KnifeLight = null!, FallDownAni = null!;
    [FromLayout] SceneObject standingWall = null!, rewardBox = null!, boxGlow = null!;
    [FromLayout] TweenScale KWTS = null!;
    [FromLayout] AudioSource BeginAS = null!, KnightAS = null!, PlayAS = null!, OverAS = null!, gainSound = null!;
    [FromLayout] float RewardDelTime = 0.5f, HollisAniTime = 1.5f, WallBuildAniTime = 0.1f;
    [FromLayout] int WallNum = 9;

    /// <summary>Degrees a second.</summary>
    [FromLayout] float boxGlowSpeed = 50;

    /// <summary>Where a drop flies when its cell will stand in the first, and in the second column.</summary>
    [FromLayout] Vector3 RewardToPosition, RewardToPosition2;

    readonly List<SceneObject> Walls = [], ObjRubbish = [];
    int Wall = -1, WallBuildAniNum;

    /// <summary>Takes away the wall, the box, the rewards and all effects, and what was still to come of them.</summary>
    void ClearScene()
    {
        foreach (var call in (ReadOnlySpan<string>)[nameof(WallsBuild2), nameof(WallsBuild3), nameof(WallsBuild4), nameof(WallsBuild5)])
            CancelScheduled(call);
        DeleteObjList();
        Destroy(Walls);
        ClearRewards();
        WallItem.Active = HitEffect.Active = RewardIcon.Active = FallDownAni.Active = KnifeLight.Active = false;
        HollisBGBlack.Owner.Active = rewardBox.Active = false;
    }

    static void Destroy(List<SceneObject> things)
    {
        foreach (var thing in things) thing.Destroy();
        things.Clear();
    }

    void WallsBuild()
    {
        hero.PlayAniByName(buildClip, bStand: true);
        HollisBGBlack.Owner.Active = true;
        HollisBGBlack.alpha = ShadeAlpha;
        Schedule(nameof(WallsBuild4), KnifeDelay);
        Schedule(nameof(WallsBuild2), HollisAniTime);
        WallGrid.Owner.Active = standingWall.Active = true;
        WallGrid.Fill(WallItem, Enumerable.Range(0, WallNum), (piece, _) => Walls.Add(piece), static index => "Wall_" + Digits(index));
        SetActive(Walls, false);
    }

    public void WallsBuild4()
    {
        // At the first opening the figure arrives after the home reply.
        if (hero.RoleAni?.IsPlaying(buildClip) == false) hero.PlayAniByName(buildClip, bStand: true);
        KnightAS.Play();
        KnifeLight.Active = true;
        Schedule(nameof(WallsBuild5), KnifeTime);
    }

    public void WallsBuild5()
    {
        foreach (var group in KnifeLight.AllBelow<SetActiveGroup>()) group.HideGameObject();
        KnifeLight.Active = false;
    }

    public void WallsBuild2()
    {
        // Unseen, the shade goes on holding off taps until the last piece stands.
        HollisBGBlack.alpha = 0;
        WallBuildAniNum = 0;
        BeginAS.Play();
        WallsBuild3();
    }

    public void WallsBuild3()
    {
        HollisBGBlack.Owner.Active = WallBuildAniNum < Walls.Count;
        if (WallBuildAniNum >= Walls.Count) return;
        Walls[WallBuildAniNum++].Active = true;
        Schedule(nameof(WallsBuild3), WallBuildAniTime);
    }

    void Strike(int piece)
    {
        if (HammerResidueNum < 1)
        {
            PopupConrol(ShowQuickBuy, true);
            // The next strike would press a button that sells some.
            AllowPurchases(false);
            Schedule(() => AllowPurchases(true), NoticedAfter);
            return;
        }
        DeleteObjList();
        Wall = piece;
        Server.RequestWallFight();
    }

    public void ReceiveWallFightResponse(PBWallFightResponse reply)
    {
        var damage = WallsScopeNewBlood == WallsScopeTotalBlood && reply.life == 0 ? OneBlow : WallsScopeNewBlood - reply.life;
        WallsScopeNewBlood = reply.life;
        var drop = reply.iid == 0 ? null : new ActiveTaskReward(reply.iid, reply.type, reply.num);
        SmashWall(damage, drop);
        if (drop != null) ShowReward(drop, RewardTSTime);
        CancelScheduled(nameof(DeleteObjList));
        Schedule(nameof(DeleteObjList), RewardDelTime);
        ReceiveWallHammerNumUpdateResponse(reply.count);
        if (WallsScopeNewBlood < 1) WallsFall();
        else
        {
            PlayAS.Play();
            hero.PlayAniByName(strikeClip, bStand: true);
        }
        UpdateWallBlood();
        Server.RequestSGUpdateInfo();
    }

    void SmashWall(int damage, ActiveTaskReward? drop)
    {
        if (Walls.ElementAtOrDefault(Wall) is not { Alive: true } piece) return;
        var effect = PlaceOver(piece, HitEffect, HitDepth);
        var label = effect.GetBelow<UILabel>()!;
        label.text = damage == OneBlow ? Dialogs.Text(OneBlowText) : "-" + Digits(damage);
        ObjRubbish.Add(effect);
        if (drop != null)
        {
            var icon = PlaceOver(piece, RewardIcon, DropDepth);
            icon.GetBelow<RewardCell>()!.Show(drop with { mNum = 0 }, tips: false, drag: false);
            var flight = icon.Get<TweenPosition>()!;
            (flight.from, flight.to) = (icon.Position, ObjReward.Count % 2 == 0 ? RewardToPosition : RewardToPosition2);
            flight.Replay();
            icon.Get<TweenScale>()!.Replay();
            ObjRubbish.Add(icon);
        }
        piece.Destroy();
    }

    SceneObject PlaceOver(SceneObject piece, SceneObject template, float depth)
    {
        var copy = template.Copy(HitParent);
        copy.WorldPosition = piece.WorldPosition;
        copy.Position = copy.Position with { Z = depth };
        copy.Active = true;
        return copy;
    }

    public void DeleteObjList()
    {
        CancelScheduled(nameof(DeleteObjList));
        Destroy(ObjRubbish);
    }

    void WallsFall()
    {
        WallGrid.Owner.Active = standingWall.Active = false;
        rewardBox.Active = FallDownAni.Active = true;
        OverAS.Play();
        hero.PlayAniByName(fallClip, bStand: true);
        KWTS.Replay();
    }

    void TurnBoxGlow()
    {
        if (rewardBox.Active) boxGlow.Rotation = new(0, 0, (boxGlow.Rotation.Z + boxGlowSpeed * Time.Step) % 360);
    }
}
