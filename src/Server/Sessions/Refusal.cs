namespace Veloria.Server;

/// <summary>Ends a request: the player reads the text, and nothing has changed.</summary>
sealed class Refusal(string text) : Exception(text);
