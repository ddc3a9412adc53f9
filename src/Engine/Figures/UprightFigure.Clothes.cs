/*
 * Dresses the figure by painting one cloth picture and then asking for the shapes that go with it.
 * Clothes lays a ground colour and hands its brush to the one method that look.Body selects. That
 * method paints its details, later strokes covering earlier ones, and then calls Trunk, Arms, Legs
 * and, where the outfit has them, Skirt, Collar or Poncho with its own measures and colours.
 * Heights are counted from the shared neck, shoulder and waist, or from 0 at the foot of the
 * picture, so details move with those three.
 */
using System.Numerics;

namespace Veloria.Engine.Figures;

// Clothes are the body: a trunk, a skirt, sleeves, legs and boots, with belts, buttons and seams painted on.
partial class UprightFigure
{
    /// <summary>
    /// Each outfit passes one of these to Arms with two colours. Vest passes Bare with the skin
    /// colour twice.
    /// </summary>
    enum Sleeve { Bare, Puff, Short, Long, Bell, Plate }

    void Clothes()
    {
        // On this brush x = 0 is the middle of the front, -64 and 64 meet at the back, and y goes
        // from 0 to 128. At two pixels a unit, a stripe 1.5 units high covers 3 pixels.
        var brush = palette.Cloth;
        brush.Fill(cloth);
        // What a neckline leaves free.
        if (look.Body is not (Body.Armour or Body.Coat or Body.Robe)) brush.Band(neck - 4, 128, look.Skin);
        // The ground has to be down before this, as the outfits paint over it. A body without a
        // case here would keep the bare ground and get no shapes.
        switch (look.Body)
        {
            case Body.Dress: Dress(brush); break;
            case Body.Gown: Gown(brush); break;
            case Body.Tunic: Tunic(brush); break;
            case Body.Robe: Robe(brush); break;
            case Body.Armour: Armour(brush); break;
            case Body.Coat: Coat(brush); break;
            case Body.Overall: Overall(brush); break;
            case Body.Wrap: Wrap(brush); break;
            case Body.Poncho: PonchoOverShirt(brush); break;
            case Body.Vest: Vest(brush); break;
            case Body.Rags: Rags(brush); break;
        }
    }

    void Dress(Brush brush)
    {
        brush.Polygon(trim, new(-9, neck + 4), new(9, neck + 4), new(8, shoulder - 3), new(0, shoulder - 9), new(-8, shoulder - 3));
        brush.Band(waist - 3, waist + 3, trim);
        // The stripe starts at neck * 0.25, the same height that Skirt gets below, so the two must
        // change together.
        brush.Band(neck * 0.25f, neck * 0.25f + 5, trim);
        brush.Band(neck * 0.25f + 7.5f, neck * 0.25f + 9, trim);
        Trunk(0.92f);
        Skirt(neck * 0.25f, 1.75f, 0.06f);
        Arms(Sleeve.Puff, cloth, look.Skin);
        Legs(cream, shoe, 0.2f, 0.86f);
    }

    void Gown(Brush brush)
    {
        // The panel widens from 6 units at the waist to 30 at the foot. Belt and hem stripe come
        // later to cover its ends.
        brush.Polygon(trim, new(-3, waist), new(3, waist), new(15, 0), new(-15, 0));
        brush.Band(waist - 2.5f, waist + 2.5f, trim);
        brush.Band(0, 8, trim);
        brush.Polygon(look.Skin, new(-12, neck + 6), new(12, neck + 6), new(0, shoulder - 4));
        Trunk(0.9f);
        Skirt(3, 2.05f, 0.05f);
        Arms(Sleeve.Bell, cloth, look.Skin);
        Legs(cloth, shoe, 0.15f, 0.8f);
    }

    void Tunic(Brush brush)
    {
        brush.Polygon(trim, new(-6, neck + 4), new(6, neck + 4), new(0, shoulder - 8));
        brush.Band(neck * 0.34f, neck * 0.34f + 4, trim);
        brush.Band(waist - 7, waist - 1, leather);
        // Gold 8 units square, then leather 4 units square on the same middle, leaves a buckle
        // frame 2 units wide.
        brush.Polygon(gold, new(-4, waist - 8), new(4, waist - 8), new(4, waist), new(-4, waist));
        brush.Polygon(leather, new(-2, waist - 6), new(2, waist - 6), new(2, waist - 2), new(-2, waist - 2));
        Trunk(1);
        Skirt(neck * 0.34f, 1.32f, 0.04f);
        Arms(Sleeve.Short, cloth, trim);
        Legs(Shade(Color.Lerp(shoe, trim, 0.35f), 0.95f), shoe, 0.52f, 1);
    }

    void Robe(Brush brush)
    {
        brush.Polygon(trim, new(-4.5f, neck + 4), new(4.5f, neck + 4), new(4.5f, 0), new(-4.5f, 0));
        // A dark slit 1.2 units wide splits the strip of 9 into two edges; the belt must follow to
        // cross both.
        brush.Polygon(Shade(cloth, 0.8f), new(-0.6f, neck + 4), new(0.6f, neck + 4), new(0.6f, 0), new(-0.6f, 0));
        brush.Band(2, 8, trim);
        brush.Band(waist - 6, waist, Shade(trim, 0.85f));
        Trunk(1.06f);
        Skirt(4, 1.6f, 0);
        Arms(Sleeve.Bell, cloth, cloth);
        Legs(cloth, shoe, 0.15f, 0.9f);
        Collar(cloth, 0.9f);
    }

    void Armour(Brush brush)
    {
        brush.Fill(cloth);
        var bright = Color.Lerp(cloth, Color.White, 0.3f);
        brush.Line(bright, new(-22, shoulder - 2, 0.9f), new(-9, shoulder - 20, 1.2f), new(0, shoulder - 15, 1.2f),
            new(9, shoulder - 20, 1.2f), new(22, shoulder - 2, 0.9f));
        brush.Line(Shade(cloth, 0.7f), new(0, shoulder - 14, 0.8f), new(0, waist - 2, 0.8f));
        brush.Band(waist - 5, waist + 1, trim);
        // With a radius of 4.5 around the belt's middle, the buckle stands out 1.5 units above and
        // below the belt.
        brush.Oval(new(0, waist - 2), new(4.5f, 4.5f), gold);
        brush.Band(neck * 0.36f, neck * 0.36f + 3, gold);
        Trunk(1.1f);
        Skirt(neck * 0.36f, 1.4f, 0.1f);
        Arms(Sleeve.Plate, cloth, trim);
        Legs(trim, shoe, 0.6f, 1.06f);
        Collar(gold, 0.6f);
    }

    void Coat(Brush brush)
    {
        brush.Polygon(trim, new(-8, neck + 4), new(8, neck + 4), new(4.5f, waist), new(9, 0), new(-9, 0), new(-4.5f, waist));
        brush.Polygon(Shade(cloth, 0.78f), new(-14, neck + 4), new(-8, neck + 4), new(-3.5f, waist + 6), new(-9, shoulder - 6));
        brush.Polygon(Shade(cloth, 0.78f), new(14, neck + 4), new(8, neck + 4), new(3.5f, waist + 6), new(9, shoulder - 6));
        // Three buttons in each row, at waist - 2, waist - 10 and waist - 18.
        foreach (var side in Sides)
            for (var i = 0; i < 3; i++) brush.Oval(new(side * 8, waist - 2 - i * 8), new(1.8f, 1.8f), gold);
        brush.Band(neck * 0.2f, neck * 0.2f + 3, trim);
        Trunk(1.04f);
        Skirt(neck * 0.2f, 1.55f, 0.05f);
        Arms(Sleeve.Long, cloth, trim);
        Legs(Shade(shoe, 1.25f), shoe, 0.5f, 1);
        Collar(cloth, 1.2f);
    }

    void Overall(Brush brush)
    {
        // Filling again wipes out the skin band from Clothes, so the shirt reaches up to the neck.
        brush.Fill(trim);
        // Trousers and bib are one outline: the full way round up to the waist, then only 11 units
        // to either side of the front.
        brush.Polygon(cloth, new(-64, 0), new(64, 0), new(64, waist), new(11, waist), new(10, shoulder - 8), new(-10, shoulder - 8),
            new(-11, waist), new(-64, waist));
        foreach (var side in Sides)
        {
            brush.Line(cloth, new(side * 9, shoulder - 9, 2.2f), new(side * 11, neck + 4, 2.2f));
            // Near x = 64 is the back, so this is the strap behind.
            brush.Line(cloth, new(side * 56, waist, 2.2f), new(side * 53, neck + 4, 2.2f));
            brush.Oval(new(side * 8, shoulder - 11), new(2, 2), gold);
        }
        brush.Polygon(Shade(cloth, 0.84f), new(-6, waist + 3), new(6, waist + 3), new(6, waist + 12), new(-6, waist + 12));
        Trunk(1.12f);
        Arms(Sleeve.Short, trim, look.Skin);
        Legs(cloth, shoe, 0.34f, 1.28f);
    }

    void Wrap(Brush brush)
    {
        brush.Polygon(trim, new(-9, neck + 4), new(-4, neck + 4), new(13, waist), new(8, waist));
        // This edge stops near the middle, where it meets the long one, so that only the other
        // runs on to the waist.
        brush.Polygon(trim, new(9, neck + 4), new(4, neck + 4), new(-1.5f, shoulder - 11), new(1.5f, shoulder - 16));
        brush.Polygon(look.Skin, new(-4, neck + 6), new(4, neck + 6), new(0, shoulder - 7));
        brush.Band(waist - 8, waist + 3, trim);
        // Runs all the way round at the middle of the sash, which spans waist - 8 to waist + 3.
        brush.Line(Shade(trim, 0.75f), new(-64, waist - 2.5f, 0.8f), new(64, waist - 2.5f, 0.8f));
        brush.Band(neck * 0.36f, neck * 0.36f + 3, trim);
        Trunk(0.96f);
        Skirt(neck * 0.36f, 1.45f, 0.03f);
        Arms(Sleeve.Bell, cloth, look.Skin);
        Legs(Shade(shoe, 1.2f), shoe, 0.4f, 1);
    }

    void PonchoOverShirt(Brush brush)
    {
        brush.Fill(Shade(cloth, 0.8f));
        Trunk(1);
        Arms(Sleeve.Long, Shade(cloth, 0.8f), look.Skin);
        Legs(Shade(shoe, 1.2f), shoe, 0.4f, 1.05f);
        Poncho();
    }

    void Vest(Brush brush)
    {
        brush.Fill(trim);
        brush.Polygon(cloth, new(-64, waist), new(-7, waist), new(-5, shoulder - 10), new(-9, neck + 4), new(-64, neck + 4));
        brush.Polygon(cloth, new(64, waist), new(7, waist), new(5, shoulder - 10), new(9, neck + 4), new(64, neck + 4));
        // Same colour as the legs below. It ends at waist - 4, beneath the belt painted next,
        // which hides the join.
        brush.Band(0, waist - 4, Shade(shoe, 1.2f));
        brush.Band(waist - 6, waist, leather);
        brush.Oval(new(0, waist - 3), new(3.4f, 3.4f), gold);
        Trunk(1.04f);
        Arms(Sleeve.Bare, look.Skin, look.Skin);
        Legs(Shade(shoe, 1.2f), shoe, 0.42f, 1.2f);
    }

    void Rags(Brush brush)
    {
        brush.Polygon(Shade(cloth, 0.75f), new(8, waist + 6), new(17, waist + 8), new(16, waist + 18), new(7, waist + 16));
        brush.Band(waist - 5, waist - 1, trim);
        brush.Polygon(look.Skin, new(-5, neck + 6), new(5, neck + 6), new(1, shoulder - 8));
        Trunk(1.06f);
        Skirt(neck * 0.3f, 1.45f, 0.05f, ragged: true);
        Arms(Sleeve.Short, cloth, look.Skin);
        Legs(Shade(trim, 0.8f), shoe, 0.3f, 1);
    }
}
