namespace Veloria.Client;

/// <summary>On a button of the home screen: it is there as soon as the player's level opens its feature.</summary>
public sealed class OpensByLevel : Component
{
    [FromLayout] OpenUILevel feature;

    public void Check() => Owner.Active = Gates.IsOpen(feature);
}
