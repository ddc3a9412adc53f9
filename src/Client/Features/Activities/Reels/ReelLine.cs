namespace Veloria.Client;

/// <summary>A reel of the <see cref="SlotMachine"/>. Every step of a roll lowers the digit in its window by one.</summary>
public sealed class ReelLine : Component
{
    const int Window = 3, RestingStep = 55;

    /// <summary>From top to bottom, as the last roll left them.</summary>
    public List<Tile> items = [];

    Routine? rolling;

    /// <summary>Where the last roll stopped, also when it was cut short. A number shown at once doesn't change it.</summary>
    public int RolledTo => items[Window].GetTileType();

    public void Roll(Routine steps)
    {
        rolling?.Stop();
        rolling = steps;
    }

    public void ShowAtOnce(int digit)
    {
        rolling?.Stop();
        foreach (var tile in items)
        {
            // The digit before stands above the window, all others below it.
            var below = (tile.GetTileType() - digit + 1 + PlayData.totalSymbol) % PlayData.totalSymbol - 1;
            tile.Place(-RestingStep * below);
        }
    }

    /// <param name="isLinear">False for the last step, with which the reel settles.</param>
    public void RollCells(bool isLinear)
    {
        var wrapped = items[^1];
        items.RemoveAt(items.Count - 1);
        items.Insert(0, wrapped);
        wrapped.MoveTo(0);
        for (var place = 0; place < items.Count; place++) items[place].TweenMoveTo(place, isLinear);
    }
}

/// <summary>One digit of a reel.</summary>
public sealed class Tile : Component
{
    const float StepTime = 0.1f, RollingTop = 200, SettledTop = 180, RollingStep = 60;

    public int digit;

    public int GetTileType() => digit;

    public void Place(float y)
    {
        CancelScheduled();
        Get<TweenPosition>()?.Enabled = false;
        Owner.Position = new(0, y, 0);
    }

    public void MoveTo(int seq) => Place(270 - 90 * seq);

    public void TweenMoveTo(int seq, bool isLinear)
    {
        Glide(RollingTop - RollingStep * seq);
        if (!isLinear) Schedule(() => Glide(SettledTop - RollingStep * seq), StepTime);
    }

    void Glide(float y) => TweenPosition.Begin(Owner, StepTime, new(0, y, 0));
}
