namespace Veloria.Rules;

public enum ChatType { C_WorldChat = 1, C_GuildChat, C_PrivateChat }

public static class ChatRules
{
    /// <summary>In UTF-16 units.</summary>
    public const int MaxLength = 60;

    /// <summary>The states of an entry. In the private channel an entry bears the partner's id and name either way.</summary>
    public const int Received = 0, Sent = 1;
}
