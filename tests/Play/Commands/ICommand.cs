namespace Veloria.Play;

/// <summary>A first word of the command line. Every class of this kind is found by itself.</summary>
interface ICommand
{
    string Name { get; }

    /// <summary>The help text. Only the options that it names are accepted: "--size WxH" takes a value, "[--quiet]" none.</summary>
    string Usage { get; }

    /// <summary>Answers the exit code.</summary>
    int Run(Arguments arguments);
}

/// <summary>The command line makes no sense; the message says why.</summary>
sealed class UsageException(string message) : Exception(message);
