namespace Veloria.Client;

/// <summary>Gives the player something to read while the game starts.</summary>
public sealed class InitFont : Component
{
    [FromLayout] UILabel lab = null!;

    protected override void Created()
    {
        if (AssetStore.Find<string>("Update/initFont") is not { } text) return;
        var lines = text.Replace("\r", "").Replace("\"", "").Split('\n');
        lab.text = lines[World.Looks.Range(0, lines.Length)];
    }
}
