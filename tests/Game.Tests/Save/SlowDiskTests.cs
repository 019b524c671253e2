namespace Shopvane.SaveTests;

/// <summary>The player's folder may be on a network that doesn't answer for seconds. Frames go on meanwhile.</summary>
[Trait("Process", "Saves")]
public sealed class SlowDiskTests : PlayerFolderTest
{
    [Fact]
    public void TheNextSaveBringsBackAFolderThatWasMovedAway()
    {
        Assert.True(SaveFailureTests.Save(1));
        Directory.Move(Paths.Data, Paths.Data + "-moved");
        Assert.False(Directory.Exists(Paths.Data));
        Assert.True(SaveFailureTests.Save(2));
    }
}
