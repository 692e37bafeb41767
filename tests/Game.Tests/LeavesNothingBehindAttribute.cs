using System.Net;
using System.Reflection;
using System.Runtime.CompilerServices;

// The game has one player, one level, one today, all static: two tests at once would share them.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: Plinder.Tests.LeavesNothingBehind]

namespace Plinder.Tests;

/// <summary>After every test, all static state is as it was when the program started.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class LeavesNothingBehindAttribute : Xunit.Sdk.BeforeAfterTestAttribute
{
    [ModuleInitializer]
    internal static void BeforeAll()
    {
        HttpClient.DefaultProxy = new WebProxy();       // the tests' web is this machine, and a company's proxy can't reach it
        Statics.Remember();
    }

    public override void After(MethodInfo methodUnderTest) => Statics.Reset();
}
