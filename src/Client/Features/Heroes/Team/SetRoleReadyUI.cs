using System.Numerics;

namespace Veloria.Client;

/// <summary>The pre-battle window: the team as it will fight, its lead hero and pet, and the start of every team fight.</summary>
public sealed partial class SetRoleReadyUI : UIBase<SetRoleReadyUI>
{
    internal const int TeamEmpty = 168, NoGuardPet = 2841;
    const int BarDepth = -100;

    [FromLayout] ShowModel[] showObjs = [];
    [FromLayout] float[] showObjsSize = [1.2f, 1.2f, 1, 1];
    [FromLayout] UISprite[] HeroBG = [], HeroBGType = [];
    [FromLayout] List<RoleHeadBase> RoleHeadList = [];
    public RadioButtonGroup radioButtonGroup = null!;
    [FromLayout] UILabel ForceLab = null!;
    [FromLayout] SceneObject Seal = null!;

    /// <summary>Marks the lead hero while the player holds the time card <see cref="CardID"/>.</summary>
    [FromLayout] UISprite buffTips = null!;
    [FromLayout] Vector3 bufftips_temp;
    [FromLayout] int CardID = 2;

    static readonly PressTable<SetRoleReadyUI> releases = new PressTable<SetRoleReadyUI>()
        .On("StartFight", static ui => ui.PressStart())
        .On("Edit", static ui => ui.Edit())
        .On("CloseUI", static ui => ui.CloseUI())
        .On("selPetBtn", static ui => ui.SetPetList())
        .On("closePetSel", static ui => ui.petSelPanel.Active = false)
        .On("unloadPetBtn", static _ => TcpSendBuf.Instance.PetInTeamRequest(0))
        .OnPrefix("Sel", static (ui, slot) => ui.PressSlot(slot))
        .OnPrefix("petItem", static (_, pet) => TcpSendBuf.Instance.PetInTeamRequest(pet));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        unloadPetBtn.Active = false;
        CheckShowBuffTip();
        SetShowRole();
        SetForceNum();
        FourHeroOpen();
        petSelPanel.Active = petItemObj.Active = false;
        SetPet();
        ReportOpened();
    }

    public void CheckShowBuffTip() =>
        buffTips.Owner.Active = Client.mReadyType != ReadyType.Ready_Grimhold
            && Client.HoldsCard(CardID);

    public void SetShowRole()
    {
        var team = Client.FormationList;
        for (var slot = 0; slot < showObjs.Length; slot++)
        {
            var hero = slot < team.Count ? Client.HeroData.GetValueOrDefault(team[slot]) : null;
            showObjs[slot].ModelSize = showObjsSize[slot];
            showObjs[slot].AddShowModel(hero?.hid ?? 0, "RoleUI/", hero?.suits ?? 0);
            RoleHeadList[slot].Owner.Active = HeroBGType[slot].Owner.Active = hero != null;
            if (hero != null) RoleHeadList[slot].SetHead(hero);
        }
        var lead = Client.GameSetting.SelHero;
        var gone = lead < 0 || lead >= team.Count;
        SetSelRole(gone ? 0 : lead);
        if (gone) Client.SaveData();
    }

    public void SetForceNum() => ForceLab.text = Digits(Client.teamPower);

    public void FourHeroOpen() => SealedSlot.Show(Seal, "BG", "BGTYPE");

    void PressSlot(int slot)
    {
        if (slot >= Client.FormationList.Count) return;
        SetSelRole(slot);
        showObjs[slot].PlayAniByName("interact00", true);
    }

    /// <summary>Marks the lead hero. The choice is stored with the next <see cref="GameClient.SaveData"/>.</summary>
    public void SetSelRole(int index)
    {
        for (var slot = 0; slot < HeroBG.Length; slot++)
            (HeroBG[slot].spriteName, HeroBGType[slot].spriteName) = slot == index ? ("F_control_1", "TX-1") : ("F_control_0", "TX-2");
        SetBuffTipsPos(HeroBG[index].Owner.Parent!);
        radioButtonGroup.SelectIndex(index);
        Client.GameSetting.SelHero = index;
    }

    public void SetBuffTipsPos(SceneObject target) =>
        buffTips.Owner.Position = (target.Position + bufftips_temp) with { Z = buffTips.Owner.Position.Z };

    // The formation window opens this one again by its name. This window therefore isn't put on the back-stack.
    void Edit()
    {
        DungeonReadyUI.Instance.OpenType = SetRoleType.SetRoleType_Fight;
        UIManager.Instance.OpenUI(UIName.DUNGEON_READY_UI);
        CloseSelf();
    }

    public void CloseUI() => CloseAndBack();
}
