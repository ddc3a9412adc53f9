namespace Veloria.Client;

// Behind the team it is day or night, as on the server. The night is painted over the day and fades in and out.
partial class MainUI
{
    const int Sunrise = 7, Sunset = 19, Width = 1440, Height = 768;
    const float LeastDensity = 1, MostDensity = 2;

    public MeshRenderer DayBG = null!, NightBG = null!;

    /// <summary>Holds what moves in the scene by day or by night.</summary>
    [FromLayout] SceneObject DayParent = null!;

    /// <summary>How much of the way a fade goes with each step.</summary>
    [FromLayout] float AddFloat = 0.05f;

    [Fresh] public bool IsDay = true, ChangeAlp;
    bool IsFirst = true, ChangeIsAdd = true;

    /// <summary>How much of the night shows, 0..1.</summary>
    float IFloat;
    [Fresh] public SceneObject? DayObj, NightObj;

    static bool IsDayNow => UIManager.Instance.GetHourTime(Client.GetSynNowTime()) is >= Sunrise and < Sunset;

    /// <summary>Shows the hour as it is, without a fade.</summary>
    void InitializeBG()
    {
        IsFirst = ChangeAlp = false;
        IsDay = IsDayNow;
        addDayObj(IsDay);
        ShowNight(IsDay ? 0 : 1);
    }

    public void IsChangeBG()
    {
        IsFestivalDay(IsDayNow);
        if (IsFirst || IsDayNow == IsDay) InitializeBG();
        else if (IsDay) DayToNight();
        else NightToDay();
    }

    public void DayToNight() => Fade(toNight: true);
    public void NightToDay() => Fade(toNight: false);

    /// <summary>Has the next dusk or dawn come by itself, not only when the scene is opened.</summary>
    public void TimeLate()
    {
        if (IsDayNow) Schedule(nameof(DayToNight), UIManager.Instance.GetSeconds(Sunrise));
        else Schedule(nameof(NightToDay), UIManager.Instance.GetSeconds(Sunset) % (float)TimeSpan.SecondsPerDay);
    }

    public void Cancel()
    {
        CancelScheduled(nameof(DayToNight));
        CancelScheduled(nameof(NightToDay));
    }

    void Fade(bool toNight)
    {
        ChangeAlp = true;
        ChangeIsAdd = toNight;
        addDayObj(!toNight);
        ShowNight(toNight ? 0 : 1);
    }

    void AChange(bool IsAdd)
    {
        ShowNight(Math.Clamp(IFloat + (IsAdd ? AddFloat : -AddFloat), 0, 1));
        if (IFloat != (IsAdd ? 1 : 0)) return;
        IsDay = !IsAdd;
        ChangeAlp = false;
    }

    void ShowNight(float share)
    {
        IFloat = share;
        Show(DayBG, "Main/Day", share < 1);
        Show(NightBG, "Main/Night", share > 0);
        NightBG.OwnMaterial?.SetColor("_Color", Color.White.With(share));
    }

    void Show(MeshRenderer backdrop, string scene, bool seen)
    {
        backdrop.Enabled = seen;
        // Painting takes a while, and without a window nobody would see it.
        if (World.ExistingService<IImagePainter>() == null) return;
        var density = Math.Clamp(1 / World.Service<WindowSpace>().Zoom, LeastDensity, MostDensity);
        if (!seen || backdrop.CommonMaterial?.MainTexture?.Height == (int)(Height * density)) return;
        if (AssetStore.Find<SceneObject>(scene) is not { } painted) return;
        backdrop.mesh ??= Sheet();
        backdrop.CommonMaterial ??= new("Scene");
        backdrop.OwnMaterial!.MainTexture = ScenePicture.Paint(painted, new(Width, Height), density);
    }

    static Mesh Sheet() => new("backdrop")
    {
        Points = [new(-Width / 2, Height / 2, 0), new(Width / 2, Height / 2, 0), new(Width / 2, -Height / 2, 0), new(-Width / 2, -Height / 2, 0)],
        Uvs = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)],
        Triangles = [0, 1, 2, 0, 2, 3],
    };

    /// <summary>On very wide screens the backdrop is stretched.</summary>
    void FitBackdrop()
    {
        var wide = (World.Service<WindowSpace>().Width + 2 * (DragObj?.MaxPos ?? 0)) / Width;
        DayBG.Owner.Scale = NightBG.Owner.Scale = new(MathF.Max(wide, 1), 1, 1);
    }

    /// <summary>Brings what moves by day or by night, and takes the other away.</summary>
    public void addDayObj(bool isday)
    {
        if (isday) Change(ref DayObj, "home_day", ref NightObj);
        else Change(ref NightObj, "home_night", ref DayObj);

        void Change(ref SceneObject? coming, string effect, ref SceneObject? going)
        {
            coming ??= AssetStore.Find<SceneObject>("Effect/" + effect)?.Copy(DayParent);
            coming?.SetLayer(Owner.Layer);
            going?.Destroy();
            going = null;
        }
    }
}
