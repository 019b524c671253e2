namespace Shopvane.Tests;

public class RunTests : EngineTest
{
    private static int plain;
    private static int? optional;
    private static event Action? Happened;
    private static readonly PerRun<List<int>> Kept = new(() => [1]);

    [Fact]
    public void ANewRunStartsWithClassWideStateAsAtFirst()
    {
        plain = 5;
        optional = 5;
        Happened += () => { };
        Kept.Value.Add(2);

        App.Begin();

        Assert.Equal(0, plain);
        Assert.Null(optional);
        Assert.Null(Happened);
        Assert.Equal([1], Kept.Value);
    }
}
