using System.Runtime.InteropServices;

namespace Veloria.Rules;

// Recordings pass between players, and a row is stored as it lies in memory: the order and widths of these fields are the format.

/// <summary>A unit at the start, or a summon that enters or leaves.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public record struct RecordActorInfo
{
    /// <summary>The role; 0 for a summon that leaves.</summary>
    public int bid;
    public byte tmpId, isMine;
    public short startPosition;

    /// <summary>For a summon: the id of its <see cref="CallInfo"/>.</summary>
    public long startHp;

    /// <summary>The costume's id modulo 100.</summary>
    public byte fashionId;
    public long maxHp;
}

[StructLayout(LayoutKind.Sequential, Pack = 1)]
public record struct RecordPetInfo
{
    public int bid, masterId;
    public byte isMine, tmpId;
    public short startPosition;
}

/// <summary>A unit changes its state or its facing.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public record struct RecordPlayerInfo
{
    /// <summary>The role; the kind of death in a row of <see cref="RoleState.Role_Die"/>.</summary>
    public int bid;
    public byte tmpId;

    /// <summary>Inverted: 0 for a unit whose left flag is set.</summary>
    public byte left;
    public byte roleState;
    public short moveSpeed, flySpeed;

    /// <summary>The number of a normal attack, the id of a skill, or the id of the hit that staggers or freezes.</summary>
    public int skillID;
    public short betHitY, betHitZ, nowPosZ;
}

[StructLayout(LayoutKind.Sequential, Pack = 1)]
public record struct RecordPlayerPetInfo
{
    public int bid;
    public byte tmpId;

    /// <summary>Inverted, like <see cref="RecordPlayerInfo.left"/>.</summary>
    public byte left;
    public byte petState;
    public short moveSpeed, nowPosZ;
}

[StructLayout(LayoutKind.Sequential, Pack = 1)]
public record struct RecordPlayerHp
{
    /// <summary>The <see cref="atkType"/> of an evaded attack, beside those of <see cref="HitKind"/>. Its amount is 1 and costs no life.</summary>
    public const byte Miss = 3;

    public byte tmpId;

    /// <summary>Damage is positive, healing negative.</summary>
    public int changHp;
    public byte atkType;
}

/// <summary>A bullet is made or, with <see cref="flyInfoId"/> 0, removed.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public record struct RecordEffectInfo
{
    public short tmpId;
    public byte actorId;
    public short startPosY, startPosZ;

    /// <summary>Inverted, like <see cref="RecordPlayerInfo.left"/>.</summary>
    public byte effectDirection;

    /// <summary>0 straight, 1 an arc at the bullet's speed, 2 an arc in a fixed time.</summary>
    public byte isParabola;
    public short parabolaTarPos;
    public int flyInfoId;
}

/// <summary>The state <see cref="tmpId"/> is put on the unit <see cref="actorId"/>, or taken off.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public record struct RecordStateInfo
{
    public int tmpId, actorId;
    public byte isCreate;
}

[StructLayout(LayoutKind.Sequential, Pack = 1)]
public record struct RecordChangeSpeedInfo
{
    public int tmpId;
    public short speedVal;
}
