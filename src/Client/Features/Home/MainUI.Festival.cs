namespace Veloria.Client;

// In the month of the spring festival the scene is decorated, and bangers go off now and then.
partial class MainUI
{
    const string FestivalDay = "1001005_Day", FestivalNight = "1001005_Night";

    public SceneObject FestivalParent = null!;
    [FromLayout] AudioSource[] F_BangerSource = [];

    /// <summary>Seconds between two sounds of one banger.</summary>
    public float SourceDelayMin = 5, SourceDelayMax = 20;

    public void IsFestivalDay(bool IsDay)
    {
        if (UIManager.Local(Client.GetSynNowTime()) is { Year: 2016, Month: 4 }) InspectChild(IsDay ? FestivalDay : FestivalNight);
        else FestiveObjDestory();
    }

    void InspectChild(string name)
    {
        FestiveObjDestory();
        AssetStore.Find<SceneObject>("FestivalHome/" + name)?.Copy(FestivalParent).Name = "FestivealObj";
        for (var banger = 0; banger < F_BangerSource.Length; banger++) ScheduleBanger(banger);
    }

    void FestiveObjDestory()
    {
        foreach (var decoration in FestivalParent.Children.ToArray()) decoration.DestroyNow();
        CancelScheduled(nameof(PlayBanger));
    }

    void ScheduleBanger(int banger) => Schedule(nameof(PlayBanger), World.Looks.Range(SourceDelayMin, SourceDelayMax), banger);

    void PlayBanger(int banger)
    {
        F_BangerSource[banger].Play();
        ScheduleBanger(banger);
    }
}
