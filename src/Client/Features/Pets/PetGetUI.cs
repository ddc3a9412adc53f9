namespace Veloria.Client;

/// <summary>The page of a pet that the player lacks: the charm that calls it, and all that it would bring.</summary>
public sealed class PetGetUI : Component
{
    const int BesidePets = 24001, Separator = 3003, GuardsHeroes = 3004, OnGuardWith = 3005, CharmMissing = 2813;
    const string Lacking = "[949494]", AttributeGap = "       ";

    [FromLayout] UILabel petInfoLab = null!, curAttrLab = null!;
    [FromLayout] SceneObject fatePrefab = null!, skillPrefab = null!;
    [FromLayout] UITable fateTable = null!, skillTable = null!, getTable = null!;
    [FromLayout] UIDraggablePanel dragpanel = null!;
    [FromLayout] ButtonEffect getBtnEffect = null!, btnEffect = null!;
    [FromLayout] ItemBase keyCell = null!;

    static GameClient Client => GameClient.Instance;

    public void SetPetInfo(PetInfo pet)
    {
        petInfoLab.text = pet.mDes;
        ShowCharm(pet);
        var attributes = PetAttrTable.Instance.GetPetAttrById(pet.mAttrId)?.roleAttrDic
            .Select(static growth => Client.GetAttrStr((int)growth.Key, growth.Value.mId, bAttrColor: true));
        curAttrLab.text = string.Join('\n', attributes?.Chunk(2).Select(static pair => string.Join(AttributeGap, pair)) ?? []);
        fateTable.Fill(fatePrefab, PetFates.Of(pet.mId), static (block, fate) =>
        {
            block.SetText("title", fate.mName);
            block.SetText("content", Condition(fate) + PetTexts.Bonus(fate));
        });
        PetStepUI.FillSkills(skillTable, skillPrefab, pet.mId, reached: -1);
        getTable.Reposition();
        dragpanel.ResetPosition();
    }

    void ShowCharm(PetInfo pet)
    {
        var charms = Client.GetItemNum(pet.mKeyId);
        var composable = charms == 0 && PetOrder.HasPieces(pet);
        btnEffect.Owner.Name = $"itemBase{pet.mKeyId}";
        keyCell.ItemBaseInit(ItemInfoTable.Instance.getItemData(pet.mKeyId), charms, needTips: false, needDrag: false);
        keyCell.ItemSprite.color = keyCell.ItemBackSpreite.color = charms > 0 ? Color.White : Color.Grey;
        keyCell.ShowTips(Dialogs.Text(Texts.Combine));
        keyCell.GetTipObj?.Active = composable;
        btnEffect.SetHideShow(composable);
        getBtnEffect.SetHideShow(charms > 0);
        getBtnEffect.Get<MobUIClickButton>()!.ShowObstacle(PetOrder.HasCharm(pet) ? "" : Dialogs.Text(CharmMissing));
    }

    static string Condition(PetFate fate)
    {
        var pets = string.Join(Dialogs.Text(Separator),
            PetTexts.NamedPets(fate).Select(static pet => Client.PetData.ContainsKey(pet.mId) ? pet.mName : $"{Lacking}{pet.mName}[-]"));
        return fate.mFateType switch
        {
            PetFateType.GET => Dialogs.Text(BesidePets, ("$", pets)),
            PetFateType.FORMATION => Dialogs.Text(OnGuardWith, ("$", pets)),
            PetFateType.POSTION or PetFateType.SEX => Dialogs.Text(GuardsHeroes, ("$", PetTexts.HeroTrait(fate)?.Name ?? "")),
            _ => "",
        };
    }
}
