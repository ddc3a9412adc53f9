using System.Globalization;
using System.Numerics;

namespace Veloria.Client;

/// <summary>The numbers and words that rise from a unit when its life changes.</summary>
public static class DamageNumbers
{
    const int Normal = 0, Critical = 1, Blocked = 2;
    const float CriticalNearer = 100;

    /// <summary>The asset that shows a hit; null for a kind of hit that has none.</summary>
    public static string? TemplateOf(long dam, int atkType, bool bMine, bool bMiss) =>
        dam < 0 ? "Fight/AddFont"
        : bMiss ? "Fight/MissFont"
        : dam == 0 ? "Fight/NoDamFont"
        : atkType switch
        {
            Blocked => "Fight/BlockFont",
            Critical => bMine ? "Fight/MyBaoFont" : "Fight/BaoFont",
            Normal => bMine ? "Fight/MyNorFont" : "Fight/NorFont",
            _ => null,
        };

    /// <summary>Shows as many numbers as a busy fight has at once where nobody sees them, so that the fight finds them made.</summary>
    public static void WarmUp(SceneObject holder)
    {
        const int Hits = 12, Others = 2, Widest = 888_888;
        Many(Hits, Widest, Normal, mine: false);
        Many(Hits, Widest, Normal, mine: true);
        Many(Others, Widest, Critical, mine: false);
        Many(Others, Widest, Critical, mine: true);
        Many(Others, Widest, Blocked, mine: false);
        Many(Others * 2, -Widest, Normal, mine: true);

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
        number.Position = dam > 0 && !bMiss && atkType == Critical ? point + new Vector3(CriticalNearer, 0, 0) : point;
        number.Active = true;
        number.Get<DamageNumber>()?.Begin(dam == 0 ? "" : Math.Abs(dam).ToString(CultureInfo.InvariantCulture));
    }
}

/// <summary>One number: it pops up, hops aside and shrinks so that the next one can be read too, and is put away after a second.</summary>
public sealed class DamageNumber : Component
{
    const float Life = 1, PopSeconds = 0.14f, HopSeconds = 0.25f, EndScale = 0.55f;

    public SceneObject Pop = null!;
    public UILabel Amount = null!;

    /// <summary>Its size when it appears, and how far it hops to either side and up.</summary>
    public float startScale = 1.6f;
    public Vector2 hop = new(60, 60);

    string? prefix;
    Vector3 way;
    float age;

    /// <summary>Numbers that follow each other take these sideways parts of their hop in turn.</summary>
    sealed class Sides
    {
        static readonly float[] parts = [0, -1, 1, -0.5f, 0.5f];
        int last;
        public float Next() => parts[last = (last + 1) % parts.Length];
    }

    public void Begin(string amount)
    {
        prefix ??= Amount.text;
        Amount.text = prefix + amount;
        if (amount.Length > 0)
        {
            if (Get<FontMove>() is { } rising) rising.Restart();
            else Owner.Add<FontMove>();
        }
        var side = World.Service<Sides>().Next();
        (age, way) = (0, new(hop.X * side, hop.Y * (1.5f - Math.Abs(side) * 0.8f), 0));
        Place();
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
        Pop.Position = way * (1 - toGo * toGo * toGo);
        Pop.Scale = new(age < PopSeconds ? float.Lerp(startScale, 1, age / PopSeconds) : float.Lerp(1, EndScale, (age - PopSeconds) / Life));
        // The outline is several copies of the text, and would stay as a dark blot while the letters fade.
        Amount.effectColor = Amount.effectColor.With(Amount.alpha * Amount.alpha);
        Amount.color1 = Amount.color1.With(Amount.alpha);
    }
}
