namespace Veloria.Rules;

/// <summary>Names for the places in a hero's record. What a short record lacks reads as 0.</summary>
public static class HeroRecord
{
    const int FirstGuardSlot = 0;

    public static int Level(this PBBaseHeroInfo hero) => hero.levels.ElementAtOrDefault(0)?.level ?? 0;

    public static int TrainingLevel(this PBBaseHeroInfo hero) => hero.levels.ElementAtOrDefault(1)?.level ?? 0;

    /// <summary>How full a level's bar is, 0 to 1.</summary>
    public static float Share(this PBLevelInfo level) => Math.Min((float)level.curExp / Math.Max(level.maxExp, 1), 1);

    /// <summary>Stars × 10 + the level within the star.</summary>
    public static int Awakening(this PBBaseHeroInfo hero) => hero.bases.ElementAtOrDefault(0);

    public static int Step(this PBBaseHeroInfo hero) => hero.bases.ElementAtOrDefault(1);

    /// <param name="attribute">Life, attack or defence.</param>
    public static int FosterLevel(this PBBaseHeroInfo hero, RoleATTR attribute) => hero.bases.ElementAtOrDefault(2 + (int)attribute);

    /// <summary>The pet in the first guard slot, which alone may follow the team into a fight; 0 for none.</summary>
    public static int GuardPet(this PBBaseHeroInfo hero) => hero.pets.Find(static pet => pet.key == FirstGuardSlot)?.value ?? 0;
}
