namespace Veloria.Client;

/// <summary>Plays a film over the whole screen. Any touch and any key ends it.</summary>
public sealed class FilmUI : UIBase<FilmUI>
{
    const float CaptionFade = 0.5f;

    [FromLayout] UISprite shade = null!;
    [FromLayout] UILabel caption = null!;
    [FromLayout] AudioSource music = null!;

    string FilmName = "Opening";

    /// <summary>Hidden while the film runs.</summary>
    SceneObject? Behind;
    Action? WhenOver;

    readonly Queue<string> coming = [];
    Film? film;
    FilmStage? stage;
    int shot;
    float time, cameraSize;
    System.Numerics.Vector3 cameraPlace;

    public static void Play(string name, SceneObject? behind, Action? whenOver = null)
    {
        (Instance.FilmName, Instance.Behind, Instance.WhenOver) = (name, behind, whenOver);
        UIManager.Instance.OpenUI(UIName.FILM_UI);
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => CloseSelf();

    public override void OpenWindow()
    {
        base.OpenWindow();
        Behind?.Active = false;
        MusicManager.Instance.StopPlay();
        (cameraPlace, cameraSize) = (StartScene.MainCamera.Owner.Position, StartScene.MainCamera.OrthoSize);
        shade.alpha = 1;
        caption.text = "";
        shot = -1;
        film = AssetStore.Find<Film>("Film/" + FilmName);
        coming.Clear();
        foreach (var asset in film?.Assets ?? []) coming.Enqueue(asset);
    }

    public override void CloseWindow()
    {
        if (!isOpen) return;
        stage?.Dispose();
        stage = null;
        film = null;
        music.Stop();
        (StartScene.MainCamera.Owner.Position, StartScene.MainCamera.OrthoSize) = (cameraPlace, cameraSize);
        Behind?.Active = true;
        MusicManager.Instance.PlayMusic(MusicType.Misic_Login, bReplay: true);
        MusicManager.Instance.SetVolume(InitGame.TitleVolume);
        base.CloseWindow();
        WhenOver?.Invoke();
    }

    protected override void Frame()
    {
        var keys = World.Service<Keyboard>().Strokes;
        for (var i = 0; i < keys.Count; i++)
            if (!keys[i].Repeated) CloseSelf();
        if (!isOpen) return;
        // One a frame behind the black picture, so that no shot has to wait for its actors.
        if (coming.TryDequeue(out var asset)) AssetStore.Find<SceneObject>(asset);
        else Run();
    }

    void Run()
    {
        time += World.Time.RealDelta;
        if (shot < 0 || time >= film!.Shots[shot].Seconds) Cut();
        if (stage == null) return;
        stage.Show(time);
        var now = film!.Shots[shot];
        shade.alpha = 1 - Part(time, 0, now.Seconds, now.FadeIn, now.FadeOut);
        caption.alpha = 0;
        foreach (var line in now.Captions)
        {
            if (time < line.From || time >= line.To) continue;
            caption.text = line.Text;
            caption.alpha = Part(time, line.From, line.To, CaptionFade, CaptionFade);
        }
    }

    void Cut()
    {
        stage?.Dispose();
        stage = null;
        if (shot < 0)
        {
            music.clip = film is { Music: not "" } ? AssetStore.Find<SoundClip>(film.Music) : null;
            music.Play();
        }
        // Time beyond the end of the last shot counts for the next one, so that the film stays in step with the music.
        time = shot < 0 ? 0 : time - film!.Shots[shot].Seconds;
        if (++shot >= (film?.Shots.Count ?? 0)) CloseSelf();
        else stage = new(film!.Shots[shot]);
    }

    /// <summary>Grows from 0 to 1 at the beginning of a time and falls back at its end.</summary>
    static float Part(float time, float from, float to, float rise, float fall) =>
        Math.Clamp(Math.Min(rise > 0 ? (time - from) / rise : 1, fall > 0 ? (to - time) / fall : 1), 0, 1);
}
