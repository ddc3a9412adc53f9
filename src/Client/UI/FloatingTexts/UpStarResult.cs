namespace Veloria.Client;

/// <summary>What has come of an attempt at a star, ready to be shown.</summary>
public sealed record UpStarResult(string title, string content);
