using System.Numerics;

namespace Veloria.Client;

// The ring of stands, and the panel that describes the hero at its front.
partial class AidUI
{
    const int StepWord = 8;

    [FromLayout] SceneObject modelParent = null!;
    public AidFormation[] showModels = [];

    /// <summary>Degrees a second, and degrees from one stand to the next.</summary>
    [FromLayout] float rotationSpeed = 180, rotationMaxAngle = 90;

    [FromLayout] SceneObject heroInfoObj = null!;
    [FromLayout] UILabel heroNameLab = null!, heroStepLab = null!, heroTypeLab = null!, baseAttrLab = null!, stepAttrLab = null!;

    /// <summary>The slot at the front.</summary>
    [Fresh] public int heroPos;
    [Fresh] public bool bRotation;

    readonly Swipe swipe = new();
    float rotationAngle, originalAngle;
    int direction = 1;

    public void SetFromationHero()
    {
        for (var slot = 0; slot < showModels.Length; slot++)
        {
            var stand = showModels[slot];
            stand.RemoveModel();
            if (formationDic[slot] > 0) stand.AddShowModel(formationDic[slot]);
            else if (slot < openPosNum) stand.SetUnAddHero();
            else stand.SetUnOpen();
        }
    }

    public void InitModelPos(int front = 0)
    {
        bRotation = false;
        heroPos = front;
        swipe.Press();
        TurnRing(-front * rotationMaxAngle);
    }

    public void OnPress(bool down)
    {
        if (down) swipe.Press();
        else if (swipe.Release() is not 0 and var page) Next(-page);
    }

    public void OnDrag(Vector2 by) => swipe.Drag(by);

    /// <summary>Turns the ring by one stand, unless it is turning: with 1 the slot before comes to the front.</summary>
    public void Next(int dir)
    {
        if (bRotation) return;
        rotationAngle = 0;
        originalAngle = modelParent.Rotation.Z;
        direction = dir;
        bRotation = true;
        heroPos = (heroPos - dir + formationDic.Length) % formationDic.Length;
    }

    protected override void Frame()
    {
        if (!bRotation) return;
        rotationAngle += Time.Delta * rotationSpeed * direction;
        if (MathF.Abs(rotationAngle) >= rotationMaxAngle)
        {
            rotationAngle = rotationMaxAngle * direction;
            bRotation = false;
            SetAidHeroInfo();
        }
        TurnRing(originalAngle + rotationAngle);
    }

    void TurnRing(float angle)
    {
        modelParent.Rotation = modelParent.Rotation with { Z = angle };
        foreach (var stand in showModels) stand.Owner.WorldRotation = Quaternion.Identity;
    }

    public void SetAidHeroInfo()
    {
        var hid = formationDic[heroPos];
        var aid = AidHeroTable.Instance.GetAidHeroById(hid);
        heroInfoObj.Active = aid != null;
        if (aid == null) return;
        var step = Client.HeroData[hid].Step();
        heroNameLab.text = RoleTable.Instance.getRoleData(hid)?.mName ?? "";
        heroStepLab.text = $"{Dialogs.Text(StepWord)} + {step}";
        SetHeroType(heroTypeLab, aid.mHeroType, false);
        baseAttrLab.text = BonusText(aid, aid.mAttrNum);
        stepAttrLab.text = BonusText(aid, aid.mStepAppend * step);
    }
}
