using System.Globalization;

namespace Veloria.Client;

/// <summary>By how much an attribute has changed, as a coloured line.</summary>
public sealed class ActorAttrNum(RoleATTR roleAttr, float attrNum)
{
    const int Names = 3300;
    const string Good = "[00ff00]", Bad = "[ff0000]";

    RoleATTR roleAttr = roleAttr;
    public float attrNum = attrNum;

    public override string ToString()
    {
        if (attrNum == 0) return "";
        // What is blocked away is the only value that better be low.
        var colour = attrNum > 0 == (roleAttr != RoleATTR.ATTR_BLOCK_DAMAGE) ? Good : Bad;
        if (NameOf(roleAttr) is not { } name) return colour;
        var percent = roleAttr is not (RoleATTR.ATTR_LIFE or RoleATTR.ATTR_ATTACK or RoleATTR.ATTR_DEFEND
            or RoleATTR.ATTR_MOVE_SPEED or RoleATTR.ATTR_STUN or RoleATTR.ATTR_DESTUN);
        var number = (percent ? attrNum / 100.0 : attrNum).ToString("0.####", CultureInfo.InvariantCulture);
        return $"{colour}{name} {(attrNum > 0 ? "+" : "")}{number}{(percent ? "%" : "")}[-]";
    }

    static string? NameOf(RoleATTR kind) => kind switch
    {
        >= RoleATTR.ATTR_LIFE and <= RoleATTR.ATTR_DESTUN => Text((int)kind),
        >= RoleATTR.ATTR_LIFE_PERCENT and <= RoleATTR.ATTR_DEFEND_PERCENT => Text(kind - RoleATTR.ATTR_LIFE_PERCENT),
        _ => null,
    };

    static string Text(int kind) => Dialogs.Text(Names + kind);
}
