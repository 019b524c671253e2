/*
 * Passes as soon as the test runner can load and start this assembly.
 */
namespace Shopvane.Tests;

public class GameSmokeTests
{
    [Fact]
    public void Runs() => Assert.True(true);
}
