using System.Numerics;
using System.Text;

namespace Veloria.Engine.Maps;

/// <summary>Makes fight maps ("Map/map_0001") and the home scene ("Main/Day") out of the text files in maps/.</summary>
public static class MapAssets
{
    // Of a fight: where its camera goes and how far it sees.
    const float CameraFrom = -1700, CameraTo = 6700, Reach = 1150;

    // Layers lie behind all units, which begin at x 800.
    const float Farthest = -900, Apart = 100, BeforeUnits = 4600;

    /// <summary>The land is shown this much higher than it is painted, so that the units' lanes (y -125 to -50) lie on its road.</summary>
    const float LandRise = 85;

    /// <summary>The node of an effect that takes the painted piece which the effect moves.</summary>
    const string PieceNode = "Piece";

    /// <summary>Layers are painted in x and y, then turned so that x runs along the fight.</summary>
    static readonly Vector3 alongFight = new(0, -90, 0);

    public static void Provide(AssetStore store)
    {
        store.Provide("Map/", path => Scene(store, path["Map/".Length..], fight: true));
        store.Provide("Main/", path => Scene(store, "home_" + path["Main/".Length..].ToLowerInvariant(), fight: false));
    }

    static string? Text(AssetStore store, string name) => store.Read($"maps/{name}.map") is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    static SceneObject? Scene(AssetStore store, string name, bool fight)
    {
        const string standIn = "map_0001";
        if (Text(store, name) is not { } text)
        {
            if (!fight || name == standIn) return null;
            Log.WarnOnce($"maps/{name}.map is missing; {standIn} takes its place.");
            return Scene(store, standIn, fight);
        }
        try { return Build(store, name, MapFile.Read($"maps/{name}.map", text, other => Text(store, other)), fight); }
        catch (FormatException fault)
        {
            Log.WarnOnce(fault.Message);
            return fight && name != standIn ? Scene(store, standIn, fight) : null;
        }
    }

    static SceneObject Build(AssetStore store, string name, MapFile map, bool fight)
    {
        var root = SceneObject.Template(name);
        var palette = new MapPalette();
        var material = new Material("Scene") { MainTexture = palette.Picture };
        for (var i = 0; i < map.Layers.Count; i++)
        {
            var layer = map.Layers[i];
            // A layer that moves along with the camera needs to reach less far.
            var span = fight ? (CameraFrom * (1 - layer.Factor) - Reach, CameraTo * (1 - layer.Factor) + Reach) : (-760f, 760f);
            var canvas = new MapCanvas(palette);
            var chance = new Chance(name.Length * 7919 + i * 31 + layer.Name.Sum(letter => letter));
            foreach (var (source, piece, words) in layer.Pieces)
            {
                try { MapPieces.Paint(new(piece, words, map.Colours, span), canvas, chance); }
                catch (FormatException fault) { throw new FormatException($"{source}: {fault.Message}"); }
            }
            var holder = Child(root, FormattableString.Invariant($"Layer_{layer.Name}_{layer.Factor}"));
            var near = layer.Factor < 0;
            if (fight)
            {
                holder.Position = new(near ? BeforeUnits : Farthest + i * Apart, near || layer.Factor >= 1 ? 0 : LandRise, 0);
                holder.Rotation = alongFight;
            }
            else holder.Position = new(0, 0, near ? -100 : 800 - i * 40);
            Fill(store, holder, canvas, material);
        }
        return root;
    }

    static void Fill(AssetStore store, SceneObject holder, MapCanvas canvas, Material material)
    {
        foreach (var (meshes, effects) in canvas.Bands(holder.Name))
        {
            foreach (var mesh in meshes)
            {
                var renderer = Child(holder, mesh.Name).Add<MeshRenderer>();
                renderer.mesh = mesh;
                renderer.CommonMaterial = material;
            }
            foreach (var effect in effects) Place(store, holder, effect, material);
        }
    }

    static void Place(AssetStore store, SceneObject holder, MapEffect effect, Material material)
    {
        var made = store.Load<SceneObject>("Effect/" + effect.Name)?.Copy(holder) ?? Child(holder, effect.Name);
        // The layer is turned, and effects are made in the axes of the fight: the effect is turned back, its painted piece forth again.
        made.Position = effect.At with { Z = -effect.At.Z };
        made.Rotation = -alongFight;
        made.Scale = new(effect.Size);
        if (effect.Piece == null) return;
        var piece = Child(made.FindDeep(PieceNode) ?? made, "Painted");
        piece.Rotation = alongFight;
        Fill(store, piece, effect.Piece, material);
    }

    static SceneObject Child(SceneObject parent, string name)
    {
        var child = SceneObject.Template(name);
        child.SetParent(parent, keepWorld: false);
        return child;
    }
}
