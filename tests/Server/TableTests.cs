using System.Globalization;
using System.Text.RegularExpressions;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class TableTests
{
    [Fact]
    public void The_name_of_a_task_states_its_goal()
    {
        using var _ = Registry.Enter(ServerTest.Tables);
        var tasks = TaskInfoTable.Instance.mData.Values.Select(task => (task.mName, task.mGoal))
            .Concat(ActivityTaskInfoTable.Instance.mData.Values.Select(task => (task.mName, task.mGoal)));
        Assert.All(tasks, task =>
            Assert.Equal(Regex.Match(task.mName, "[0-9][0-9,]*") is { Success: true } number
                ? int.Parse(number.Value, NumberStyles.AllowThousands, CultureInfo.InvariantCulture) : 1, task.mGoal));
    }
}
