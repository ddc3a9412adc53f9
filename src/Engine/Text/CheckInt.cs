namespace Veloria.Engine;

/// <summary>Puts an object and everything below it on whole units when asked to.</summary>
public sealed class CheckInt : Component
{
    public bool bAdd;

    protected internal override void Frame()
    {
        if (!bAdd) return;
        bAdd = false;
        CheckChildInt(Owner);
    }

    public static void CheckChildInt(SceneObject? target)
    {
        if (target == null) return;
        var at = target.Position;
        target.Position = new(MathF.Ceiling(at.X), MathF.Ceiling(at.Y), MathF.Ceiling(at.Z));
        foreach (var child in target.Children) CheckChildInt(child);
    }
}
