namespace Veloria.Tables;

/// <summary>What the number in a cell names, so that a check can say which names lead nowhere.</summary>
public enum Link
{
    None,
    Role, RoleAttr, PassiveSkill, Characteristic, Star, Quality, Head,
    Attack, Hit, Bullet, Summon, State, Effect, Skill, SkillLevel,
    Item, DropPath, ChoiceBox, Jewel, Fashion, Pet, PetAttr, Dungeon, StarReward, EliteDungeon, HelpEntry,
    /// <summary>A pet, or the item that stands for it.</summary>
    PetOrItem,
    /// <summary>Whatever an item cell can show: its number tells heroes, jewels, costumes and items apart.</summary>
    Thing,
}

/// <summary>What the check wants to know of a load: where the rows stand, and what their numbers name.</summary>
internal sealed class TableTrace
{
    public List<LinkUse> Links { get; } = [];
    public Dictionary<(string File, int Key), int> Lines { get; } = [];
}

internal readonly record struct LinkUse(string File, int Line, int Column, Link Link, int Id);
