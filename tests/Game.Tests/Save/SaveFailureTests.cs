/*
 * Makes saves fail at chosen steps, kills a saving process and puts unreadable things in the place
 * of files, then checks what a new reader finds. AtomicFile.Probe is the hook: a test puts a
 * function there that throws or counts, and sets it back to null before it goes on. Save writes a
 * number as xp and Load reads it back, so a single number tells which save has survived.
 */
using System.Diagnostics;
using System.Globalization;
using Shopvane.LocalServices;

namespace Shopvane.SaveTests;

/// <summary>Whatever happens to the program or the disk, the next start finds the last finished save or a later one.</summary>
[Trait("Process", "Saves")]
public sealed class SaveFailureTests : PlayerFolderTest
{
    /// <summary>Stands for a power failure: no code catches it.</summary>
    private sealed class SuddenEnd : Exception;

    [Fact]
    public void FailureWhileSavingNeverLosesTheLastFinishedSave()
    {
        // The fixed seed repeats the same failures in each run of the test.
        var random = new Random(11);
        var finished = 0;
        for (var number = 1; number <= 100; number++)
        {
            var left = random.Next(15);
            // Only SuddenEnd is caught below. An IOException must be dealt with inside the save,
            // or the test fails.
            Exception failure = random.Next(2) == 0 ? new SuddenEnd() : new IOException("The disk is full");
            AtomicFile.Probe = () =>
            {
                // With left at 2, two calls pass and the third throws. Afterwards left is
                // negative, so it fails once at most, and a left of 0 or more later means that
                // nothing failed.
                if (left-- == 0)
                    throw failure;
            };
            try
            {
                if (Save(number))
                    finished = number;
            }
            catch (SuddenEnd)
            {
            }
            AtomicFile.Probe = null;
            // After a save without a failure, the main file is sometimes damaged as well.
            if (left >= 0 && random.Next(2) == 0)
                File.WriteAllBytes(Path.Combine(Paths.Data, "MarketRecord"), new byte[random.Next(200)]);
            var loaded = Load();
            // A failed save may still have reached the disk, so any number from the last finished
            // one up to this one will do. If Save returned true, only this number will, even when
            // the main file was damaged afterwards.
            Assert.InRange(loaded, finished, number);
            // A save that has been loaded once counts as finished, so later rounds may not fall
            // behind it.
            finished = loaded;
        }
    }

    [Fact]
    public void KillingTheProgramLosesNoFinishedSave()
    {
        var finished = 0;
        for (var kill = 0; kill < 5; kill++)
        {
            // Runs this process's own executable with the assembly of EndlessSaver, and passes the
            // folder and the first number in environment variables.
            using var saver = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(EndlessSaver).Assembly.Location])
            {
                Environment = { [EndlessSaver.Folder] = Paths.Data, [EndlessSaver.First] = $"{finished + 1}" },
                RedirectStandardOutput = true,
            })!;
            // Waits for the first line, so that the kill doesn't come before the saver has begun.
            var told = saver.StandardOutput.ReadLine();
            // The kills come after 20, 57, 94, 131 and 168 milliseconds, to meet the saver at
            // different moments.
            Thread.Sleep(20 + 37 * kill);
            saver.Kill();
            for (var line = told; line != null; line = saver.StandardOutput.ReadLine())
                if (line.EndsWith('.'))
                    finished = int.Parse(line[..^1], CultureInfo.InvariantCulture);
            saver.WaitForExit();
            // The saver may have finished one more save and been killed before it could tell.
            Assert.InRange(Load(), finished, finished + 1);
        }
        Assert.True(finished > 5);
    }

    [Fact]
    public void FailingToDeleteServiceMemoryIsHarmless()
    {
        new ServiceMemory("talk").Forget();
        ServiceMemory.Finish();
    }

    [Fact]
    public void AServiceRemembersWhatTheDiskHasRefusedForAMoment()
    {
        var memory = new ServiceMemory("talk") { Content = new OrderedMap { ["said"] = "Hello" } };
        AtomicFile.Probe = static () => throw new IOException("The disk is full");
        memory.Save();
        App.Frame(0f);
        // The write must be refused while the probe still throws, so the queue is emptied before
        // the probe is removed. The loop then gives the service ten seconds to try again.
        DiskQueue.Finish();
        AtomicFile.Probe = null;
        for (var end = Clock.Time + 10f; Clock.Time < end;)
            App.Frame(1f);
        Assert.Equal("Hello", new ServiceMemory("talk").Content.GetValueOrDefault("said"));
    }

    [Fact]
    public void AServiceDoesNotOverwriteWhatTheDiskRefusesToRead()
    {
        new ServiceMemory("talk") { Content = new OrderedMap { ["said"] = "Hello" } }.Save();
        ServiceMemory.Finish();
        var folder = Path.Combine(Paths.Data, "services");
        Directory.Move(folder, folder + "-away");
        // No disk follows a link to itself, and Directory.Exists is false for it.
        File.CreateSymbolicLink(folder, folder);
        App.Begin();
        var memory = new ServiceMemory("talk");
        // The folder is back before the second save, so the disk would accept it. Only the
        // memory's own restraint can keep "Hello".
        File.Delete(folder);
        Directory.Move(folder + "-away", folder);
        memory.Content["said"] = "Bye";
        memory.Save();
        ServiceMemory.Finish();
        App.Begin();
        Assert.Equal("Hello", new ServiceMemory("talk").Content.GetValueOrDefault("said"));
    }

    /// <summary>
    /// The constructor must pass the refusal on, as an empty memory in its place would look like a
    /// service that has nothing to remember.
    /// </summary>
    [Fact]
    public void AServiceDoesNotGoOnWithoutAFileThatBelongsToAnotherUser()
    {
        var folder = Path.Combine(Paths.Data, "services");
        // The system denies access to a folder that is read as a file, even to root.
        Directory.CreateDirectory(Path.Combine(folder, "talk.json"));
        var unreadable = File.CreateSymbolicLink(Path.Combine(folder, "other.json"), "missing");
        App.Begin();
        Assert.Throws<UnauthorizedAccessException>(static () => new ServiceMemory("talk"));
        unreadable.Delete();
    }

    [Fact]
    public void ACopyThatCannotBeReadIsNotOverwritten()
    {
        var writes = 0;
        // Nobody can read a folder as a file, and File.Exists is false for it.
        Directory.CreateDirectory(Path.Combine(Paths.Data, "7", "v2.blob"));
        AtomicFile.Probe = () => writes++;
        // SystemException covers both IOException and UnauthorizedAccessException, as systems
        // differ in how they refuse to read a folder.
        Assert.ThrowsAny<SystemException>(static () => new LocalStorage(Paths.Data, "").Keep("7", "v2", "A game"));
        AtomicFile.Probe = null;
        Assert.Equal(0, writes);
    }

    /// <summary>
    /// Returns whether the write has finished. Save(7) writes an xp of 7, for which Load returns 7.
    /// </summary>
    internal static bool Save(int number)
    {
        var contents = $"{{\"MetaData\":{{\"Details\":{{\"xp\":{number}}}}},\"bulk\":\"{new string('x', 1000)}{number}\"}}";
        return new WQBlobIO { Contents = contents }.WriteContentsToLocalStorageImmediate();
    }

    /// <summary>Loads the save as the game does at its start.</summary>
    private static int Load()
    {
        // Makes two passes at most: if the first finds nothing readable, the backup is restored
        // and read in the second.
        for (var isRestored = false; ; isRestored = true)
        {
            var blob = new WQBlobIO();
            for (var reading = blob.ReadContentsFromLocalStorageCoroutine(decompress: true); reading.MoveNext();)
                Thread.Sleep(1);
            // The numbers of the parsed text are boxed as long, so they must be unboxed as long
            // before they become int.
            if (Json.ReadMap(blob.Contents) is { } map)
                return (int)(long)((OrderedMap)((OrderedMap)map["MetaData"]!)["Details"]!)["xp"]!;
            // No contents and nothing held means that nothing was ever saved, which counts as 0.
            // Anything else unreadable must be restored.
            if (blob.Contents is null && !blob.HoldsSomething())
                return 0;
            Assert.True(!isRestored && blob.Restore(), "The save is lost");
        }
    }
}
