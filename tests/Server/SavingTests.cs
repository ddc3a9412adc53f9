using protobuf;

namespace Veloria.Tests.Server;

public sealed class SavingTests : ServerTest
{
    string Saved => Path.Combine(Folder, "realm.json");

    [Fact]
    public void What_a_player_has_done_outlives_the_server()
    {
        Named("Wanderer");
        Restart();
        Assert.Equal("Wanderer", Player().LogIn().info.nick_name);
        Assert.NotEqual("", Ask<PBPreLoginResponse>(102, new PBPreLoginRequest { account = "ann", pwd = "wrong" }).result);
        Assert.DoesNotContain("secret", File.ReadAllText(Saved));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void A_damaged_file_is_set_aside_for_the_last_good_copy(int bytesLeft)
    {
        Named("Wanderer");
        Restart();
        Player("bob").LogIn();
        Restart(() => File.WriteAllBytes(Saved, File.ReadAllBytes(Saved)[..bytesLeft]));
        Assert.Equal("Wanderer", Player().LogIn().info.nick_name);
        Assert.Contains("damaged", Assert.Single(Log));
        Assert.Equal(bytesLeft, new FileInfo(Path.Combine(Folder, "realm.damaged.json")).Length);
    }

    [Fact]
    public void A_crash_between_two_renames_loses_nothing()
    {
        Named("Wanderer");
        Restart(() => File.Move(Saved, Path.Combine(Folder, "realm.new.json")));
        Assert.Equal("Wanderer", Player().LogIn().info.nick_name);
        Assert.Empty(Log);
    }

    [Fact]
    public async Task Progress_is_on_disk_soon_after_it_is_made()
    {
        Named("Wanderer");
        for (var i = 0; i < 500 && !(File.Exists(Saved) && File.ReadAllText(Saved).Contains("Wanderer")); i++) await Task.Delay(10);
        Assert.Contains("Wanderer", File.ReadAllText(Saved));
    }

    [Fact]
    public void Two_servers_never_share_a_folder() =>
        Assert.Throws<IOException>(() => Veloria.Server.GameServer.Start(new() { Folder = Folder, Tables = new(), Sockets = false }));

    void Named(string name)
    {
        var ann = Player();
        ann.LogIn();
        Assert.Equal("", ann.Ask<PBEditNickNameResponse>(new PBEditNickNameRequest { nickname = name }).result);
    }
}
