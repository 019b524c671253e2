using System.Globalization;
using System.Runtime.CompilerServices;

namespace Shopvane.SaveTests;

/// <summary>What the test program does when started with a folder: it saves without end and prints each finished save, until it is killed.</summary>
internal static class EndlessSaver
{
    public const string Folder = "SHOPVANE_SAVER_FOLDER";
    public const string First = "SHOPVANE_SAVER_FIRST";

    [ModuleInitializer]
    internal static void Run()
    {
        if (Environment.GetEnvironmentVariable(Folder) is not { } folder)
            return;
        Paths.Data = folder;
        for (var number = int.Parse(Environment.GetEnvironmentVariable(First)!, CultureInfo.InvariantCulture); number < 100000; number++)
            if (SaveFailureTests.Save(number))
                Console.WriteLine($"{number}.");
        Environment.Exit(0);
    }
}
