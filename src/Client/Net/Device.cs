using System.Runtime.InteropServices;

namespace Veloria.Client;

/// <summary>What the login says of the machine that the player sits at.</summary>
public sealed record Device(string Model, string System, string Id)
{
    /// <summary>Names no machine: an id has to come from whoever keeps one.</summary>
    public static Device Plain { get; } = new($"PC {RuntimeInformation.OSArchitecture}", RuntimeInformation.OSDescription, "");
}
