using System.Numerics;

namespace Veloria.Client;

/// <summary>An effect's script that does its work just as well when its object is shown again after a rest in the pool: it starts anew.</summary>
public interface IReusableScript;

/// <summary>Makes and removes the effect objects of a fight. Those that can start over are reused instead of copied again.</summary>
public static class EffectCopies
{
    /// <summary>Whatever faces towards falling z is turned round and mirrored, so that the camera still sees its front.</summary>
    public static readonly Vector3 RightRota = new(0, 180, 0), RightScale = new(-1, 1, 1);

    sealed class Reusable : Dictionary<SceneObject, bool>
    {
        public readonly List<IReusableScript> Scripts = [];
    }

    /// <summary>The row of an effect and its asset; false when either is missing.</summary>
    public static bool Find(int id, out EffectInfo row, out SceneObject asset)
    {
        row = EffectInfoTable.Instance.getEffectInfo(id)!;
        asset = (row == null ? null : DownloadManager.Instance.getObj(row.mEffectRes) as SceneObject)!;
        return asset != null;
    }

    /// <summary>An active copy below a parent, at a local place.</summary>
    public static SceneObject Make(SceneObject asset, SceneObject parent, Vector3 at)
    {
        var copy = CanReuse(asset) ? GameObjPool.Take(asset) : asset.Copy();
        copy.SetParent(parent, keepWorld: false);
        copy.Position = at;
        copy.Rotation = default;
        copy.Scale = Vector3.One;
        copy.Active = true;
        return copy;
    }

    public static void Remove(SceneObject? copy)
    {
        if (copy is not { Alive: true }) return;
        if (GameObjPool.Instance?.addDestoryObj(copy) != true)
        {
            copy.Destroy();
            return;
        }
        var scripts = World.Current.Service<Reusable>().Scripts;
        copy.AllBelow(scripts, inactive: true);
        foreach (var script in scripts) ((Component)script).StartOver();
        scripts.Clear();
    }

    /// <summary>Drops the copies that rest, and with them the effects of fights that are over.</summary>
    public static void Clear()
    {
        var known = World.Current.Service<Reusable>();
        foreach (var asset in known.Keys) GameObjPool.Instance?.Clear(asset);
        known.Clear();
    }

    /// <summary>Turns an object to face growing z (<paramref name="left"/>, the left side's way) or falling z.</summary>
    public static void Face(SceneObject thing, bool left)
    {
        thing.Rotation = left ? default : RightRota;
        thing.Scale = left ? Vector3.One : RightScale;
    }

    public static float Depth(EffectInfo row, float own) => row.mEffectDepth switch
    {
        EffectDepth.Depth_Front => Global.FrontPos,
        EffectDepth.Depth_Back => Global.BackPos,
        _ => own,
    };

    // Most scripts leave traces that a second start would add to; these components don't.
    static bool CanReuse(SceneObject asset)
    {
        var known = World.Current.Service<Reusable>();
        if (!known.TryGetValue(asset, out var can))
            known[asset] = can = asset.AllBelow<Component>(inactive: true)
                .TrueForAll(static part => part is EffectVisual or MeshRenderer or AudioSource or Animation or IReusableScript);
        return can;
    }
}
