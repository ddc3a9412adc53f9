using System.Numerics;

namespace Veloria.Client;

/// <summary>Puts a shot before the main camera and plays it.</summary>
public sealed class FilmStage : IDisposable
{
    /// <summary>Narrow screens show a little less of the width, and more of the height; very wide ones show more of the width.</summary>
    const float WideAspect = 16 / 9f, NarrowWidth = 0.88f;

    /// <summary>Who stands lower stands nearer to the camera.</summary>
    const float Depth = 1300, DepthPerHeight = 4;

    const float Blend = 0.25f;

    /// <summary>Units a second at which running looks right; whoever is slower moves the legs more slowly.</summary>
    const float RunSpeed = 420, LeastPace = 0.5f;

    sealed class Player(FilmActor actor, SceneObject place, SceneObject model)
    {
        public readonly FilmActor Actor = actor;
        public readonly SceneObject Place = place, Model = model;
        public readonly Animation? Clips = model.Get<Animation>();
        public Vector2 From = actor.At, To = actor.At;
        public float Left, Arrives = -1;
    }

    readonly FilmShot shot;
    readonly SceneObject root = new("Film");
    readonly List<Player> players = [];
    readonly List<(SceneObject Layer, float Factor, Vector3 Home)> layers = [];
    readonly List<FilmCue> cues;

    public FilmStage(FilmShot shot)
    {
        this.shot = shot;
        cues = [.. shot.Cues.OrderBy(static cue => cue.Time)];
        foreach (var layer in AssetStore.Find<SceneObject>(shot.Land)?.Copy(root).Children ?? [])
            if (SceneManager.SpeedOf(layer.Name) is { } factor) layers.Add((layer, factor, layer.Position));
        foreach (var actor in shot.Actors) Put(actor);
        Show(0);
    }

    void Put(FilmActor actor)
    {
        if (AssetStore.Find<SceneObject>(actor.Asset) is not { } asset) return;
        var place = new SceneObject(actor.Name, root);
        var model = asset.Copy(place);
        if (model.GetBelow<SkinnedMeshRenderer>() is { } skin)
        {
            skin.OwnMaterial?.SetColor("_Color", shot.Light);
            AssetStore.Find<SceneObject>("Effect/plain_shadow")?.Copy(place);
        }
        players.Add(new(actor, place, model));
        Turn(players[^1], actor.FacesLeft);
        Move(players[^1], actor.At);
    }

    static void Turn(Player player, bool left)
    {
        EffectCopies.Face(player.Place, !left);
        player.Place.Scale *= player.Actor.Size;
    }

    static void Move(Player player, Vector2 to) => player.Place.Position = new(Depth - to.Y * DepthPerHeight, to.Y, to.X);

    /// <param name="time">Seconds since the shot began.</param>
    public void Show(float time)
    {
        while (cues is [var cue, ..] && cue.Time <= time)
        {
            cues.RemoveAt(0);
            Act(cue);
        }
        foreach (var player in players) Walk(player, time);
        Aim(shot.LookAt(time));
    }

    void Act(FilmCue cue)
    {
        if (cue.Actor == "")
        {
            if (AssetStore.Find<SoundClip>("Sound/" + cue.Action) is { } clip)
                World.Current.ExistingService<ISoundDevice>()?.Play(clip, cue.Words is [var volume, ..] ? Film.Number(volume) : 1, loop: false);
            return;
        }
        if (players.Find(player => player.Actor.Name == cue.Actor) is not { } player) return;
        switch (cue.Action)
        {
            case "left" or "right": Turn(player, cue.Action == "left"); break;
            case "show" or "hide":
                if (player.Model.FindDeep(cue.Words[0]) is { } node) node.Active = cue.Action == "show";
                else Warn(cue);
                break;
            case "clip":
                if (player.Clips?.CrossFade(cue.Words[0], Blend) != true || !player.Clips.CrossFadeQueued(cue.Words.ElementAtOrDefault(1) ?? "stand00", Blend))
                    Warn(cue);
                break;
            case "go":
                player.From = new(player.Place.Position.Z, player.Place.Position.Y);
                player.To = new(Film.Number(cue.Words[0]), Film.Number(cue.Words[1]));
                Turn(player, player.To.X < player.From.X);
                player.Left = cue.Time;
                player.Arrives = cue.Time + Film.Number(cue.Words[2]);
                player.Clips?.SetSpeed("run00", Math.Max(LeastPace, Vector2.Distance(player.From, player.To) / (player.Arrives - player.Left) / RunSpeed));
                player.Clips?.CrossFade("run00", Blend);
                break;
        }
    }

    void Warn(FilmCue cue) => Log.WarnOnce($"Film, {shot.Land}: '{cue.Actor}' has no '{string.Join(' ', cue.Words)}' to {cue.Action}.");

    static void Walk(Player player, float time)
    {
        if (player.Arrives < 0) return;
        var way = Math.Clamp((time - player.Left) / (player.Arrives - player.Left), 0, 1);
        Move(player, Vector2.Lerp(player.From, player.To, way));
        if (way < 1) return;
        player.Arrives = -1;
        player.Clips?.CrossFade("stand00", Blend);
    }

    void Aim(Vector3 look)
    {
        var camera = StartScene.MainCamera;
        var aspect = Global.UIscreenWidth / Global.UIscreenHeight;
        camera.Owner.Position = camera.Owner.Position with { Y = look.Y, Z = look.X };
        camera.OrthoSize = look.Z / 2 * (aspect < WideAspect - 0.2f ? NarrowWidth : 1) / Math.Min(aspect, WideAspect);
        // Parallax: the farther a layer is, the less it moves with the camera, and the less it grows when the camera zooms in.
        var zoom = Global.orthographicSize / camera.OrthoSize;
        foreach (var (layer, factor, home) in layers)
        {
            // Layers with factor 1 keep their size: they also hold the weather effects, which fit themselves to the camera.
            var size = factor >= 1 ? 1 : (1 + (zoom - 1) * (1 - factor)) / zoom;
            var follows = 1 - size * (1 - factor);
            layer.Position = new(home.X, look.Y * follows + home.Y * size, look.X * follows);
            layer.Scale = new(size);
        }
    }

    public void Dispose()
    {
        root.Destroy();
        FightCamera.Calm();
    }
}
