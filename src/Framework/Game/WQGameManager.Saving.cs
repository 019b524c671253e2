using System.Text;

namespace Shopvane;

public partial class WQGameManager
{
    private const float SecondsBetweenSaves = 15f;
    private const double SecondsOfWaitingDialog = 2.0;

    /// <summary>How often the last save is tried again, and after how many milliseconds. A second start of the game has a little more patience.</summary>
    private const int LastTries = 16, PauseBetweenTries = 500;

    private static int userBlobSavePaused;

    private readonly StringBuilder userBlobAsString = new(200000);
    private IEnumerator? activeSaveProcess;
    private Routine? periodicSave;
    private Action? waitingForSave;
    private bool isSavePlanned;

    /// <summary>The id of what was saved since the game was minimised; null if nothing was.</summary>
    private string? idInPause;

    private WQGenericMultifunctionDialog? writeErrorDialog;

    /// <summary>Raised when something has changed that is saved.</summary>
    public static event Action? SaveRequested;

    /// <summary>Whether the next periodic save has something to write.</summary>
    public static bool UserBlobSaveRequested { get; set; }

    public static bool UserBlobSavePaused => userBlobSavePaused > 0;

    /// <summary>Whether the player's own world is there. A friend's, or half a world, must never be saved in its place.</summary>
    private bool IsOwnWorldHere => !VisitMode && entitiesLoaded;

    /// <summary>Call this after every change to something that is saved.</summary>
    public static void RequestSaveUserBlob()
    {
        UserBlobSaveRequested = true;
        SaveRequested?.Invoke();
    }

    /// <summary>While the handle is held, no periodic save begins.</summary>
    public static IDisposable GetBlobSavePauseHandle() => new WQDisposableRefCounter(static () => userBlobSavePaused++, static () => userBlobSavePaused--);

    /// <summary>
    /// Saves the game, either at once, for what must not be lost, or in small steps. Within a frame, "at once" means at its end,
    /// so that nothing is saved half done. The disk then writes in the background, in the order of <see cref="DiskQueue"/>. False when the game can't be
    /// saved now or the disk failed.
    /// </summary>
    public bool SaveUserBlob(bool saveImmediate = false, bool saveUncompressed = false)
    {
        if (!shouldSaveBlob)
            return true;
        if (!IsOwnWorldHere || !saveImmediate && activeSaveProcess != null)
            return false;
        if (saveImmediate && App.IsInFrame)
        {
            SaveAtFrameEnd();
            return true;
        }
        var document = BuildUserBlob();
        enablePeriodicCloudSync = true;
        if (!saveImmediate)
        {
            activeSaveProcess = SaveStepwise(document, saveUncompressed);
            return true;
        }
        DropStepwiseSave();
        var isWritten = new WQBlobIO(BlobName) { Contents = Json.Write(document) }.WriteContentsToLocalStorageImmediate();
        NoteSaved(isWritten);
        FinishWaiting();
        return isWritten;
    }

    /// <summary>
    /// Saves the game at the end of this frame, before something that would lose what isn't on the disk. It is written in the background, so that a slow disk
    /// doesn't hold up frames.
    /// </summary>
    /// <param name="done">Gets whether the game is on the disk.</param>
    public void EnsureSaved(Action<bool> done) => App.AtFrameEnd(() =>
    {
        if (!shouldSaveBlob || !IsOwnWorldHere)
        {
            done(!shouldSaveBlob);
            return;
        }
        enablePeriodicCloudSync = true;
        DropStepwiseSave();
        StartRoutine(Write(Json.Write(BuildUserBlob()), isWritten =>
        {
            // Another save may have begun meanwhile. It must not go on with the friend's game.
            DropStepwiseSave();
            FinishWaiting();
            done(isWritten);
        }));
    });

    /// <summary>
    /// Restarts the game once it is saved. If the disk refuses that, the game goes on, and the player is told. On a visit there is nothing to save: the
    /// restart leads home.
    /// </summary>
    /// <param name="change">What the restart is for.</param>
    public static void SaveAndReload(Action? change = null)
    {
        if (Instance.Alive() is not { } game || VisitMode)
        {
            Finish();
            return;
        }
        game.EnsureSaved(isWritten =>
        {
            if (!isWritten)
                return;
            // The player has gone on while the disk was writing.
            game.SaveUserBlob(saveImmediate: true);
            Finish();
        });

        void Finish()
        {
            change?.Invoke();
            Reload();
        }
    }

    /// <summary>Saves the game, and also writes a plain copy that developers can read.</summary>
    public void immediatelySaveUserBlobWithoutCompression() => SaveUserBlob(saveImmediate: false, saveUncompressed: true);

    /// <summary>Writes this text as the saved game.</summary>
    public void SaveUserBlobByString(string text)
    {
        if (IsOwnWorldHere)
            StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Until(() => activeSaveProcess is null);
            activeSaveProcess = Write(text);
        }
    }

    /// <summary>Makes sure that the game is saved, with a dialog while that takes time, and then calls back.</summary>
    public void ModalWaitForSaveToComplete(Action callback)
    {
        if (activeSaveProcess is null)
            SaveUserBlob();
        if (activeSaveProcess is not { } running)
        {
            callback();
            return;
        }
        var dialog = WQGenericMultifunctionDialog.OpenLocalized("BlobSave_Title", "BlobSave_PleaseWaitDisk");
        if (dialog != null)
        {
            dialog.ShowCloseButton = false;
            dialog.SwitchToWaiting();
        }
        waitingForSave += () =>
        {
            if (dialog != null)
                dialog.Close();
            callback();
        };
        activeSaveProcess = Steps();

        IEnumerator Steps()
        {
            while (running.MoveNext())
                yield return null;
            for (var end = Clock.RealTime + SecondsOfWaitingDialog; Clock.RealTime < end;)
                yield return null;
            FinishWaiting();
        }
    }

    public override void OnApplicationPause(bool paused)
    {
        if (!paused)
        {
            nextCloudSync = Clock.RealTime;
            // What is still being written was never sent, so no other computer can have gone on with it.
            if (idInPause is not null)
                returnEnd = Clock.RealTime + SecondsOfReturn;
            idInPause = null;
            return;
        }
        var wasSaving = activeSaveProcess != null;
        DropStepwiseSave();
        // Behind the saving dialog nobody can release a handle, so a pause doesn't count there.
        if (waitingForSave is null && (CorruptBlobDetected || UserBlobSavePaused))
        {
            UserBlobSaveRequested |= wasSaving;
            return;
        }
        SaveUserBlobSummary();
        UserBlobSaveRequested = !SaveUserBlob(saveImmediate: true) && (UserBlobSaveRequested || wasSaving);
        FinishWaiting();
        PlanLastSync();
    }

    /// <summary>Takes one step of the running save. Called once a frame.</summary>
    private void StepSave()
    {
        // The step may have started another save in place of this one.
        if (activeSaveProcess is { } running && !running.MoveNext() && activeSaveProcess == running)
            activeSaveProcess = null;
    }

    private IEnumerator PeriodicallySaveUserBlob()
    {
        yield return null;
        while (true)
        {
            if (UserBlobSaveRequested)
            {
                while (WQTouchManager.isProcessEvent || UserBlobSavePaused || activeSaveProcess != null || CorruptBlobDetected || IsReturning)
                    yield return null;
                yield return Wait.EndOfFrame;
                SaveWhatIsWanted();
            }
            yield return Wait.RealSeconds(SecondsBetweenSaves);
        }
    }

    private void SaveWhatIsWanted()
    {
        try
        {
            SaveUserBlobSummary();
            if (SaveUserBlob())
                UserBlobSaveRequested = false;
        }
        catch (Exception e)
        {
            // A mistake in one feature must not end all saving: the next round tries again.
            Log.Exception(e, "The periodic save");
        }
    }

    private void SaveAtFrameEnd()
    {
        if (isSavePlanned)
            return;
        isSavePlanned = true;
        App.AtFrameEnd(() =>
        {
            isSavePlanned = false;
            // A game that is ending saves after everything else: see SaveAtEnd.
            var isEnding = App.IsPaused && App.QuitRequested;
            if (this == null || !shouldSaveBlob || !IsOwnWorldHere || isEnding)
                return;
            enablePeriodicCloudSync = true;
            activeSaveProcess = Write(Json.Write(BuildUserBlob()), _ => FinishWaiting());
            StepSave();
        });
    }

    private IEnumerator SaveStepwise(OrderedMap document, bool saveUncompressed)
    {
        userBlobAsString.Clear();
        for (var writing = new JsonCoroutine.Serializer(document, userBlobAsString).Serialize(); writing.MoveNext();)
        {
            if (writing.Current is Exception e)
            {
                Log.Exception(e, "The saved game changed while it was written");
                UserBlobSaveRequested = true;
                yield break;
            }
            yield return null;
        }
        var text = userBlobAsString.ToString();
        for (var writing = Write(text); writing.MoveNext();)
            yield return null;
        if (saveUncompressed)
            File.WriteAllText(Path.Combine(Paths.Data, BlobName + "WithoutCompression"), text);
    }

    private IEnumerator Write(string text, Action<bool>? onDone = null)
    {
        var isWritten = false;
        for (var writing = new WQBlobIO(BlobName) { Contents = text }.WriteContentsToLocalStorageCoroutine(done => isWritten = done); writing.MoveNext();)
            yield return null;
        NoteSaved(isWritten);
        onDone?.Invoke(isWritten);
    }

    private void NoteSaved(bool isWritten)
    {
        UserBlobSaveRequested |= !isWritten;
        if (isWritten && App.IsPaused)
            idInPause = localCloudSyncInfo?.UniqueID;
        SaveUserBlobProgress();
    }

    /// <summary>
    /// Saves the game before it ends, and waits until that is done. If the disk refuses, it tries again: the player's folder may be on a network that is away
    /// for a moment.
    /// </summary>
    private void SaveAtEnd()
    {
        for (var left = LastTries; IsOwnWorldHere && !SaveUserBlob(saveImmediate: true) && !CorruptBlobDetected && left > 0; left--)
            Thread.Sleep(PauseBetweenTries);
    }

    private void DropStepwiseSave() => activeSaveProcess = null;

    /// <summary>Saving is tried again all the time, but one message at once is enough.</summary>
    private void TellWriteError()
    {
        if (writeErrorDialog == null)
            writeErrorDialog = WQGenericMultifunctionDialog.OpenLocalized("Error", "BlobIO_WriteError", "OK");
    }

    private void FinishWaiting()
    {
        var waiting = waitingForSave;
        waitingForSave = null;
        waiting?.Invoke();
    }
}
