using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Server;

/// <summary>What the server reads out of names must be there.</summary>
public sealed class TableTests
{
    [Fact]
    public void The_goals_in_the_names_of_tasks_rise_along_each_line()
    {
        using var _ = Registry.Enter(ServerTest.Tables);
        foreach (var line in TaskInfoTable.Instance.mData.Values.GroupBy(task => task.mID / 100))
        {
            List<int> goals = [.. line.Select(task => TaskGoals.Of(task.mName))];
            if (line.Key == 8) goals.Reverse(); // a place in the arena is better when it is lower
            Assert.Equal(goals.Order().Distinct(), goals);
        }
    }
}
