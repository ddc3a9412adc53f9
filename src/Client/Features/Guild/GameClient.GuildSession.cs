namespace Veloria.Client;

partial class GameClient
{
    /// <summary>The guild's shop has goods that the player hasn't seen.</summary>
    public bool guildShopRefrensh = true;

    [On(SessionEvent.LoggedOut)]
    void ForgetGuildShop() => guildShopRefrensh = true;
}
