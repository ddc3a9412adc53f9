/*
 * Checks that the current registry belongs to the flow of a task and not to a thread or the
 * process. Counter stands for a table: its Instance is looked up in Registry.Current at each use,
 * so its count shows which registry was current.
 */
using Veloria.Tables;

namespace Veloria.Tests.Tables;

public class RegistryTests
{
    sealed class Counter
    {
        public int Count;
        public static Counter Instance => Registry.Current.Get<Counter>();
    }

    [Fact]
    public async Task Registries_stay_separate_across_awaits_and_threads()
    {
        async Task<int> Side(int steps)
        {
            using var side = Registry.Enter(new Registry());
            for (var i = 0; i < steps; i++)
            {
                Counter.Instance.Count++;
                // The second of two increments per step, made on a pool thread; 5 steps have to
                // end at 10.
                await Task.Run(() => Counter.Instance.Count++);
                await Task.Yield();
            }
            return Counter.Instance.Count;
        }

        var counts = await Task.WhenAll(Enumerable.Range(1, 20).Select(steps => Task.Run(() => Side(steps * 5))));
        Assert.Equal(Enumerable.Range(1, 20).Select(steps => steps * 10), counts);
    }

    [Fact]
    public void Leaving_an_inner_registry_brings_the_outer_one_back()
    {
        var outer = new Registry();
        using (Registry.Enter(outer))
        {
            using (Registry.Enter(new Registry())) Counter.Instance.Count = 7;
            Assert.Same(outer, Registry.Current);
            Assert.Equal(0, Counter.Instance.Count);
        }
        // Outside any registry, Current throws instead of creating one.
        Assert.Throws<InvalidOperationException>(() => Registry.Current);
    }
}
