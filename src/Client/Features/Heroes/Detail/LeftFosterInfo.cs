namespace Veloria.Client;

/// <summary>The foster page: what the foster levels give, what the modes cost, and the roll that waits to be kept.</summary>
public sealed class LeftFosterInfo : Component
{
    const string Gain = "[00ff00]", Same = "[ffffff]", Loss = "[ff0000]";

    /// <summary>The amounts now, and those at the cap.</summary>
    public AttributeRows attributes = null!;

    /// <summary>By attribute.</summary>
    public UILabel[] rollLabels = [];
    [FromLayout] SceneObject[] upIcons = [], downIcons = [];
    [FromLayout] TweenPosition[] positionArr = [];

    /// <summary>By mode.</summary>
    [FromLayout] UILabel[] propExpendLabels = [];
    [FromLayout] UILabel goldExpendLabel = null!, jewelExpendLabel = null!, ownFosterPorpLabel = null!;
    [FromLayout] SceneObject saveBtn = null!;
    public MobUIClickButton reqFosterBtn = null!;
    public SceneObject SuccessObj = null!, SuccessParent = null!;
    [FromLayout] UIGrid btnGrid = null!;

    int heroId;

    static GameClient Client => GameClient.Instance;

    public void SetRoleFosterInfo(int hid)
    {
        heroId = hid;
        ClearFasterInfo();
    }

    /// <summary>Shows the hero's foster values without a roll. "Faster" in these names stands for foster.</summary>
    public void ClearFasterInfo()
    {
        var window = RoleInfoUI.Instance;
        attributes.SetValues([.. Enumerable.Range(0, Fostering.Attributes).Select(i => Amount((RoleATTR)i, 0))], window.IsFosterResponse);
        window.IsFosterResponse = false;
        attributes.SetExtras(attribute => Digits(HeroMath.OfPoints(heroId, attribute, Fostering.MaxLevel(Client.PlayerInfo.level))));
        for (var i = 0; i < rollLabels.Length; i++)
        {
            rollLabels[i].text = "";
            UpOrDownIcon(i, 0);
        }
        ShowButtons(save: false, foster: true);
    }

    /// <summary>What the hero's foster level gives after a change.</summary>
    int Amount(RoleATTR attribute, int change) =>
        int.CreateSaturating(HeroMath.OfPoints(heroId, attribute, Client.HeroData[heroId].FosterLevel(attribute) + change));

    public void ExpendInfo(int mode, int count)
    {
        var held = Client.GetItemNum(Global.roleFosterItemId);
        ownFosterPorpLabel.text = held < Fostering.Modes[mode].Material * count ? Loss + Digits(held) : Digits(held);
        foreach (var (label, each) in propExpendLabels.Zip(Fostering.Modes)) label.text = Digits(each.Material * count);
        goldExpendLabel.text = Digits(Fostering.Modes[1].Gold * count);
        jewelExpendLabel.text = Digits(Fostering.Modes[2].Diamonds * count);
    }

    /// <param name="attrs">The changes of the three levels; empty for no roll.</param>
    public void NewFasterInfo(List<int> attrs)
    {
        ClearFasterInfo();
        if (attrs.Count < Fostering.Attributes) return;
        for (var i = 0; i < Fostering.Attributes; i++)
        {
            // A level can be worth less than a point.
            var gain = Amount((RoleATTR)i, attrs[i]) - Amount((RoleATTR)i, 0);
            rollLabels[i].text = $"{GetColor(gain, 0)}{Digits(gain)}[-]";
            UpOrDownIcon(i, gain);
            positionArr[i].Replay();
        }
        // A roll that only raises values must be kept, so the button for another roll is hidden.
        ShowButtons(save: true, foster: attrs.Min() < 0 || attrs.Max() == 0);
    }

    static string GetColor(int i, int baseValue) => i > baseValue ? Gain : i == baseValue ? Same : Loss;

    void UpOrDownIcon(int idx, int value) => (upIcons[idx].Active, downIcons[idx].Active) = (value > 0, value < 0);

    void ShowButtons(bool save, bool foster)
    {
        saveBtn.Active = save;
        reqFosterBtn.Owner.Active = foster;
        reqFosterBtn.ShowObstacle(RoleInfoUI.Instance.FosterObstacle);
        btnGrid.maxPerLine = save && foster ? 2 : 1;
        btnGrid.Reposition();
    }

    public void AddSuccess() => GainEffects.Play(SuccessObj, SuccessParent);
}
