namespace Veloria.Client;

/// <summary>
/// A strip of rewards that rises into sight, rests, fades and is gone, all by itself, or with the next press: that one is
/// meant for what the strip covers. <see cref="RewardStrips"/> lets them fly.
/// </summary>
public sealed class ShowRewardMoveUI : Component
{
    const int Title = 5087;

    /// <summary>Speeds are told in hundreds of units a second.</summary>
    const float Hundred = 100;

    /// <summary>Where the strip rests.</summary>
    const float Rest = 0;

    const float Margin = 48;

    [FromLayout] UILabel l_title = null!;
    [FromLayout] UIGrid g_rewardList = null!;

    /// <summary>The template of a reward: its cell and a label "name".</summary>
    [FromLayout] RewardCell itembase = null!;

    /// <summary>The fades of the strip and of its ground.</summary>
    [FromLayout] TweenAlpha tweenAlpha = null!, bgAlpha = null!;

    /// <summary>What the strip stands on. It keeps presses off what it hides.</summary>
    public UISprite plate = null!;

    /// <summary>The height at which it is gone, its speed, and the seconds that it rests.</summary>
    [FromLayout] float MoveDistance = 100, PerDistance = 20, TimeDistance = 1.1f;

    /// <summary>To be filled before the strip's first frame.</summary>
    public List<ActiveTaskReward> rewardList = [];

    float currentTime;
    [Fresh] public bool stop;

    protected override void FirstFrame()
    {
        l_title.text = Dialogs.Text(Title);
        var named = !GameClient.Instance.Platform.IsNeva;
        var rewards = rewardList.FindAll(reward => reward.mId != -1);
        g_rewardList.maxPerLine = Math.Max(rewards.Count, 1);
        g_rewardList.Fill(itembase.Owner, rewards, (cell, reward) =>
        {
            cell.Get<RewardCell>()!.Show(reward, tips: false, drag: false);
            if (named) cell.SetText("name", RewardCell.NameOf(reward));
        });
        var size = MathF.Min(1, Global.UIscreenWidth / MathF.Max(g_rewardList.width, 1));
        g_rewardList.Owner.Scale = new(size, size, 1);
        plate.Owner.Scale = plate.Owner.Scale with { X = MathF.Max(plate.Owner.Scale.X, g_rewardList.width * size + Margin) };
        foreach (var fade in (ReadOnlySpan<TweenAlpha>)[tweenAlpha, bgAlpha])
        {
            fade.Reset();
            fade.PlayForward();
        }
    }

    protected override void Frame()
    {
        var height = Owner.WorldPosition.Y;
        if (currentTime < TimeDistance && World.Service<PointerEvents>().WentDown) Leave();
        if (height >= Rest && currentTime < TimeDistance)
        {
            stop = true;
            currentTime += Time.Delta;
            if (currentTime < TimeDistance) return;
            Leave();
        }
        else if (height >= MoveDistance)
        {
            Owner.Destroy();
            return;
        }
        var next = height + PerDistance * Hundred * Time.Delta;
        // After a long frame the strip still stops at its resting place.
        if (height < Rest && next > Rest) next = Rest;
        Owner.WorldPosition = Owner.WorldPosition with { Y = next };
    }

    void Leave()
    {
        stop = false;
        currentTime = TimeDistance;
        tweenAlpha.PlayReverse();
        bgAlpha.PlayReverse();
    }
}
