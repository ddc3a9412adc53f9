namespace Veloria.Client;

/// <summary>The page of a pet's fates: for each whether it is active, what it gives, and the pets or the kind of hero that it needs.</summary>
public sealed class PetFateUI : Component
{
    const int ActiveWord = 6205, NeedsPets = 2851, NeedsHero = 2852, NeedsGuards = 2853;

    [FromLayout] SceneObject fatePrefab = null!;
    [FromLayout] UIGrid fateGrid = null!;
    [FromLayout] Color fateActiveColor = new(0, 1, 0), fateUnactiveColor = new(0.5f, 0.5f, 0.5f);

    static GameClient Client => GameClient.Instance;

    public void SetFate(int petId) => fateGrid.Fill(fatePrefab, PetFates.Of(petId), (block, fate) => Show(block, fate, petId));

    void Show(SceneObject block, PetFate fate, int pet)
    {
        var active = Client.PetFates.IsActive(fate, pet);
        var needs = fate.mFateType switch { PetFateType.GET => NeedsPets, PetFateType.FORMATION => NeedsGuards, _ => NeedsHero };
        block.SetText("title", active ? $"{Cost.Enough}{fate.mName} ({Dialogs.Text(ActiveWord)})[-]" : $"[ffff00]{fate.mName}{Dialogs.Text(needs)}[-]");
        var content = block.FindDeep("content")!.Get<UILabel>()!;
        content.text = PetTexts.Bonus(fate);
        content.color = active ? fateActiveColor : fateUnactiveColor;

        var trait = PetTexts.HeroTrait(fate);
        block.Show("guardRelation", trait != null);
        if (trait is var (name, sprite))
        {
            block.SetText("traitName", name);
            block.SetSprite("traitSign", sprite);
        }

        var heads = block.GetBelow<UIGrid>(inactive: true)!;
        heads.Fill(heads.Owner.Children[0], PetTexts.NamedPets(fate), ShowHead, static named => $"Pet{named.mId}");
    }

    static void ShowHead(SceneObject cell, PetInfo pet)
    {
        var head = cell.Get<PetHeadBase>()!;
        var lacking = !Client.PetData.ContainsKey(pet.mId);
        head.InitBase(pet, needTips: true, needDrag: false);
        head.SetShadow(lacking);
        cell.Get<MobUIClickButton>()!.mCheckDrag = lacking;
    }
}
