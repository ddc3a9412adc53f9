namespace Veloria.Client;

/// <summary>Texts about a pet that several windows show.</summary>
static class PetTexts
{
    const int BonusWord = 2808, FatesHeading = 24000, Women = 2859, Men = 2860, FrontRow = 46;

    /// <summary>The attributes that the pages compare.</summary>
    public static readonly RoleATTR[] Main = [RoleATTR.ATTR_LIFE, RoleATTR.ATTR_ATTACK, RoleATTR.ATTR_DEFEND];

    static GameClient Client => GameClient.Instance;

    /// <summary>A line each, with the active fates.</summary>
    public static string MainAttributes(PetInfo pet, int step, int level)
    {
        var values = PetAttributes.Of(pet, step, level, Client.PetFates);
        return string.Join('\n', Main.Where(values.ContainsKey).Select(attribute => Client.GetAttrStr((int)attribute, values[attribute], bAttrColor: true)));
    }

    public static string GoldPrice(int gold) => $"{Client.GetLabelEnoughColor(gold, Client.Holds(Currencies.Gold))}{Client.GetNumeral(gold)}[-]";

    public static string NameWithStep(PetInfo pet) => WithPlus(pet.mName, Client.PetData.GetValueOrDefault(pet.mId)?.Step() ?? 0);

    /// <summary>The names of the fates below a heading, a line each, coloured by whether they are active.</summary>
    public static string FateNames(int pet) => string.Join('\n',
        PetFates.Of(pet).Select(fate => $"{(Client.PetFates.IsActive(fate, pet) ? Cost.Enough : Cost.Short)}{fate.mName}[-]").Prepend(Dialogs.Text(FatesHeading)));

    public static string Bonus(PetFate fate) => Dialogs.Text(BonusWord) + Client.AttributeList(fate.mAttrs);

    public static IEnumerable<PetInfo> NamedPets(PetFate fate) => fate.mFateIds.Select(PetTable.Instance.GetPetInfoById).OfType<PetInfo>();

    /// <summary>The kind of hero that a fate asks for, with its badge; null for fates that ask for pets.</summary>
    public static (string Name, string Sprite)? HeroTrait(PetFate fate) => (fate.mFateType, fate.mFateIds) switch
    {
        (PetFateType.SEX, [0, ..]) => (Dialogs.Text(Women), "Pet-women"),
        (PetFateType.SEX, [1, ..]) => (Dialogs.Text(Men), "Pet-man"),
        (PetFateType.POSTION, [>= 1 and <= 3 and var type, ..]) => (Dialogs.Text(FrontRow + type - 1), $"BZ-{type}"),
        _ => null,
    };
}
