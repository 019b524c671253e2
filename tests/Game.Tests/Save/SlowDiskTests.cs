/*
 * Tests how saves, preferences and service files behave when the player's folder is slow, full or
 * away. The tests steer two things: AtomicFile.Probe, a hook that can throw or block during file
 * access, and DiskQueue, whose jobs wait for one another. Moving Paths.Data aside plays the part
 * of a folder that is away. Probe is static, so the tests that set it put it back to null before
 * they end.
 */
using Shopvane.LocalServices;

namespace Shopvane.SaveTests;

/// <summary>The player's folder may be on a network that doesn't answer for seconds. Frames go on meanwhile.</summary>
[Trait("Process", "Saves")]
public sealed class SlowDiskTests : PlayerFolderTest
{
    [Fact]
    public void NobodyWaitsForABusyDiskToSeeWhatWasWritten()
    {
        Assert.True(SaveFailureTests.Save(1));
        AtomicFile.Probe = static () => throw new IOException("The disk is full");
        Assert.False(SaveFailureTests.Save(2));
        AtomicFile.Probe = null;
        new ServiceMemory("talk") { Content = new OrderedMap { ["said"] = "Hello" } }.Save();
        ServiceMemory.Finish();

        // The queue is blocked for up to ten seconds while both reads below run. Had either waited
        // for the queue, free.Wait would have timed out and isFreed would be false.
        var isFreed = false;
        using var free = new ManualResetEventSlim();
        DiskQueue.Add(() => isFreed = free.Wait(TimeSpan.FromSeconds(10)));
        var save = new WQBlobIO();
        Assert.True(save.TakeKnown());
        // The refused save of 2 must not show: what is known is the last state that reached the
        // disk.
        Assert.Contains("\"xp\":1}", WQBlobIO.Decompress(save.CompressedContents!));
        Assert.Equal("Hello", new ServiceMemory("talk").Content["said"]);
        free.Set();
        DiskQueue.Finish();
        Assert.True(isFreed);
    }

    [Fact]
    public void TheStartWaitsForThePlayersFolderAndReadsItsFilesOnce()
    {
        var (folder, away, file) = (Paths.Data, Paths.Data + "-away", Path.Combine(Paths.Data, "settings.json"));
        File.WriteAllText(file, """{"visits":7}""");
        Paths.Claim(folder)!.Dispose();
        Directory.Move(folder, away);
        var reading = Task.Run(Launch.ReadAhead);
        // The folder is away, so reading must still be going on after 200 ms.
        Assert.False(SpinWait.SpinUntil(() => reading.IsCompleted, 200));
        Directory.Move(away, folder);
        Assert.True(SpinWait.SpinUntil(() => reading.IsCompleted, 20_000));

        // With the file gone, the 7 can come only from what ReadAhead has kept.
        File.Delete(file);
        Prefs.Open(file);
        Assert.Equal(7, Prefs.GetInt("visits"));
        Prefs.Open(null);
    }

    [Fact]
    public void NobodyCountsAsANewPlayerWhileTheFolderIsAway()
    {
        Paths.Claim(Paths.Data)!.Dispose();
        var (folder, away) = (Paths.Data, Paths.Data + "-away");
        Directory.Move(folder, away);
        // Assert.Throws wants exactly this type, so a DirectoryNotFoundException would not do.
        // Null would mean a new player.
        Assert.Throws<IOException>(static () => new WQBlobIO().ReadGame());
        // Whatever is written meanwhile makes a new folder.
        Directory.CreateDirectory(folder);
        Assert.Throws<IOException>(static () => new WQBlobIO().ReadGame());
        Assert.Throws<DirectoryNotFoundException>(() => AtomicFile.List(Path.Combine(folder, "chat")));
        // The move back needs the name to be free, and this delete works only on an empty folder.
        Directory.Delete(folder);
        Directory.Move(away, folder);
        Assert.Null(new WQBlobIO().ReadGame());
        Assert.Empty(AtomicFile.List(Path.Combine(folder, "chat")));
    }

    [Fact]
    public void ANeighboursMessageIsWrittenInTheBackground()
    {
        var (own, isOwn) = (Environment.CurrentManagedThreadId, false);
        AtomicFile.Probe = () => isOwn |= Environment.CurrentManagedThreadId == own;
        new LocalStorage(Paths.Data, "").Append("7", "likeFrom:8;");
        var file = Path.Combine(Paths.Data, "7", FriendAppendBlobManager.blobName + ".appendBlob");
        Assert.True(SpinWait.SpinUntil(() => File.Exists(file), 10_000));
        AtomicFile.Probe = null;
        Assert.False(isOwn);
    }

    [Fact]
    public void SavesDoNotWaitForAFolderOfCopiesThatDoesNotAnswer()
    {
        // The probe blocks for up to 20 seconds but the queue gets 10, so an Append that held up
        // the queue would be noticed. The result is asserted after the probe is released.
        using var back = new ManualResetEventSlim();
        AtomicFile.Probe = () => back.Wait(TimeSpan.FromSeconds(20));
        new LocalStorage(Paths.Data, "").Append("7", "likeFrom:8;");
        var next = DiskQueue.Add(static () => { });
        var isFree = SpinWait.SpinUntil(() => next.IsCompleted, 10_000);
        AtomicFile.Probe = null;
        back.Set();
        Assert.True(isFree);
    }

    [Fact]
    public void TheNextSaveBringsBackAFolderThatWasMovedAway()
    {
        Assert.True(SaveFailureTests.Save(1));
        Directory.Move(Paths.Data, Paths.Data + "-moved");
        Assert.False(Directory.Exists(Paths.Data));
        Assert.True(SaveFailureTests.Save(2));
    }
}
