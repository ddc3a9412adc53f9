using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>
/// The bones of a figure. All stand unturned at rest, so that "turn" in a clip means the figure's own axes: x bends
/// forward, y turns to the right, z leans to the left.
/// </summary>
sealed class Rig
{
    readonly List<(string Name, int Parent, Vector3 At)> bones = [];

    public int Count => bones.Count;

    /// <summary>Adds a bone at a place in the figure, below an earlier one.</summary>
    public Joint Add(string name, Joint? parent, Vector3 at)
    {
        bones.Add((name, parent?.First ?? -1, at));
        return new(bones.Count - 1);
    }

    public Joint this[string name] => Find(name) is >= 0 and var at ? new(at) : throw new ArgumentException($"There is no bone '{name}'.");
    public int Find(string name) => bones.FindIndex(bone => bone.Name == name);
    public Vector3 At(Joint bone) => bones[bone.First].At;

    public Matrix4x4[] Rest() => [.. bones.Select(bone => Matrix4x4.CreateTranslation(-bone.At))];

    /// <summary>Makes the objects that clips move, below the figure's root.</summary>
    public SceneObject[] Build(SceneObject root)
    {
        var made = new SceneObject[bones.Count];
        for (var i = 0; i < made.Length; i++)
        {
            var (name, parent, at) = bones[i];
            made[i] = SceneObject.Template(name);
            made[i].SetParent(parent < 0 ? root : made[parent], keepWorld: false);
            made[i].Position = parent < 0 ? at : at - bones[parent].At;
        }
        return made;
    }
}
