using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Heroes;

/// <summary>A player at home with four heroes, of whom Wren and Pim are the team, before a scripted server.</summary>
public abstract class HeroWindowTest : IDisposable
{
    /// <summary>From front to back: Wren, Barley, Clover, Pim.</summary>
    protected const int Wren = 101, Barley = 102, Clover = 103, Pim = 108;

    protected readonly HeadlessGame game = HeadlessGame.LoggedIn();

    readonly TempFolder settings = new();

    protected HeroWindowTest()
    {
        game.World.SetService(new Settings(new UserFiles(settings.Path)));
        foreach (var hid in (int[])[Wren, Barley, Clover, Pim]) Own(hid);
        Client.SetFormation([Wren, Pim]);
        game.Server.Forget();
    }

    protected static GameClient Client => GameClient.Instance;

    protected static int FourthSlotStage => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_FourOpenDID);

    public void Dispose()
    {
        game.Dispose();
        settings.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void Own(int hid, int level = 1, int step = 0) =>
        Client.HeroData[hid] = new() { hid = hid, bases = { 0, step, 0, 0, 0 }, levels = { new PBLevelInfo { level = level, maxExp = 1 } } };

    /// <summary>Gives a hero a first guard, and answers the pet's id.</summary>
    protected static int Guard(int hid, int nthPet = 0)
    {
        var pet = PetTable.Instance.OpenList[nthPet].mId;
        Client.PetData[pet] = new() { id = pet, masterid = hid };
        Client.HeroData[hid].pets.Add(new() { value = pet });
        return pet;
    }

    protected void AssertTip(int text) => AssertTip(Dialogs.Text(text));

    protected void AssertTip(string text)
    {
        game.Step(2);
        Assert.Equal(text, game.TextOf("ShowTipsUI/mTips"));
    }
}
