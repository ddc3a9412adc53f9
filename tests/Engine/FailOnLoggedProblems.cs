using System.Reflection;
using Veloria.Tests;
using Xunit.Sdk;

[assembly: FailOnLoggedProblems]

namespace Veloria.Tests;

/// <summary>The game catches and logs its faults; this makes them fail the test in which they happen. See <see cref="LogWatch"/>.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
sealed class FailOnLoggedProblemsAttribute : BeforeAfterTestAttribute
{
    // A watch that began inside the test would be out of reach afterwards.
    public override void Before(MethodInfo methodUnderTest) => _ = LogWatch.Current;

    public override void After(MethodInfo methodUnderTest)
    {
        using var watch = LogWatch.Current;
        if (watch.Failures() is { Count: > 0 } failures)
            Assert.Fail($"The log is not as declared (LogWatch.Expect):\n{string.Join('\n', failures.Select(static line => "> " + line))}");
    }
}
