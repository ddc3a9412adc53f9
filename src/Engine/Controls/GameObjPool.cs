namespace Veloria.Engine;

/// <summary>Says which template a cell was copied from; without it a cell can't be parked.</summary>
public sealed class GameObjKey : Component
{
    public SceneObject? key;
}

/// <summary>Keeps cells that lists gave back, so that filling a list again doesn't copy them again.</summary>
public sealed class GameObjPool : Component
{
    [Fresh] public SceneObject? GameObjManager;
    [Fresh] public Dictionary<SceneObject, List<SceneObject>> GameObjDic = [];

    /// <summary>The world's pool, or none until it has started.</summary>
    public static GameObjPool? Instance => World.Current.ExistingService<GameObjPool>();

    protected internal override void FirstFrame()
    {
        GameObjManager = new("GameObjManager") { Active = false };
        World.SetService(this);
    }

    /// <summary>Parks a cell as it is. False means that it has no key and the caller must destroy it.</summary>
    public bool addDestoryObj(SceneObject cell)
    {
        if (cell.Get<GameObjKey>()?.key is not { } key) return false;
        if (!GameObjDic.TryGetValue(key, out var parked)) GameObjDic[key] = parked = [];
        if (parked.Contains(cell)) return true;
        parked.Add(cell);
        cell.SetParent(GameObjManager, keepWorld: false);
        cell.Active = false;
        return true;
    }

    /// <summary>Destroys the parked cells of a template.</summary>
    public void Clear(SceneObject template)
    {
        if (!GameObjDic.Remove(template, out var parked)) return;
        foreach (var cell in parked) cell.DestroyNow();
    }

    /// <summary>Lets go of the templates that are gone, with what was parked for them.</summary>
    public void ClearDead()
    {
        foreach (var template in GameObjDic.Keys.Where(static template => !template.Alive).ToArray()) Clear(template);
    }

    /// <summary>The cell of a template that has been parked longest, or a new one that can be parked.</summary>
    public static SceneObject Take(SceneObject template)
    {
        if (Instance?.GameObjDic.GetValueOrDefault(template) is { } parked)
            while (parked.Count > 0)
            {
                var oldest = parked[0];
                parked.RemoveAt(0);
                if (oldest.Alive) return oldest;
            }
        var cell = template.Copy();
        cell.GetOrAdd<GameObjKey>().key = template;
        return cell;
    }
}
