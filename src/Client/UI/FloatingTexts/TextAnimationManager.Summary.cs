using System.Globalization;

namespace Veloria.Client;

// What has changed on a hero since the last summary.
partial class TextAnimationManager
{
    /// <summary>The order in which the summary lists them.</summary>
    static readonly RoleATTR[] kinds =
    [
        RoleATTR.ATTR_LIFE, RoleATTR.ATTR_ATTACK, RoleATTR.ATTR_DEFEND,
        RoleATTR.ATTR_LIFE_PERCENT, RoleATTR.ATTR_ATTACK_PERCENT, RoleATTR.ATTR_DEFEND_PERCENT,
        RoleATTR.ATTR_CRITICAL, RoleATTR.ATTR_DECRITICAL, RoleATTR.ATTR_BLOCK, RoleATTR.ATTR_DEBLOCK,
        RoleATTR.ATTR_DAMAGE_ADD, RoleATTR.ATTR_DAMAGE_SUB, RoleATTR.ATTR_BLOCK_DAMAGE,
        RoleATTR.ATTR_PHYSICS_DEFENCE, RoleATTR.ATTR_PHYSICS_IGNORE, RoleATTR.ATTR_MAGIC_DEFFENCE, RoleATTR.ATTR_MAGIC_IGNORE,
        RoleATTR.ATTR_PVPDAMAGE_ADD, RoleATTR.ATTR_PVPDAMAGE_SUB, RoleATTR.ATTR_CRITICAL_DAMAGE, RoleATTR.ATTR_MOVE_SPEED,
        RoleATTR.ATTR_CURE_ADD, RoleATTR.ATTR_CURED_PERCENT, RoleATTR.ATTR_STUN, RoleATTR.ATTR_DESTUN,
    ];

    [Fresh] public ActorAttrNum[] strongTextList = NoChanges();

    static ActorAttrNum[] NoChanges() => [.. kinds.Select(kind => new ActorAttrNum(kind, 0))];

    public void ResetStrongTextList() => strongTextList = NoChanges();

    /// <param name="heroID">Whose level counts for attributes that grow with it.</param>
    public void CalculateRoleAttrList(RoleATTR attr, float num, int heroID)
    {
        if (num == 0 || attr < 0) return;
        if (attr is >= RoleATTR.ATTR_LIFE_LEVEL and <= RoleATTR.ATTR_DEFEND_LEVEL)
        {
            num = float.Parse(GameClient.Instance.GetLevelAttr(attr, (int)num, heroID), CultureInfo.InvariantCulture);
            attr -= RoleATTR.ATTR_LIFE_LEVEL;
        }
        var slot = Array.IndexOf(kinds, attr);
        if (slot >= 0) strongTextList[slot].attrNum += num;
        else Log.WarnOnce($"The summary has no place for changes of {attr}.");
    }

    /// <summary>Shows all changes since the last summary. They are forgotten when it ends.</summary>
    public void PlayRecordRoleAttrInfoAnimation()
    {
        SetAnimationAttr(StartPosType.CenterOfUI, AnimationType.Alpha, default, delay: 0, durationOfPos: 0, durationOfAlpha: 3, durationOfScale: 3);
        SetTweenAlphaAttr(1, 0);
        SetTweenScaleAttr(new(35, 35, 1), new(10, 10, 1));
        PlaySpecialTextAnimation();
    }

    public void PlaySpecialTextAnimation()
    {
        var summary = NormalPrefabs.Copy(specialParentObj);
        summary.Active = true;
        summary.Get<UILabel>()!.text = string.Concat(strongTextList.Select(change => change.ToString()).Where(line => line != "").Select(line => line + "\n"));
        summary.Position = default;
        animationType = AnimationType.Alpha_Scale;
        recordAnimaton.Add(summary);
        SetTimer(summary, durationOfAlpha).needClearSpecialInfoList = true;
        PlayAlpha(summary);
        PlayScale(summary);
    }
}
