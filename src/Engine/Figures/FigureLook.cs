namespace Veloria.Engine.Figures;

public enum RigKind { Upright, Beast }
public enum Build { Slim, Normal, Stout, Broad }
public enum HeadSize { Small, Normal, Big }
public enum Hair
{
    Bald, Short, Bob, Bowl, Long, Mane, Spiky, Swept, Ponytail, TwinTails, Bun, TwoBuns, Topknot, Curls, Braid, TwinBraids,
    Mohawk,
}

public enum Body
{
    Dress, Gown, Tunic, Robe, Armour, Coat, Overall, Wrap, Poncho, Vest, Rags,
    Wolf, Boar, Bird, Slime, Spider, Dragon, Turtle, Mushroom, Golem, Crab, Frog, Snail, Bat, Cat, Fish, Plant, Ghost, Beetle,
    Mouse, Ram, Bell, Machine,
}

public enum Headdress
{
    None, WizardHat, StrawHat, TopHat, Tricorne, Cap, Hood, Helmet, HornedHelmet, Crown, Horns, Antlers, EarsCat, EarsFox, EarsRabbit,
    Flower, Bow, Bandana, Goggles, Halo, Feather, Lamp,
}

public enum Held
{
    None, Sword, Greatsword, Dagger, Axe, Hammer, Spear, Trident, Scythe, Staff, Wand, Bow, Crossbow, ShieldRound, ShieldKite, Book, Orb,
    Lute, Lantern, Fan, Flask, Umbrella, Anchor, Ladle,
}

[Flags]
public enum Extra
{
    None = 0, Cape = 1, Scarf = 2, Beard = 4, Backpack = 8, Quiver = 16, Banner = 32, Ring = 64, Shell = 128, WingsFeather = 256,
    WingsBat = 512, WingsInsect = 1024, TailCat = 2048, TailFox = 4096, TailDragon = 8192,
}

public enum Mood { Calm, Happy, Stern, Sly, Sleepy, Fierce, Shy, Startled }

/// <summary>How a figure looks: one row of looks.tsv.</summary>
public sealed record FigureLook
{
    public required string Model { get; init; }
    public RigKind Rig { get; init; }

    /// <summary>1 stands for 200 units.</summary>
    public float Height { get; init; } = 1;

    public Build Build { get; init; } = Build.Normal;
    public HeadSize Head { get; init; } = HeadSize.Normal;
    public Color Skin { get; init; } = new(1, 0.85f, 0.72f);
    public Hair Hair { get; init; } = Hair.Short;
    public Color HairColour { get; init; } = new(0.43f, 0.29f, 0.18f);
    public Body Body { get; init; } = Body.Tunic;
    public Color Colour1 { get; init; } = new(0.6f, 0.6f, 0.65f);
    public Color Colour2 { get; init; } = new(0.95f, 0.93f, 0.85f);
    public Color Colour3 { get; init; } = new(0.37f, 0.25f, 0.19f);
    public Headdress Headdress { get; init; }
    public Held Right { get; init; }
    public Held Left { get; init; }
    public Extra Extra { get; init; }
    public Color Eyes { get; init; } = new(0.43f, 0.31f, 0.18f);
    public Mood Mood { get; init; }

    public bool Has(Extra extra) => (Extra & extra) != 0;
}
