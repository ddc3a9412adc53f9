namespace Veloria.Client;

// Where the ten points of a body lie below a model's animation: head, right and left hand, right and left forearm,
// chest, right and left calf, right and left foot.
public static partial class Global
{
    const string Hips = "Bip001/Bip001 Pelvis/Bip001 Spine";
    const string Breast = Hips + "/Bip001 Spine1";
    const string Foot = "/Bip001 R Foot";

    public static readonly string[] BodyBipPos1 = Biped("Bip001", Hips, Hips + "/Bip001 Neck/Bip001 Head", Hips + "/Bip001 Neck", Hips, Foot);

    public static readonly string[] BodyBipPos2 = Biped("Bip001", Breast, Breast + "/Bip001 Neck/Bip001 Head", Breast + "/Bip001 Neck", Hips, Foot);

    public static readonly string[] BodyBipPos3 =
        Biped("Bip001", Breast, Breast + "/Bip001 Neck/Bip001 Head", Breast + "/Bip001 Neck", Hips, "/Bip001 R HorseLink" + Foot);

    public static readonly string[] BodyBipPos4 = Biped("Bip01", "Bip01 PelvisBone01/Bip01 Spine/Bip01 Spine1",
        "Bip01 PelvisBone01/Bip01 Spine/Bip01 Spine1/Bip01 Neck/Bip01 Head", "Bip01 PelvisBone01/Bip01 Spine/Bip01 Spine1",
        "Bip01 PelvisBone01/Bip01 Pelvis", "/Bip01 R Foot");

    public static readonly string[] BodyBipPos5 =
    [
        "root/Dummy007/Dummy002/Dummy010/Bone013",
        "root/Dummy007/Dummy017/Dummy013/Bone005(mirrored)/Bone006(mirrored)/Bone007(mirrored)/Bone008(mirrored)",
        "root/Dummy007/Dummy017/Dummy014/Bone005/Bone006/Bone007/Bone008",
        "root/Dummy007/Dummy017/Dummy013/Bone005(mirrored)/Bone006(mirrored)/Bone007(mirrored)",
        "root/Dummy007/Dummy017/Dummy014/Bone005/Bone006/Bone007",
        "root/Dummy007/Dummy017",
        "root/Dummy007/Dummy017/Dummy012/Bone001(mirrored)/Bone002(mirrored)/Bone003(mirrored)",
        "root/Dummy007/Dummy017/Dummy015/Bone001/Bone002/Bone003",
        "root/Dummy007/Dummy017/Dummy012/Bone001(mirrored)/Bone002(mirrored)/Bone003(mirrored)/Bone004(mirrored)",
        "root/Dummy007/Dummy002/Dummy010/Bone013/Dummy028",
    ];

    public static readonly string[] BodyBipPos6 = ["Dummy_root/Dummy_chest/Dummy_Head", .. Enumerable.Repeat("Dummy_root/Dummy_chest", 9)];

    public static readonly string[] BodyBipPos7 =
        Biped("Bip001", "Point000/" + Hips, "Point000/" + Hips + "/Point001", "Point000/" + Hips + "/Bip001 Neck", "Point000/" + Hips, Foot);

    public static readonly string[] BodyBipPos8 =
        Biped("Bip001", Hips, Breast + "/Bip001 Neck/Bip001 Neck1/Bip001 Head", Breast + "/Bip001 Neck", Hips, Foot + "/Bip001 R Toe0");

    public static readonly string[] BodyBipPos9 =
        Biped("Bip001", Hips, Breast + "/Bip001 Neck/Bip001 Head", Breast + "/Bip001 Neck", Hips, Foot + "/Bip001 R Toe0");

    public static readonly string[] BodyBipPos10 = Biped("Bip001", "Dummy003/" + Breast, "Dummy003/" + Breast + "/Bip001 Neck/Bip001 Head",
        "Dummy003/" + Breast + "/Bip001 Neck", "Dummy003/" + Hips, Foot);

    static string[] Biped(string bone, string chest, string head, string arms, string legs, string foot)
    {
        var forearm = $"{arms}/{bone} R Clavicle/{bone} R UpperArm/{bone} R Forearm";
        var hand = $"{forearm}/{bone} R Hand";
        var calf = $"{legs}/{bone} R Thigh/{bone} R Calf";
        return [head, hand, Left(hand), forearm, Left(forearm), chest, calf, Left(calf), calf + foot, Left(calf + foot)];
    }

    static string Left(string right) => right.Replace(" R ", " L ");
}
