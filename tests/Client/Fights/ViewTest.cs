using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Fights;

/// <summary>A scene with the built content, in which units are shown without a fight.</summary>
public abstract class ViewTest : IDisposable
{
    protected const int Wren = 101, Slime = 2021, Elite = 2035, Boss = 3002, WorldBoss = 3106, TowerElite = 4008;

    protected HeadlessGame Game { get; } = new();
    protected SceneObject Effects { get; } = new("EffectManager");

    protected void Load(Action<DownloadManager, LoadList> fill)
    {
        var list = new LoadList();
        fill(DownloadManager.Instance, list);
        var loaded = false;
        DownloadManager.Instance.StartDownload(list, () => loaded = true);
        Game.StepUntil(() => loaded);
    }

    protected UnitView Unit(int role, bool left = false, bool led = false, int entrance = 0, int costume = 0)
    {
        Load((loader, list) => loader.AddRoleRes(list, [role], [costume]));
        var view = new UnitView(new("unit") { Position = new(1200, -100, 700) }, Effects);
        Assert.True(view.Build(RoleTable.Instance.getRoleData(role)!, left, led, entrance, costume));
        return view;
    }

    /// <summary>Adds and loads an effect row such as "mEffectRes=hit_fire mEffectAddPos=2"; answers its id in a list.</summary>
    protected int[] Effect(string cells)
    {
        var id = EffectInfoTable.Instance.mEffectInfoData.Keys.Max() + 1;
        HeadlessGame.AddRows(EffectInfoTable.Instance, $"mID={id} mEffectBodyMove=0,0,0 mEffectTime=5 {cells}");
        Load((loader, list) => loader.addEffect(list, id));
        return [id];
    }

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }
}
