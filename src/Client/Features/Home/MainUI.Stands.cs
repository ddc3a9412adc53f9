namespace Veloria.Client;

// Four places for the heroes of the team and their pets.
partial class MainUI
{
    const int Places = 4, NoticeWidth = 133;

    public ShowModel[] showObjs = [];
    public ShowPetModel[] showPetObjs = [];
    public UILabel[] heroNames = [];

    /// <summary>How large the heroes stand.</summary>
    [FromLayout] float[] showObjsSize = [1.1f, 1.1f, 0.9f, 0.9f];
    [FromLayout] string levelColor = "[ffffff-606060]", nameColor = "[ffffff-00ff00]";

    /// <summary>The template of what marks a free place.</summary>
    [FromLayout] LightArray LightArray_ = null!;

    [Fresh] public readonly List<SceneObject> LightArrayList = [];

    /// <summary>Shows the team as it is now. Heroes who stand there already only begin to stand anew.</summary>
    public void SetShow()
    {
        ClearMarkers();
        for (var place = 0; place < Places; place++)
            if (place < Client.FormationList.Count && Client.HeroData.GetValueOrDefault(Client.FormationList[place]) is { } hero) ShowHero(place, hero);
            else ShowFree(place);
    }

    void ClearMarkers()
    {
        foreach (var marker in LightArrayList) marker.Destroy();
        LightArrayList.Clear();
    }

    void ShowHero(int place, PBBaseHeroInfo hero)
    {
        showObjs[place].ModelSize = showObjsSize[place];
        showObjs[place].AddShowModel(hero.hid, "RoleUI/", hero.suits);
        ShowLevel(place, hero);
        showPetObjs[place].AddShowModel(hero.GuardPet(), true);
    }

    /// <summary>Levels can rise while another window is open.</summary>
    public void ShowLevels()
    {
        for (var place = 0; place < Math.Min(Places, Client.FormationList.Count); place++)
            if (Client.HeroData.GetValueOrDefault(Client.FormationList[place]) is { } hero) ShowLevel(place, hero);
    }

    void ShowLevel(int place, PBBaseHeroInfo hero)
    {
        if (RoleTable.Instance.getRoleData(hero.hid) is { } row)
            ShowName(place, $"{levelColor}Lv.{hero.Level()}[-] {nameColor}{row.mName}[-]");
    }

    /// <summary>The label's parent is its plate.</summary>
    void ShowName(int place, string name) => (heroNames[place].text, heroNames[place].Owner.Parent!.Active) = (name, name != "");

    void ShowFree(int place)
    {
        showObjs[place].AddShowModel(0, "RoleUI/", 0);
        showPetObjs[place].RemoveModel();
        ShowName(place, "");
        var copy = LightArray_.Owner.Copy(showObjs[place].Owner);
        copy.Active = true;
        copy.Position = default;
        LightArrayList.Add(copy);

        var marker = copy.Get<LightArray>()!;
        var open = place < Client.OpenTeamSlots;
        marker.LabelParent?.Active = !open;
        marker.AddBtn?.Active = open;
        marker.AddBtn?.Parent?.Get<BoxCollider>()?.Enabled = open;
        if (open || marker.ShowLabel is not { } notice) return;
        notice.lineWidth = NoticeWidth;
        notice.text = SealedSlot.Notice;
    }
}
