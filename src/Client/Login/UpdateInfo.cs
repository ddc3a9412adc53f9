namespace Veloria.Client;

/// <summary>A file that an update offers.</summary>
public sealed class UpdateInfo
{
    public int ver;
    public string downloadUrl = "";

    /// <summary>Where it is kept, below the folder of the player's data.</summary>
    public string resSaveDst = "";
}
