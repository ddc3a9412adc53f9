using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>
/// Builds people: a big head on a small round body. 200 units high from the ground to the top of the hair, facing +z,
/// the right hand at +x, arms hanging a little aside.
/// </summary>
sealed partial class UprightFigure : Figure
{
    Vector2 middle;

    public UprightFigure(FigureLook look) : base(look)
    {
        var radius = look.Head switch { HeadSize.Small => 41, HeadSize.Big => 50, _ => 46f };
        head = new(new(0, 200 - radius * 1.1f, 0), radius);
        neck = head.Centre.Y - radius * 0.84f;
        shoulder = neck * 0.91f;
        waist = neck * 0.62f;
        hip = neck * 0.44f;
        girth = look.Build switch { Build.Slim => 1, Build.Stout => 1.7f, Build.Broad => 1.45f, _ => 1.2f };
        shoulders = (look.Build switch { Build.Slim => 15.5f, Build.Stout => 23, Build.Broad => 30, _ => 18.5f }) * neck / 116;

        var root = rig.Add("Bip001", null, new(0, hip, 0));
        var pelvis = rig.Add("Bip001 Pelvis", root, new(0, hip, 0));
        hips = rig.Add("Bip001 Spine", pelvis, new(0, waist, 0));
        chest = rig.Add("Bip001 Neck", hips, new(0, waist, 0));
        skull = rig.Add("Bip001 Head", chest, new(0, neck, 0));
        foreach (var side in Sides)
        {
            var s = Letter(side);
            var collar = rig.Add($"Bip001 {s} Clavicle", chest, new(side * shoulders * 0.4f, shoulder, 0));
            var arm = rig.Add($"Bip001 {s} UpperArm", collar, Arm(side, 0));
            var elbow = rig.Add($"Bip001 {s} Forearm", arm, Arm(side, 0.5f));
            var hand = rig.Add($"Bip001 {s} Hand", elbow, Arm(side, 1));
            rig.Add($"Hold {s}", hand, Arm(side, 1.1f));
            var thigh = rig.Add($"Bip001 {s} Thigh", hips, Leg(side, 0));
            var calf = rig.Add($"Bip001 {s} Calf", thigh, Leg(side, 0.5f));
            rig.Add($"Bip001 {s} Foot", calf, Leg(side, 0.85f));
        }
        throat = new(0, neck - 3, 0);
        back = new(0, shoulder - 16, -10 * girth);
        rump = new(0, hip + 4, -11 * girth);
    }

    Joint Bone(string name, float side) => rig[$"Bip001 {Letter(side)} {name}"];

    /// <summary>A place on the hanging arm, 0 at the shoulder, 1 at the wrist.</summary>
    Vector3 Arm(float side, float way) => new(side * (shoulders + way * neck * 0.17f), shoulder - 2 - way * neck * 0.3f, way * 2);

    Vector3 Leg(float side, float way) => new(side * 8.6f * girth, hip * (1 - way), 0);

    protected override void Make()
    {
        Skull();
        HairOnHead();
        Clothes();
        Headdresses();
        Hands();
        Extras();
    }
}
