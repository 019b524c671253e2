using System.Text;

namespace Shopvane;

public partial class WQGameManager
{
    private const float SecondsBetweenSaves = 15f;
    private const double SecondsOfWaitingDialog = 2.0;

    private static int userBlobSavePaused;

    private readonly StringBuilder userBlobAsString = new(200000);
    private IEnumerator? activeSaveProcess;
    private Routine? periodicSave;
    private Action? waitingForSave;
    private bool isSavePlanned;
    private WQGenericMultifunctionDialog? writeErrorDialog;

    /// <summary>A save is wanted; the next periodic one takes it.</summary>
    public static bool UserBlobSaveRequested { get; set; }

    /// <summary>Something has changed that is saved.</summary>
    public static event Action? SaveRequested;

    public static bool UserBlobSavePaused => userBlobSavePaused > 0;

    /// <summary>Every feature calls this after a change of what is saved.</summary>
    public static void RequestSaveUserBlob()
    {
        UserBlobSaveRequested = true;
        SaveRequested?.Invoke();
    }

    /// <summary>No periodic save begins while the handle is held.</summary>
    public static IDisposable GetBlobSavePauseHandle() => new WQDisposableRefCounter(static () => userBlobSavePaused++, static () => userBlobSavePaused--);

    /// <summary>
    /// Writes the game as it stands: at once, for what must not be lost, or little by little. "At once" is the end of the frame, so
    /// that nothing is saved half given. False when it was refused or the disk did not take it.
    /// </summary>
    public bool SaveUserBlob(bool saveImmediate = false, bool saveUncompressed = false)
    {
        if (!shouldSaveBlob)
            return true;
        if (VisitMode || !entitiesLoaded || !saveImmediate && activeSaveProcess != null)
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
        UserBlobSaveRequested |= !isWritten;
        SaveUserBlobProgress();
        FinishWaiting();
        return isWritten;
    }

    /// <summary>Also writes a plain copy that a developer can read.</summary>
    public void immediatelySaveUserBlobWithoutCompression() => SaveUserBlob(false, true);

    /// <summary>Writes a ready text as the saved game.</summary>
    public void SaveUserBlobByString(string text)
    {
        if (!VisitMode && entitiesLoaded)
            StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Until(() => activeSaveProcess is null);
            activeSaveProcess = Write(text);
        }
    }

    /// <summary>Sees to it that the game is written, with a dialog while that takes time, and then calls back.</summary>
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
        var wasSaving = activeSaveProcess != null;
        DropStepwiseSave();
        if (!paused)
        {
            UserBlobSaveRequested |= wasSaving;
            nextCloudSync = Clock.RealTime;
            return;
        }
        // Who waits behind the saving dialog cannot let go of a handle.
        if (waitingForSave is null && (CorruptBlobDetected || UserBlobSavePaused))
        {
            UserBlobSaveRequested |= wasSaving;
            return;
        }
        SaveUserBlobSummary();
        UserBlobSaveRequested = !SaveUserBlob(true) && (UserBlobSaveRequested || wasSaving);
        FinishWaiting();
    }

    /// <summary>One step of the running save; each frame takes one.</summary>
    private void StepSave()
    {
        // A step may itself put another save in the place of this one.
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
                while (WQTouchManager.isProcessEvent || UserBlobSavePaused || activeSaveProcess != null || CorruptBlobDetected)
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
            // One feature's mistake must not end all saving: the next round tries again.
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
            if (this != null)
                SaveUserBlob(true);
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

    private IEnumerator Write(string text)
    {
        var isWritten = false;
        for (var writing = new WQBlobIO(BlobName) { Contents = text }.WriteContentsToLocalStorageCoroutine(done => isWritten = done); writing.MoveNext();)
            yield return null;
        UserBlobSaveRequested |= !isWritten;
        SaveUserBlobProgress();
    }

    private void DropStepwiseSave() => activeSaveProcess = null;

    /// <summary>Saving goes on being tried meanwhile; one message at a time is enough.</summary>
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
