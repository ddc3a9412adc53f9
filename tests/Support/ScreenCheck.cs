using System.Numerics;
using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests;

/// <summary>
/// Finds what looks broken on the screen: text beyond its plate, its list or the screen, texts that overlap, placeholders left
/// in a text, missing sprites. The place of a text counts only if it can be read and has come to rest.
/// </summary>
sealed partial class ScreenCheck
{
    /// <summary>Window units by which a text may reach over an edge or into another text.</summary>
    const float EdgeTolerance = 3, OverlapTolerance = 2;

    /// <summary>From this opacity on a text is meant to be read, and a plate to hide what is behind it.</summary>
    const float Solid = 0.45f;

    readonly Dictionary<Visual, ScreenItem> earlier = ScreenItem.All().ToDictionary(static item => item.Visual);
    List<ScreenItem> items = [];

    /// <summary>To be asked a moment after this check was made: what has moved or faded since then is in passing.</summary>
    public List<string> Problems()
    {
        items = ScreenItem.All();
        var texts = items.FindAll(static item => item.Text != null);
        var resting = texts.FindAll(text => IsAtRest(text) && !IsHidden(text));
        return [.. MissingSprites(), .. Placeholders(texts), .. resting.Select(Overflow).OfType<string>(), .. Overlaps(resting)];
    }

    /// <summary>Its path from its window on.</summary>
    public static string NameOf(SceneObject thing) => thing.Path[(thing.Path.IndexOf('/') + 1)..];

    static IEnumerable<string> MissingSprites() =>
        from sprite in UIManager.UIManagerObj.AllBelow<UISprite>()
        where sprite is { Running: true, alpha: > 0, spriteName: not "", sprite: null }
        select $"{NameOf(sprite.Owner)} shows nothing: {(sprite.atlas == null ? "without an atlas it" : $"'{sprite.atlas}'")} "
            + $"has no picture '{sprite.spriteName}'";

    // What the player types may be anything.
    static IEnumerable<string> Placeholders(List<ScreenItem> texts) =>
        from text in texts
        let found = Placeholder().Match(text.Text!)
        where found.Success && text.Owner.GetAbove<UIInput>() == null
        select $"{text} still holds '{found.Value}'";

    bool IsAtRest(ScreenItem text) =>
        text.Opacity >= Solid && earlier.GetValueOrDefault(text.Visual) is { } before && before.Opacity == text.Opacity
        && Vector2.Distance(before.Bounds.Min, text.Bounds.Min) < 0.05f && text.Owner.GetAbove<TextAnimationManager>() == null;

    bool IsHidden(ScreenItem text) => IsCovered(text.Shown.Centre, items.IndexOf(text), items.Count);

    /// <summary>Whether something that is drawn between these two places of the order hides a point.</summary>
    bool IsCovered(Vector2 point, int after, int before) =>
        items[(after + 1)..before].Exists(item => item is { Text: null, Opacity: >= Solid } && item.Shown.Holds(point) && IsCover(item));

    // Icons, frames and glows have holes; plates, backdrops and the dimming behind a window have none.
    static bool IsCover(ScreenItem picture) => IsPlate(picture) || picture.Visual is UITexture || picture.Bounds.Size.X >= ScreenArea.Size.X / 2;

    static bool IsPlate(ScreenItem picture) => picture is { Visual: UISlicedSprite sliced, Opacity: >= Solid } && !sliced.spriteName.Contains("frame");

    static Area ScreenArea
    {
        get
        {
            var camera = UIManager.Instance.UICamera!;
            var half = new Vector2(World.Current.Service<WindowSpace>().Aspect, 1) * camera.OrthoSize;
            return new(camera.Owner.WorldPosition.AsVector2() - half, camera.Owner.WorldPosition.AsVector2() + half);
        }
    }

    string? Overflow(ScreenItem text)
    {
        // Whatever is wholly outside is parked there.
        if (text.Shown.Intersect(ScreenArea).IsEmpty) return null;
        return Beyond(text.Bounds.Beyond(ScreenArea), ScrollsAlong(text), "the screen")
            ?? Beyond(text.Bounds.Beyond(text.Clip), ScrollsAlong(text), "the edge of its list")
            ?? BeyondPlate();

        string? BeyondPlate()
        {
            var plates = PlatesOf(text);
            if (plates.Count == 0) return null;
            var plate = plates.MinBy(plate => text.Bounds.Beyond(plate.Bounds).X)!;
            // A single line may be taller than a thin bar.
            return Beyond(text.Bounds.Beyond(plate.Bounds), (false, !text.Text!.Contains('\n')), $"its plate '{plate.Owner.Name}'");
        }

        string? Beyond(Vector2 excess, (bool X, bool Y) free, string what) =>
            Math.Max(free.X ? 0 : excess.X, free.Y ? 0 : excess.Y) is > EdgeTolerance and var units ? $"{text} reaches {units:F0} beyond {what}" : null;
    }

    /// <summary>In which directions the player can bring the rest of it into view.</summary>
    static (bool X, bool Y) ScrollsAlong(ScreenItem text)
    {
        (bool X, bool Y) free = default;
        for (var above = text.Owner; above != null; above = above.Parent)
        {
            if (above.Get<UIDraggablePanel>() is { } list) free = (free.X || list.horizontal, free.Y || list.vertical);
            // Pagers, tickers and text fields move their content in ways of their own; maps are larger than the screen.
            else if (above.Get<UIPanel>() is { Clips: true } || above.Get<MobUIDrag>() != null || above.Get<MapMove>() != null
                || above.Get<DragObject>() != null || above.Get<UIInput>() != null) return (true, true);
        }
        return free;
    }

    /// <summary>The plates of the smallest group around a text that has some under the text's beginning, middle or end, as it is aligned.</summary>
    List<ScreenItem> PlatesOf(ScreenItem text)
    {
        var inside = text.Bounds.Shrunk(Math.Abs(text.Owner.WorldScale.Y) / 2);
        var anchor = Vector2.Clamp(text.Owner.WorldPosition.AsVector2(), inside.Min, inside.Max);
        var below = items[..items.IndexOf(text)].FindAll(item => IsPlate(item) && item.Bounds.Holds(anchor));
        for (var group = text.Owner.Parent; group != null; group = group.Parent)
        {
            var own = below.FindAll(plate => plate.Owner.Parent == group);
            // A row moves with its text; a plate outside of the list doesn't.
            if (own.Count == 0 && group.Get<UIPanel>() is not { Clips: true }) continue;
            // A bar's filling lies on its ground, and a hollow on a panel: only plates of about the top one's height are one with it.
            return own.FindAll(plate => plate.Bounds.Size.Y <= own[^1].Bounds.Size.Y * 2);
        }
        return [];
    }

    IEnumerable<string> Overlaps(List<ScreenItem> texts)
    {
        for (var i = 0; i < texts.Count; i++)
            for (var j = i + 1; j < texts.Count; j++)
                if (Overlap(texts[i], texts[j])) yield return $"{texts[i]} and {texts[j]} overlap";
    }

    bool Overlap(ScreenItem back, ScreenItem front)
    {
        var shared = back.Shown.Intersect(front.Shown).Intersect(ScreenArea);
        if (shared.IsEmpty) return false;
        // The same words twice, a little apart, are a shadow or a glow.
        if (back.Text == front.Text && back.Owner.Parent == front.Owner.Parent
            && Vector2.Distance(back.Bounds.Centre, front.Bounds.Centre) <= 2 * EdgeTolerance) return false;
        var (from, to) = (items.IndexOf(back), items.IndexOf(front));
        return back.Pieces.Exists(letter => front.Pieces.Exists(other =>
            letter.Intersect(other).Intersect(shared) is { Size: { X: > OverlapTolerance, Y: > OverlapTolerance } } both
            && !IsCovered(both.Centre, from, to)));
    }

    [GeneratedRegex(@"_[A-Za-z]\w*|\{\d+\}|\bNaN\b|\bSystem\.\w+")]
    private static partial Regex Placeholder();
}
