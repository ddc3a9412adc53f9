namespace Veloria.Client;

partial class GameClient
{
    /// <summary>The guild's shop has goods that the player hasn't seen.</summary>
    public bool guildShopRefrensh = true;

    /// <summary>When the guild's offers are next renewed, by the server's clock.</summary>
    public long guildShopRefrenshTime;

    [On(SessionEvent.LoggedOut)]
    void ForgetGuildShop() => guildShopRefrensh = true;
}
