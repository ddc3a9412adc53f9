using System.Numerics;

namespace Veloria.Client;

/// <summary>Lets a clip give the layer above it another part of the camera's way. It counts once <see cref="ChangeLayerSpeed"/> has it read.</summary>
public sealed class LayerShare : FxScript
{
    public void SetShare(float share)
    {
        var layer = Owner;
        while (layer != null && SceneManager.SpeedOf(layer.Name) == null) layer = layer.Parent;
        if (layer == null || Camera.Main is not { } camera) return;
        layer.Name = FormattableString.Invariant($"{layer.Name[..layer.Name.LastIndexOf('_')]}_{share}");
        // The layer moves to where its new share puts it, and its pieces move back by as much, so that nothing jumps on the screen.
        var jump = Vector3.UnitZ * (camera.Owner.Position.Z * share - layer.Position.Z);
        layer.Position += jump;
        foreach (var piece in layer.Children) piece.MoveWorld(-jump);
    }
}
