namespace Veloria.Client;

/// <summary>
/// The strips of rewards that a window lets fly. Each stands before the last, so that several at once can be told apart;
/// after eight the places begin anew.
/// </summary>
/// <param name="depth">Where the first one stands.</param>
public sealed class RewardStrips(float depth = -1000)
{
    const int Places = 8;
    const float Start = -200, Step = 100;

    readonly List<SceneObject> flying = [];
    int next;

    public void Show(SceneObject window, params IEnumerable<ActiveTaskReward> rewards)
    {
        if (AssetStore.Find<SceneObject>("Prefabs/ShowRewardMoveUI") is not { } template) return;
        var strip = template.Copy(window);
        strip.Get<ShowRewardMoveUI>()!.rewardList = [.. rewards];
        strip.WorldPosition = new(0, Start, depth - next * Step);
        next = (next + 1) % Places;
        flying.RemoveAll(static strip => !strip.Alive);
        flying.Add(strip);
    }

    /// <summary>Takes away what still flies, and begins with the first place again: when the window closes.</summary>
    public void Clear()
    {
        foreach (var strip in flying) strip.Destroy();
        flying.Clear();
        next = 0;
    }
}
