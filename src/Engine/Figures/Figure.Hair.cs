using System.Numerics;

namespace Veloria.Engine.Figures;

// Hair is a cap with single locks over its edge, and what the cut adds: tails, buns, braids.
partial class Figure
{
    protected Paint hairPaint, lockPaint;

    /// <summary>How far the hair stands off the head.</summary>
    float cap = 1.08f;

    /// <summary>Hats flatten what stands up.</summary>
    bool Covered =>
        look.Headdress is Headdress.WizardHat or Headdress.StrawHat or Headdress.TopHat or Headdress.Tricorne or Headdress.Cap or Headdress.Hood
        or Headdress.Helmet or Headdress.HornedHelmet or Headdress.Bandana;

    /// <summary>Close hats lie right on the hair.</summary>
    bool Pressed => look.Headdress is Headdress.Cap or Headdress.Hood or Headdress.Helmet or Headdress.HornedHelmet or Headdress.Bandana;

    protected void HairOnHead()
    {
        mesh.Bone = skull;
        var colour = look.HairColour;
        hairPaint = palette.Run(Color.Lerp(colour, Color.White, 0.1f), colour);
        lockPaint = palette.Run(Color.Lerp(colour, Color.White, 0.06f), Shade(colour, 0.86f));
        mesh.Paint = hairPaint;
        switch (look.Hair)
        {
            case Hair.Bald:
                break;
            case Hair.Short: ShortHair(); break;
            case Hair.Bob: Bob(); break;
            case Hair.Bowl: BowlCut(); break;
            case Hair.Long: LongHair(); break;
            case Hair.Mane: Mane(); break;
            case Hair.Spiky: Spikes(); break;
            case Hair.Swept: SweptHair(); break;
            case Hair.Ponytail: Ponytail(); break;
            case Hair.TwinTails: TwinTails(); break;
            case Hair.Bun: Bun(); break;
            case Hair.TwoBuns: TwoBuns(); break;
            case Hair.Topknot: Topknot(); break;
            case Hair.Curls:
                Cap(32, -20, -42, 1.06f);
                Curls();
                break;
            case Hair.Braid: SingleBraid(); break;
            case Hair.TwinBraids: TwinBraids(); break;
            case Hair.Mohawk: Mohawk(); break;
        }
    }

    void ShortHair()
    {
        Cap(34, -8, -34);
        Fringe([-52, -30, -8, 14, 36, 56], 14, 16, 9);
        Nape(-36, 6);
        if (!Covered) Lock(10, 80, -50, 62, 8, 6, 1.06f, 1.22f);
    }

    void Bob()
    {
        Cap(32, -30, -48, look.Headdress == Headdress.Hood ? 1.08f : 1.12f);
        Fringe([-50, -30, -10, 10, 30, 50], 10, 4, 12);
        if (look.Headdress == Headdress.Hood) return; // the rest would come through its cloth
        foreach (var side in Sides) Lock(side * 64, 20, side * 58, -50, 13, 8, 1.08f, 1.12f);
        Nape(-52, -4, 1.1f);
    }

    void BowlCut()
    {
        mesh.Surface(20, 5, (u, v) =>
        {
            var around = (u - 0.5f) * 360;
            var edge = MathF.Abs(around) < 70 ? 6 : -16;
            return v > 0.95f ? head.On(around, edge + 3, 0.98f) : head.On(around, 90 - v / 0.8f * (90 - edge), 1.07f + 0.09f * v);
        });
    }

    void LongHair()
    {
        Cap(34, -14, -40);
        Fringe([-50, -26, -6, 12, 34, 52], 12, 8, 11);
        Fall(neck * 0.42f, 1);
        foreach (var side in Sides) SideLock(side, neck * 0.72f, 6.5f);
    }

    void Mane()
    {
        Cap(34, -20, -45, 1.12f);
        Fringe([-46, -22, 2, 26, 48], 14, 14, 12);
        Fall(neck * 0.58f, 1.3f);
        foreach (var side in Sides)
            for (var i = 0; i < 4; i++) Lock(side * (70 + i * 26), 42 - i * 14, side * (92 + i * 20), -14 - i * 12, 15, 9, 1.1f, 1.42f);
    }

    void Spikes()
    {
        Cap(34, -6, -34);
        Fringe([-48, -24, 0, 24, 48], 14, 12, 10);
        for (var i = 0; i < 9; i++)
        {
            var around = i * 40 + 20;
            if (!Covered || MathF.Abs(around - 180) < 90) Spike(around, Covered ? -8 : 42 - i % 2 * 22, 15, 1.46f);
        }
        if (!Covered) Spike(0, 74, 15, 1.4f);
    }

    void SweptHair()
    {
        Cap(40, -8, -36);
        for (var i = 0; i < 6; i++) Lock(-52 + i * 20, 34 + i * 4, 62 + i * 12, 40 - i * 11, 13, 8, 1.07f, Covered ? 1.08f : 1.26f);
        Lock(-40, 44, -58, -4, 10, 6, 1.05f, 1.1f);
        Nape(-36, 6);
    }

    void Ponytail()
    {
        Cap(34, -10, -30);
        Fringe([-50, -30, -8, 16, 40], 12, 12, 10);
        foreach (var side in Sides) SideLock(side, neck * 0.98f, 4.5f);
        Tail(180, Covered ? 0 : 34, 1.05f, 13, neck * 0.62f, 0.9f);
    }

    void TwinTails()
    {
        Cap(32, -8, -28);
        Fringe([-50, -26, -4, 20, 44], 10, 10, 11);
        foreach (var side in Sides) Tail(side * 104, Covered ? -4 : 22, 1.04f, 12, neck * 0.52f, 1.4f);
    }

    void Bun()
    {
        Cap(38, -6, -34);
        Parting();
        Bunch(180, 34, 17);
    }

    void TwoBuns()
    {
        Cap(32, -8, -34);
        Fringe([-48, -24, 0, 24, 48], 10, 6, 11);
        foreach (var side in Sides) Bunch(side * 78, 50, 15);
    }

    void Topknot()
    {
        Cap(44, 0, -30);
        Parting();
        Bunch(180, 78, 10);
        if (!Covered) Spike(180, 84, 9, 1.75f);
    }

    void SingleBraid()
    {
        Cap(38, -10, -34);
        Fringe([-44, -16, 18, 46], 14, 10, 11);
        Braid(1, 98);
    }

    void TwinBraids()
    {
        Cap(34, -10, -34);
        Parting();
        foreach (var side in Sides) Braid(side, 92);
    }

    void Mohawk()
    {
        var shaved = Color.Lerp(look.Skin, look.HairColour, 0.35f);
        mesh.Paint = palette.Flat(shaved);
        Cap(40, 6, -26, 1.015f);
        mesh.Paint = lockPaint;
        if (Covered) { Spike(180, 4, 12, 1.5f); return; }
        for (var i = 0; i < 6; i++)
        {
            var up = 48 + i * 27f;
            var (around, over) = up > 90 ? (180f, 180 - up) : (0f, up);
            Spike(around, over, 12, i is 0 or 5 ? 1.35f : 1.52f, lean: 14);
        }
    }
}
