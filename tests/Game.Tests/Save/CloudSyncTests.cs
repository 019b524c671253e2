/*
 * Checks that an extra upload which fails is tried again while the main save keeps its own rhythm.
 * Answering stands in for the cloud on both sides, notes each request and replies from a fixed
 * list.
 */
namespace Shopvane.SaveTests;

/// <summary>Which copies of the save are uploaded, and when.</summary>
[Trait("Process", "Saves")]
public sealed class CloudSyncTests(StartedGame started) : IClassFixture<StartedGame>
{
    /// <summary>
    /// Replies within the call itself. Answers are used in order and the last one repeats: with
    /// three answers, a fourth call uses index Math.Min(3, 2) = 2.
    /// </summary>
    private sealed class Answering(Action ask, params SyncResult[] answers) : WQCloudSyncV2(static () => "1", "test", new WQBlobIO())
    {
        private int next;

        public override void NormalSync(SyncResultHandler callback)
        {
            ask();
            callback(answers[Math.Min(next++, answers.Length - 1)], null);
        }
    }

    [Fact]
    public void AFailedExtraUploadIsRetriedEvery45SecondsWithoutDelayingTheSave()
    {
        var asked = new List<string>();
        var manager = WQGameManager.Instance!;
        manager.CloudSyncInstance = new Answering(() => asked.Add("save"), SyncResult.NoActionTaken);
        var uploads = 0;
        manager.CloudSyncUploadedSuccessfully += () => uploads++;
        Assert.True(manager.SaveUserBlob(saveImmediate: true));

        WQGameManager.CloudSyncNow(new Answering(() => asked.Add("letters"), SyncResult.StorageError, SyncResult.Disabled, SyncResult.Uploaded));
        started.Play.Run(44f);
        Assert.Equal(["letters", "save"], asked);
        // Summer time ends in between, which must not change the 45 seconds.
        Clock.TimeZone = TimeZoneInfo.CreateCustomTimeZone("winter", Clock.TimeZone.BaseUtcOffset - TimeSpan.FromHours(1), "winter", "winter");
        // 44 + 47 = 91 seconds include the retries at 45 and 90. The third answer for the letters
        // is Uploaded, which makes the single upload counted.
        started.Play.Run(47f);
        Assert.Equal(["letters", "save", "letters", "save", "letters", "save"], asked);
        Assert.Equal(1, uploads);
    }
}
