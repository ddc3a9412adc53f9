using System.Globalization;
using System.Numerics;

namespace Veloria.Client;

/// <summary>The numbers and words that rise from a unit when its life changes.</summary>
public static class DamageNumbers
{
    const float CriticalNearer = 100, NumberDepth = 6000, NumberInset = 50;

    /// <summary>Numbers hop up from a little below the top of a unit's body, behind its back.</summary>
    public static Vector3 PointOn(Vector3 feet, float height, int facing) =>
        new(NumberDepth, feet.Y + height - NumberInset, feet.Z - facing * NumberInset);

    /// <summary>The asset that shows a hit; null for a kind of hit that has none.</summary>
    public static string? TemplateOf(long dam, int atkType, bool bMine, bool bMiss) =>
        dam < 0 ? "Fight/AddFont"
        : bMiss ? "Fight/MissFont"
        : dam == 0 ? "Fight/NoDamFont"
        : atkType switch
        {
            HitKind.Blocked => "Fight/BlockFont",
            HitKind.Critical => bMine ? "Fight/MyBaoFont" : "Fight/BaoFont",
            HitKind.Plain => bMine ? "Fight/MyNorFont" : "Fight/NorFont",
            _ => null,
        };

    /// <summary>
    /// Creates the number objects that a busy fight needs at once, out of sight, so that the fight itself has none to create.
    /// </summary>
    public static void WarmUp(SceneObject holder)
    {
        const int Hits = 18, Others = 2, Widest = 888_888;
        Many(Hits, Widest, HitKind.Plain, mine: false);
        Many(Hits, Widest, HitKind.Plain, mine: true);
        Many(Others, Widest, HitKind.Critical, mine: false);
        Many(Others, Widest, HitKind.Critical, mine: true);
        Many(Others, Widest, HitKind.Blocked, mine: false);
        Many(Others * 2, -Widest, HitKind.Plain, mine: true);

        void Many(int count, long dam, int kind, bool mine)
        {
            for (var i = 0; i < count; i++) Show(holder, DownloadManager.CreateVec, dam, kind, mine, bMiss: false);
        }
    }

    /// <param name="holder">The scene's root of numbers.</param>
    /// <param name="point">Where the number starts.</param>
    /// <param name="dam">Below 0 a heal.</param>
    /// <param name="atkType">0 plain, 1 critical, 2 blocked.</param>
    /// <param name="bMine">The unit belongs to the player's side.</param>
    /// <param name="bMiss">The unit evaded.</param>
    public static void Show(SceneObject holder, Vector3 point, long dam, int atkType, bool bMine, bool bMiss)
    {
        if (TemplateOf(dam, atkType, bMine, bMiss) is not { } path || AssetStore.Find<SceneObject>(path) is not { } template) return;
        var number = GameObjPool.Take(template);
        number.SetParent(holder, keepWorld: false);
        number.Position = dam > 0 && !bMiss && atkType == HitKind.Critical ? point + new Vector3(CriticalNearer, 0, 0) : point;
        number.Active = true;
        number.Get<DamageNumber>()?.Begin(dam == 0 ? "" : Math.Abs(dam).ToString(CultureInfo.InvariantCulture));
    }
}

/// <summary>One number: it pops up, hops to a place where it covers no other, shrinks, and is put away after a second.</summary>
public sealed class DamageNumber : Component
{
    const float Life = 1, PopSeconds = 0.14f, HopSeconds = 0.25f, EndScale = 0.55f;

    /// <summary>A number appears most of the way towards its place, and moves only this last part of it visibly.</summary>
    const float HopShare = 0.3f;

    /// <summary>
    /// From FadedAge on a number is so faint that others may cover it. Until then it rises faster than a new one, by Lead units for each
    /// second of age.
    /// </summary>
    const float FadedAge = 0.7f, Lead = 120;

    /// <summary>How far up the screen a number may start, as a part of the way from its middle to the edge.</summary>
    const float Highest = 0.85f;

    /// <summary>
    /// The area that a number keeps free, as a multiple of its text's size: wider, for a gap beside it, and without the line's empty space
    /// above and below.
    /// </summary>
    static readonly Vector2 Room = new(1.2f, 0.9f);

    /// <summary>Places to try, nearest first, in widths and heights of the number.</summary>
    static readonly Vector2[] Places =
    [
        .. from column in Enumerable.Range(-4, 9)
           from row in Enumerable.Range(-4, 13)
           orderby column * column * 3 + row * row * (row < 0 ? 2 : 1)
           select new Vector2(column, row) / 2,
    ];

    public SceneObject Pop = null!;
    public UILabel Amount = null!;

    /// <summary>Its size when it appears, and how far it hops up.</summary>
    [FromLayout] float startScale = 1.6f, hop = 60;

    string? prefix;
    Vector2 way, size;
    float age;

    /// <summary>The middle of the place that it hops to, as the fight camera sees it.</summary>
    Vector2 Middle => new Vector2(Owner.Position.Z, Owner.Position.Y) + way;

    public void Begin(string amount)
    {
        prefix ??= Amount.text;
        Amount.text = prefix + amount;
        if (amount.Length > 0)
        {
            if (Get<FontMove>() is { } rising) rising.Restart();
            else Owner.Add<FontMove>();
        }
        age = 0;
        size = Amount.relativeSize * new Vector2(Amount.Owner.Scale.X, Amount.Owner.Scale.Y) * Room;
        ChoosePlace();
        Place();
    }

    /// <summary>The nearest place on the screen that no other number has; in a crowd without one, the least covered.</summary>
    void ChoosePlace()
    {
        var (best, least) = (Vector2.Zero, float.MaxValue);
        var camera = StartScene.MainCamera;
        var highest = camera.Owner.WorldPosition.Y + Highest * camera.OrthoSize;
        foreach (var place in Places)
        {
            way = place * size + new Vector2(0, hop);
            if (Middle.Y > highest) continue;
            var covered = CoveredArea();
            if (covered < least) (best, least) = (way, covered);
            if (least == 0) break;
        }
        way = best;
    }

    float CoveredArea()
    {
        var area = 0f;
        var numbers = Owner.Parent!.Children;
        for (var i = 0; i < numbers.Count; i++)
        {
            if (numbers[i] == Owner || numbers[i].Get<DamageNumber>() is not { age: < FadedAge } other) continue;
            // An older number rises faster, so it also needs the room above it.
            var ahead = new Vector2(0, other.age * Lead);
            var overlap = (size + other.size + ahead) / 2 - Vector2.Abs(other.Middle + ahead / 2 - Middle);
            if (overlap is { X: > 1, Y: > 1 }) area += overlap.X * overlap.Y * (Life - other.age);
        }
        return area;
    }

    protected override void Frame()
    {
        age += Time.Delta;
        if (age >= Life) EffectCopies.Remove(Owner);
        else Place();
    }

    void Place()
    {
        var toGo = 1 - Math.Min(age / HopSeconds, 1);
        Pop.Position = new(way * (1 - HopShare * toGo * toGo * toGo), 0);
        Pop.Scale = new(age < PopSeconds ? float.Lerp(startScale, 1, age / PopSeconds) : float.Lerp(1, EndScale, (age - PopSeconds) / Life));
        // The outline is several copies of the text, and would stay as a dark blot while the letters fade.
        Amount.effectColor = Amount.effectColor.With(Amount.alpha * Amount.alpha);
        Amount.color1 = Amount.color1.With(Amount.alpha);
    }
}
