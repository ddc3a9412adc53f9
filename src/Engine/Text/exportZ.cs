namespace Veloria.Engine;

/// <summary>Writes the depths of an object and its ancestors to the log, at start and whenever its own changes.</summary>
public sealed class exportZ : Component
{
    const string Divider = "=================我是华丽的分割线=========================";

    public float posZ;

    protected internal override void FirstFrame()
    {
        posZ = Owner.WorldPosition.Z;
        Log.Debug(Line(Owner, "StartZ:"));
        Ancestors("ParnetStartZ:");
    }

    protected internal override void Frame()
    {
        if (Owner.WorldPosition.Z == posZ) return;
        posZ = Owner.WorldPosition.Z;
        Ancestors("ParnetChangeZ:");
    }

    void Ancestors(string what)
    {
        for (var at = Owner.Parent; at != null; at = at.Parent) Log.Debug(Line(at, what));
        Log.Debug(Divider);
    }

    static string Line(SceneObject at, string what) => FormattableString.Invariant($"{at.Name}{what}{at.WorldPosition.Z}");
}
