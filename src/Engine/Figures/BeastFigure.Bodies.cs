/*
 * Builds what surrounds a beast's head, which must be shaped first because many pieces are placed
 * by it. Trunk picks a method by look.Body, and that method draws into the shared mesh and adds
 * joints to the shared rig. The mesh works like a pen: Bone, Paint and Place keep their last value
 * for the shapes that follow, so the order of the lines matters. Ahead is +z, y counts up from the
 * ground, and side mirrors x. Measures multiplied by girth widen with the beast.
 */
using System.Numerics;

namespace Veloria.Engine.Figures;

// Below and around the head: one way of being built for each word.
partial class BeastFigure
{
    /// <summary>
    /// Bird, Slime, Mushroom and Fish draw their first shape without choosing a bone, so it hangs
    /// on the one that is set when this is called.
    /// </summary>
    void Trunk()
    {
        var skin = look.Skin;
        var belly = cloth;
        var at = rig.At(chest);
        switch (look.Body)
        {
            case Body.Wolf or Body.Cat: WolfOrCat(at, skin, belly); break;
            case Body.Mouse: Mouse(at, skin, belly); break;
            case Body.Ram: Ram(at, skin, belly); break;
            case Body.Boar: Boar(at, skin, belly); break;
            case Body.Bird: Bird(skin); break;
            case Body.Slime: Slime(skin, belly); break;
            case Body.Spider: Spider(skin); break;
            case Body.Dragon: Dragon(skin, belly); break;
            case Body.Turtle: Turtle(skin, belly); break;
            case Body.Mushroom: Mushroom(belly); break;
            case Body.Golem: Golem(skin, belly); break;
            case Body.Crab: Crab(skin); break;
            case Body.Frog: Frog(skin); break;
            case Body.Snail: Snail(skin, belly); break;
            case Body.Bat: Bat(skin); break;
            case Body.Fish: Fish(skin); break;
            case Body.Plant: Plant(skin, belly); break;
            case Body.Ghost: Ghost(skin, belly); break;
            case Body.Bell: Bell(skin, belly); break;
            case Body.Machine: Machine(skin, belly); break;
            // A word without a case of its own becomes a beetle and doesn't fail.
            default: Beetle(skin, belly); break;
        }
    }

    /// <summary>
    /// One build for both, with the cat narrower and other ears, nose and tail. The legs stand
    /// further out as girth grows, so that they stay under the wider barrel.
    /// </summary>
    void WolfOrCat(Vector3 at, Color skin, Color belly)
    {
        var cat = look.Body == Body.Cat;
        Barrel(at, cat ? 27 : 30, 42, skin, belly);
        foreach (var side in Sides)
        {
            // A shoe colour counts only if its red is above 0.3; otherwise the legs take the skin,
            // darkened to 0.7.
            Leg("F" + Letter(side), new(side * 17 * girth, 48, 14), 11, shoe.R > 0.3f ? shoe : Shade(skin, 0.7f));
            Leg("B" + Letter(side), new(side * 18 * girth, 48, -40), 12, shoe.R > 0.3f ? shoe : Shade(skin, 0.7f));
            // Antlers and horns take the place of the ears.
            if (look.Headdress is not (Headdress.Antlers or Headdress.Horns))
            {
                mesh.Bone = skull;
                Ear(side, cat ? 48 : 42, 50, cat ? 32 : 42, 19, skin);
            }
        }
        if (!cat) Snout(15, 12, 18, -30, belly, dark);
        else Snout(10, 7, 4, -27, belly, new(0.95f, 0.55f, 0.58f));
        // A tail chosen in the look replaces the one that belongs to the body. The radii end in 0,
        // which closes the tip.
        if (!look.Has(AnyTail)) TailBehind(cat ? [5, 5, 5, 4, 0] : [6, 10, 12, 9, 0], 42, 30, skin, cat ? skin : belly);
    }

    /// <summary>
    /// Feet and tail take the belly's colour and not the shoe's, and the barrel's underside is the
    /// skin lightened by a third.
    /// </summary>
    void Mouse(Vector3 at, Color skin, Color belly)
    {
        Barrel(at, 36, 34, skin, Color.Lerp(skin, Color.White, 0.35f));
        foreach (var side in Sides)
        {
            Leg("F" + Letter(side), new(side * 18 * girth, 26, 10), 8, belly);
            Leg("B" + Letter(side), new(side * 22 * girth, 26, -40), 10, belly, 6);
            mesh.Bone = skull;
            RoundEar(side, skin, 1.8f);
        }
        Snout(11, 9, 20, -26, Color.Lerp(skin, Color.White, 0.3f), belly);
        TailBehind([5, 4.4f, 3.6f, 2.8f, 2, 0], 74, 44, belly, belly);
    }

    void Ram(Vector3 at, Color skin, Color belly)
    {
        Barrel(at, 32, 40, skin, skin);
        mesh.Paint = palette.Flat(skin);
        // Wool in three rows of three: the remainder picks left, middle or right over the back,
        // the quotient the row. Ball 5 has remainder 2 and quotient 1, so it sits at angle 1.15
        // and 8 behind the chest.
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos((i % 3 - 1) * 1.15f);
            mesh.Ball(at + new Vector3(sin * 32 * girth, 4 + cos * 26, 20 - i / 3 * 28), new(21), 7, 5);
        }
        foreach (var side in Sides)
        {
            Leg("F" + Letter(side), new(side * 17 * girth, 44, 14), 9, shoe);
            Leg("B" + Letter(side), new(side * 18 * girth, 44, -40), 9.5f, shoe);
            mesh.Bone = skull;
            // From the brow back, down and forward again beside the cheek.
            mesh.Paint = palette.Run(Shade(trim, 0.8f), trim);
            // Nine rings wind through 8 * 0.72 = 5.76 radians, about 330 degrees. The coil narrows
            // from 26 to 12.4 while each ring moves 2.6 further out, so the end passes beside the
            // start and not through it. The last ring has no thickness and makes the point.
            var rings = new Ring[9];
            for (var i = 0; i < rings.Length; i++)
            {
                var (sin, cos) = MathF.SinCos(-0.2f + i * 0.72f);
                var wide = 26 - i * 1.7f;
                rings[i] = new(head.Centre + new Vector3(side * (head.Radius * 0.86f + i * 2.6f), 14 + cos * wide, -4 - sin * wide),
                    i == 8 ? 0 : 11 - i, i == 8 ? 0 : 11 - i);
            }
            mesh.Tube(6, Vector3.UnitX, rings);
        }
        mesh.Paint = palette.Flat(Color.Lerp(skin, Color.White, 0.5f));
        // Pairs of degrees around the head and up: 0 is the brow, 180 the back of the head.
        foreach (var (around, up) in (ReadOnlySpan<(float, float)>)[(-26, 56), (26, 56), (0, 82), (180, 52), (120, 60), (-120, 60)])
            mesh.Ball(head.On(around, up), new(17), 7, 5);
        Snout(16, 13, 13, -30, belly, dark);
        TailBehind([7, 9, 7, 0], 18, 4, skin, skin);
    }

    void Boar(Vector3 at, Color skin, Color belly)
    {
        Barrel(at, 42, 46, skin, Shade(skin, 1.1f));
        foreach (var side in Sides)
        {
            Leg("F" + Letter(side), new(side * 22 * girth, 34, 16), 12, shoe);
            Leg("B" + Letter(side), new(side * 23 * girth, 34, -42), 12.5f, shoe);
            mesh.Bone = skull;
            Ear(side, 56, 40, 26, 18, Shade(skin, 0.9f));
            mesh.Paint = palette.Flat(cream);
            var tusk = head.On(side * 25, -40, 0.98f);
            mesh.Tube(5, Vector3.UnitZ,
                [new(tusk, 5, 5), new(tusk + new Vector3(side * 9, 2, 8), 4, 4), new(tusk + new Vector3(side * 13, 14, 11), 0, 0)]);
        }
        // The snout ends in a shallow dish: the last ring steps back from 18 to 17 as it closes.
        // At 6 from the middle the dish lies at about 17.4, which is where the nostrils are set.
        var disc = head.On(0, -24, 0.94f);
        mesh.Paint = palette.Flat(belly, 0.6f);
        mesh.Tube(10, Vector3.UnitY, [new(disc, 19, 16), new(disc + new Vector3(0, 0, 15), 17, 14),
            new(disc + new Vector3(0, 0, 18), 14, 11), new(disc + new Vector3(0, 0, 17), 0, 0)]);
        mesh.Paint = palette.Flat(Shade(belly, 0.45f));
        // A second pass over the sides, because the nostrils need the finished disc and its darker
        // paint.
        foreach (var side in Sides) mesh.Ball(disc + new Vector3(side * 6, 1, 17.4f), new(3, 4.4f, 1.6f), 6, 4);
        TailBehind([3, 3, 3, 2.4f, 0], 20, 16, skin, skin);
    }

    /// <summary>
    /// There is no barrel here: beak and tail fan sit on the head itself, the fan at its back,
    /// below the middle. Side wings are drawn only if the look brings no wings of its own.
    /// </summary>
    void Bird(Color skin)
    {
        mesh.Paint = palette.Run(shoe, Shade(shoe, 0.85f));
        var beak = head.On(0, -10, 0.95f);
        mesh.Tube(6, Vector3.UnitY,
            [new(beak, 13, 11), new(beak + new Vector3(0, 0, 16), 8, 7), new(beak + new Vector3(0, -5, 30), 0, 0)]);
        foreach (var side in Sides)
        {
            Foot("F" + Letter(side), new(side * 20, 34, 4), 5, shoe);
            if (!look.Has(AnyWings)) SideWing(side, Shade(skin, 0.82f), trim);
        }
        Fan(head.On(180, -24, 0.95f), Shade(skin, 0.8f));
    }

    void Slime(Color skin, Color belly)
    {
        mesh.Paint = palette.Run(Color.Lerp(skin, Color.White, 0.25f), skin);
        // The peak of the drop, from a point at 168 down to a radius of 44. It leans back a
        // little, and girth doesn't widen it.
        mesh.Tube(8, new Ring(4, 168, -8, 0), new Ring(2, 160, -5, 7), new Ring(0, 146, -1, 20), new Ring(0, 128, 0, 44));
        mesh.Paint = palette.Flat(Color.Lerp(skin, Color.White, 0.75f), 0.2f);
        mesh.Ball(head.On(44, 44, 1), new(12, 8, 6), 7, 4);
        mesh.Ball(head.On(62, 28, 1), new(5, 4, 4), 6, 4);
        // The puddle hangs on the root, so it stays on the ground when the head moves. Its last
        // two rings share one height and close the underside.
        mesh.Bone = root;
        mesh.Paint = palette.Run(skin, belly);
        mesh.Tube(16, new Ring(0, 12, 0, 46 * girth), new Ring(0, 7, 0, 60 * girth), new Ring(0, 2.5f, 0, 70 * girth),
            new Ring(0, 1, 0, 70 * girth), new Ring(0, 1, 0, 0));
    }

    void Spider(Color skin)
    {
        mesh.Bone = chest;
        mesh.Paint = palette.Run(Color.Lerp(skin, Color.White, 0.08f), Shade(skin, 0.9f));
        mesh.Ball(new(0, 88, -42), new(48 * girth, 44, 50), 12, 8);
        mesh.Paint = palette.Flat(trim);
        // The hoops are round but the body is wider than high, so they are stretched sideways by
        // the ratio of its half axes, about 1.09 at girth 1.
        mesh.Place = Matrix4x4.CreateScale(48 * girth / 44, 1, 1) * Matrix4x4.CreateTranslation(0, 88, -42);
        // The outer two are smaller because the ball narrows there: 18 from the middle its radius
        // is 44 * sqrt(1 - 0.36²), about 41.
        for (var i = 0; i < 3; i++) mesh.Hoop(new(0, 0, i * 18 - 18), Vector3.UnitZ, i == 1 ? 42.6f : 39.4f, 2.6f, 12, 3);
        // Without this the legs would be stretched and moved as well.
        mesh.Place = Matrix4x4.Identity;
        for (var i = 0; i < 8; i++) Crawler(i, 8, 84, 70, 5.4f, skin);
    }

    void Turtle(Color skin, Color belly)
    {
        mesh.Bone = chest;
        mesh.Paint = palette.Run(Shade(belly, 1.08f), Shade(belly, 0.8f));
        mesh.Ball(new(0, 70, -22), new(62 * girth, 62, 62), 12, 8);
        mesh.Paint = palette.Flat(trim);
        // Hoop has one radius, so girth reaches the rim through Place. The knobs below multiply
        // their x by it themselves.
        mesh.Place = Matrix4x4.CreateScale(girth, 1, 1) * Matrix4x4.CreateTranslation(0, 56, -22);
        mesh.Hoop(default, Vector3.UnitY, 58, 7, 16, 5);
        mesh.Place = Matrix4x4.Identity;
        // Five knobs, 72 degrees apart and begun at 0.6 radians; a larger one follows on the top.
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + 0.6f);
            mesh.Ball(new(sin * 46 * girth, 106, -22 + cos * 44), new(13, 9, 13), 6, 4);
        }
        mesh.Ball(new(0, 130, -22), new(17, 7, 17), 6, 4);
        mesh.Paint = palette.Flat(skin);
        // The neck begins inside the shell, so no gap shows: its first ring is 48 ahead of the
        // shell's middle and 12 below, and (48² + 12²) / 62² is 0.64, less than 1.
        mesh.Tube(8, Vector3.UnitY, [new(new(0, 58, 26), 20, 20), new(head.Centre - new Vector3(0, 14, 18), 22, 22)]);
        foreach (var side in Sides)
        {
            Leg("F" + Letter(side), new(side * 42 * girth, 34, 26), 15, Shade(skin, 0.85f), 6);
            Leg("B" + Letter(side), new(side * 42 * girth, 34, -54), 15, Shade(skin, 0.85f));
        }
    }

    void Mushroom(Color belly)
    {
        mesh.Paint = palette.Run(belly, Shade(belly, 0.85f));
        // From the tip out to the widest ring at 122 and down to the rim at 114. The last ring
        // goes up and inwards again, which leaves the cap hollow underneath.
        mesh.Tube(16, new Ring(0, 196, -4, 0), new Ring(0, 192, -4, 30 * girth), new Ring(0, 174, -2, 62 * girth),
            new Ring(0, 146, 0, 86 * girth), new Ring(0, 122, 0, 94 * girth), new Ring(0, 114, 0, 88 * girth), new Ring(0, 122, 0, 46));
        mesh.Paint = palette.Flat(trim, 0.7f);
        // Spots as degrees around and up, like places on a head.
        foreach (var (around, up) in (ReadOnlySpan<(float, float)>)[(30, 16), (82, 30), (-24, 34), (130, 12), (-80, 14), (50, 58),
            (-160, 34)])
        {
            var d = HeadShape.Out(around, up);
            // Each spot is put on an ellipsoid about the cap's middle and turned to look outwards,
            // so that its thin side, 5 against 13, lies flat on the cap. Place is set anew for
            // each spot and cleared once after the last.
            mesh.Place = Facing(new Vector3(0, 118, 0) + new Vector3(d.X * 92 * girth, d.Y * 78 + 2, d.Z * 92 * girth), d);
            mesh.Ball(default, new(13, 13, 5), 7, 4);
        }
        mesh.Place = Matrix4x4.Identity;
        foreach (var side in Sides) Foot("F" + Letter(side), new(side * 22, 20, 4), 12, shoe);
    }

    void Crab(Color skin)
    {
        foreach (var side in Sides)
        {
            // The claw arms are joints under the names of front legs; code that looks joints up by
            // name finds them only so.
            var arm = rig.Add("Leg F" + Letter(side), root, new(side * 66 * girth, 74, 16));
            mesh.Bone = arm;
            mesh.Paint = palette.Flat(skin);
            var claw = new Vector3(side * 98 * girth, 106, 30);
            // The arm begins 8 inwards of its joint, so that it overlaps the body when it turns.
            // At girth 1 its rings stand at 58, 86 and 98 to the side.
            mesh.Tube(6, Vector3.UnitZ, [new(rig.At(arm) - new Vector3(side * 8, 0, 0), 9, 9),
                new(rig.At(arm) + new Vector3(side * 20, 4, 8), 9, 9), new(claw, 8, 8)]);
            mesh.Ball(claw + new Vector3(0, 12, 0), new(20, 24, 15), 9, 6);
            mesh.Paint = palette.Run(skin, trim);
            // A thick finger on the inner side and a thinner, shorter one on the outer. Both
            // points bend towards each other but stay 5 apart, which keeps the claw open.
            mesh.Tube(5, Vector3.UnitZ, [new(claw + new Vector3(-side * 9, 26, 0), 12, 10),
                new(claw + new Vector3(-side * 12, 46, 0), 8, 8), new(claw + new Vector3(side * 3, 62, 0), 0, 0)]);
            mesh.Tube(5, Vector3.UnitZ, [new(claw + new Vector3(side * 12, 22, 0), 9, 8),
                new(claw + new Vector3(side * 18, 40, 0), 6, 6), new(claw + new Vector3(side * 8, 56, 0), 0, 0)]);
        }
        // Takes places 1, 2, 5 and 6 of the eight that a spider fills, so the first and last of
        // each four stay empty.
        for (var i = 1; i < 5; i++) Crawler(i < 3 ? i : i + 2, 8, 46, 88 * girth, 6, Shade(skin, 0.9f));
    }

    void Frog(Color skin)
    {
        // The bone changes twice in each pass, so the skull is chosen again before the second bump
        // on the head. The skin paint set there still holds for the thigh.
        foreach (var side in Sides)
        {
            mesh.Bone = skull;
            mesh.Paint = palette.Flat(skin);
            mesh.Ball(head.On(side * 34, 50, 1), new(17, 17, 15), 8, 6);
            var thigh = rig.Add("Leg B" + Letter(side), root, new(side * 46, 44, -20));
            mesh.Bone = thigh;
            mesh.Ball(new(side * 56, 40, -14), new(20, 30, 34), 8, 6);
            Paw(new(side * 62, 0, 14), 14);
            Foot("F" + Letter(side), new(side * 32, 46, 32), 10, skin);
        }
    }

    void Snail(Color skin, Color belly)
    {
        mesh.Bone = chest;
        mesh.Paint = palette.Run(skin, Shade(skin, 0.88f));
        // One tube from the tail's point along the ground and up to the head. It ends at the
        // head's centre, so that the joint is hidden inside.
        mesh.Tube(9, Vector3.UnitY, [new(new(0, 6, -78), 0, 0), new(new(0, 12, -50), 22, 10), new(new(0, 16, 0), 32, 14),
            new(new(0, 26, 36), 30, 24), new(new(0, 62, 50), 24, 22), new(head.Centre, 20, 20)]);
        mesh.Paint = palette.Run(Color.Lerp(belly, Color.White, 0.3f), belly);
        mesh.Ball(new(0, 86, -28), new(36 * girth, 60, 60), 12, 9);
        mesh.Paint = palette.Flat(trim);
        foreach (var side in Sides)
        {
            // The hoops follow the shell's slope. At 30 of 36 sideways its radius is 60 * sqrt(1 -
            // (30/36)²), about 33, and at 35 about 14. Girth is in both measures and cancels out.
            mesh.Hoop(new(side * 30 * girth, 86, -28), Vector3.UnitX, 34, 4, 14, 3);
            mesh.Hoop(new(side * 35 * girth, 86, -28), Vector3.UnitX, 15, 4, 10, 3);
            mesh.Bone = skull;
            mesh.Paint = palette.Flat(skin);
            var stalk = head.On(side * 26, 60, 0.96f);
            mesh.Tube(5, Vector3.UnitZ, [new(stalk, 4.4f, 4.4f), new(stalk + new Vector3(side * 8, 26, 2), 3.4f, 3.4f)]);
            mesh.Ball(stalk + new Vector3(side * 9, 30, 2), new(8, 8, 8), 6, 5);
            // The next side begins with hoops again, which belong to the chest and its trim, not
            // to the eye stalk just drawn.
            mesh.Bone = chest;
            mesh.Paint = palette.Flat(trim);
        }
    }

    void Bat(Color skin)
    {
        foreach (var side in Sides)
        {
            mesh.Bone = skull;
            // Ears hang on the skull, while wings and feet see to their own joints. The feet are
            // marked as hanging, since a bat has no ground under it.
            Ear(side, 40, 50, 48, 24, skin);
            if (!look.Has(AnyWings)) BatWing(side, 1.35f, Color.Lerp(skin, dark, 0.35f));
            Foot("F" + Letter(side), new(side * 16, 56, 2), 5, shoe, hangs: true);
        }
    }

    void Fish(Color skin)
    {
        mesh.Paint = palette.Run(skin, trim);
        // Plates are outlined in x and y. This quarter turn makes their x the world's z, so that
        // (-30, 150) lands 30 behind the middle and the fin stands along the body.
        mesh.Place = Matrix4x4.CreateRotationY(-MathF.PI / 2);
        mesh.Plate([new(-30, 150), new(4, 152), new(-8, 176), new(-34, 196), new(-58, 178), new(-54, 152)], 6, new(-28, 158));
        mesh.Place = Matrix4x4.Identity;
        // The tail fin gets a loose joint on the skull, because the head is the fish's body. The
        // joint lies at z = -52, just behind the front edge of the outline at -46, so the fin
        // swings from its root.
        mesh.Bone = Loose("Fin", skull, new(0, 104, -52), new(0, 104, -100), 0.8f);
        mesh.Place = Matrix4x4.CreateRotationY(-MathF.PI / 2);
        mesh.Plate([new(-46, 118), new(-46, 90), new(-80, 64), new(-104, 56), new(-98, 104), new(-108, 152), new(-82, 142)], 8,
            new(-76, 104));
        mesh.Place = Matrix4x4.Identity;
        foreach (var side in Sides)
            if (!look.Has(AnyWings)) SideWing(side, trim, trim);
    }

    void Plant(Color skin, Color belly)
    {
        mesh.Bone = chest;
        mesh.Paint = palette.Run(Shade(skin, 0.9f), shoe);
        // The stem bends slightly through its middle rings, spreads at the foot and closes with a
        // ring of no radius on the ground.
        mesh.Tube(7, new Ring(0, 110, 4, 9), new Ring(4, 70, -2, 11), new Ring(0, 30, 0, 13), new Ring(0, 6, 0, 22),
            new Ring(0, 0, 0, 0));
        mesh.Bone = skull;
        // Nine petals, 40 degrees apart. They are widest 56 from the centre, where neighbours are
        // about 38 apart, just twice the 19 of a petal's half width, so the wreath has no gaps.
        // They hang on the skull and turn with the face.
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            mesh.Paint = palette.Run(belly, Color.Lerp(belly, trim, 0.5f));
            var foot = head.Centre + new Vector3(sin * 30, cos * 30, -8);
            mesh.Tube(4, Vector3.UnitZ, [new(foot, 10, 4), new(foot + new Vector3(sin * 26, cos * 26, -2), 19, 5),
                new(foot + new Vector3(sin * 46, cos * 46, -8), 0, 0)]);
        }
        foreach (var side in Sides)
        {
            // The leaves are joints named as wings, hung on the chest beside the stem.
            var leaf = rig.Add("Wing " + Letter(side), chest, new(side * 6, 52, 0));
            mesh.Bone = leaf;
            mesh.Paint = palette.Run(shoe, Color.Lerp(shoe, Color.White, 0.2f));
            mesh.Tube(4, Vector3.UnitZ, [new(new(side * 4, 52, 0), 3, 2), new(new(side * 30, 66, 6), 15, 3),
                new(new(side * 54, 56, 10), 12, 3), new(new(side * 72, 38, 14), 0, 0)]);
        }
    }

    void Ghost(Color skin, Color belly)
    {
        mesh.Paint = palette.Run(skin, Color.Lerp(skin, belly, 0.6f));
        // A loose joint for the lower cloth, so that it can trail behind the head.
        var hem = Loose("Hem", skull, new(0, 80, 0), new(0, 20, -20), 0.7f);
        // Each ring names its joint: the upper two follow the skull, the third is shared between
        // both, and the rest follow the hem, so the cloth bends and doesn't break. The last ring
        // turns up and inwards for a thick edge. The outline makes folds by setting every other
        // corner at 1.04 and 0.92 of the radius. Its 14 must match the tube's sides and be even,
        // or the corners at u = 0 and u = 1, which are one place, would differ.
        mesh.Tube(14, Vector3.UnitZ,
            [new(new(0, 86, 0), 38 * girth, 37 * girth, skull), new(new(0, 73, 0), 47 * girth, 46 * girth, skull),
                new(new(0, 60, -4), 48 * girth, 46 * girth, Joint.Between(skull, hem, 0.4f)),
                new(new(0, 44, -10), 44 * girth, 40 * girth, hem), new(new(0, 18, -22), 30, 26, hem), new(new(0, 30, -20), 16, 14, hem)],
            static u => new Vector2(MathF.Sin((u - 0.5f) * MathF.Tau),
                MathF.Cos((u - 0.5f) * MathF.Tau)) * ((int)MathF.Round(u * 14) % 2 == 0 ? 1.04f : 0.92f));
        foreach (var side in Sides)
        {
            // The arms are joints under the names of front legs, and all their sideways measures
            // grow with girth, so they keep their hold on the cloth.
            mesh.Bone = rig.Add("Leg F" + Letter(side), root, new(side * 56 * girth, 98, 12));
            mesh.Paint = palette.Flat(skin);
            mesh.Tube(6, Vector3.UnitZ, [new(new(side * 50 * girth, 98, 12), 11, 11), new(new(side * 70 * girth, 90, 22), 9, 9),
                new(new(side * 82 * girth, 84, 30), 0, 0)]);
        }
    }

    /// <summary>
    /// Legs that share a name share one joint. The first call makes it on the middle line at the
    /// height of its own place; later calls get the same joint back, and their place is ignored.
    /// </summary>
    Joint Stepper(string name, Vector3 at) =>
        rig.Find("Legs " + name) is >= 0 and var bone ? new(bone) : rig.Add("Legs " + name, root, at with { X = 0, Z = 0 });
}
