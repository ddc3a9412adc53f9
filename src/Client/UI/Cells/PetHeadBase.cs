namespace Veloria.Client;

/// <summary>The cell of a pet.</summary>
public sealed class PetHeadBase : IconCell
{
    static readonly string[] stepFrames = ["01", "02", "04", "05", "07", "08", "10", "11", "12", "13", "14"];

    /// <summary>The frame tells the pet's step.</summary>
    public UISprite HeadBorder = null!;
    public UISprite HeadSpr = null!;
    [FromLayout] UISprite quailtyPic = null!;

    /// <summary>Marks a pet that guards a hero.</summary>
    public UISprite GuardIcon = null!;
    public UILabel LevelLab = null!;

    /// <summary>A note, as that the pet can be called.</summary>
    public UILabel? tipsLabel;
    [FromLayout] SceneObject quailtyObj = null!;
    [FromLayout] SceneObject? levelObj, getTipsObj, selectedObj;

    [Keep] int shown;

    static Dictionary<int, PBPetInfo> Owned => GameClient.Instance.PetData;

    /// <summary>A pet as its table describes it.</summary>
    public void InitBase(PetInfo petInfo, bool needTips, bool needDrag)
    {
        SetLevelActive(false);
        Show(petInfo, Owned.GetValueOrDefault(petInfo.mId), needTips, needDrag);
    }

    /// <summary>A pet as its record describes it. Whoever shows that it guards sets the mark afterwards.</summary>
    public void Init(PBPetInfo pbPetInfo, PetInfo petInfo, bool needTips, bool needDrag)
    {
        LevelLab.text = Digits(pbPetInfo.bases is [var level, ..] ? level : 0);
        Show(petInfo, pbPetInfo, needTips, needDrag);
    }

    void Show(PetInfo pet, PBPetInfo? record, bool needTips, bool needDrag)
    {
        shown = pet.mId;
        HideMarks();
        quailtyObj.Active = true;
        SetIcon(HeadSpr, pet.mHead);
        quailtyPic.SetQuality(pet.GetQualityName());
        SetKuangInfo(record);
        SetTouches(needTips, needDrag);
    }

    /// <summary>A place without a pet.</summary>
    public void SetEmpty()
    {
        HideMarks();
        SetEmptyIcon(HeadSpr);
        SetLevelActive(false);
        quailtyObj.Active = false;
    }

    void HideMarks()
    {
        GuardIcon.Enabled = false;
        SetTipsActive(false);
        SetSelectIconActive(false);
    }

    public void SetTipsActive(bool active) => getTipsObj?.Active = active;
    public void SetSelectIconActive(bool active) => selectedObj?.Active = active;
    public void SetLevelActive(bool active) => levelObj?.Active = active;

    public void ShowTips(string note) => ShowTag(getTipsObj, note);

    /// <summary>A pet that the player lacks is shown as a shadow.</summary>
    public void SetShadow(bool shadow)
    {
        ShowAsShadow(HeadSpr, shadow);
        Owner.Show("unknown", shadow);
    }

    /// <summary>The frame of the pet's step; a pet that the player lacks has the first.</summary>
    public void SetKuangInfo(PBPetInfo? pet)
    {
        var step = pet?.bases is [_, var reached, ..] ? reached : 0;
        HeadBorder.spriteName = "role_Qframe_" + (step >= 0 && step < stepFrames.Length ? stepFrames[step] : "00");
    }

    /// <summary>A pet that the player lacks leads to the sources of its pieces.</summary>
    public override void OnGetPressMessageOver(SceneObject pressed)
    {
        base.OnGetPressMessageOver(pressed);
        if (pressed.Name != Owner.Name || Owned.ContainsKey(shown) || PetTable.Instance.GetPetInfoById(shown) is not { } pet) return;
        GameClient.Instance.GetItemWay(Composing.PieceOf(pet), PetUI.Opened, DropType.PetKey);
        PetUI.Opened?.FatePetPetInfo = pet;
    }

    protected override void OpenTips(SceneObject pressed)
    {
        if (Owned.ContainsKey(shown)) TipsMesManager.Instance.OpenPetTips(shown, pressed, TipsUIType.T_TipsRewardBox);
    }
}
