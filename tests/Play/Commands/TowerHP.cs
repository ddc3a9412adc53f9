using System.Text;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Play;

/// <summary>A table of the life with which the tower's monsters enter their fights.</summary>
sealed class TowerHP : ICommand
{
    const int FirstDungeon = 5000, LastDungeon = 6000;
    const string Header = "层数\tS级\tA级\tB级\tC级\tD级\r\n";

    public string Name => "tower-hp";

    public string Usage => """
        tower-hp [FOLDER]
            Writes the life of each floor's five kinds of monster to Towewr.txt, in the folder or beside this program.
        """;

    public int Run(Arguments arguments)
    {
        using var simulation = new Simulation(1, Engine.Raylib.GameWindow.UsualSize);
        new SimulationDriver { Simulation = simulation }.Enter(Start.Veteran);
        var text = new StringBuilder(Header);
        foreach (var dungeon in DungeonInfoTable.Instance.mData.Keys.Where(static id => id is >= FirstDungeon and <= LastDungeon))
        {
            if (TowerTable.Instance.GetTowerInfo(dungeon - FirstDungeon) is not { } floor) continue;
            FightRender.Instance.NowDungeonInfo = DungeonInfoTable.Instance.getDungeonInfo(floor.mDunId)!;
            text.Append($"{floor.mId}\t{string.Concat(floor.mMonsterList.Select(static monster => $"{LifeOf(monster.mId)}\t"))}\r\n");
        }
        var file = Path.Combine(arguments.Names.FirstOrDefault() ?? AppContext.BaseDirectory, "Towewr.txt");
        File.WriteAllText(file, text.ToString());
        Console.WriteLine(file);
        return 0;
    }

    static int LifeOf(int role)
    {
        var unit = new NpcActor(new SceneObject("Enemy"));
        unit.setActor(role, false, false, 0, 0);
        unit.Owner.Destroy();
        return int.CreateSaturating(unit.NowHP);
    }
}
