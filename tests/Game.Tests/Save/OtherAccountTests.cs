/*
 * Sets a local game in memory against a stored copy of player 42 and looks at what NormalSync of
 * PlovCloudSyncPlayerIdConflict reports. The theory serves the copy from a temporary folder
 * through a local web server and waits for the callback. The fact has no game here at all and
 * checks only the secret that remembers the offer.
 */
using System.Text;
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.SaveTests;

/// <summary>The game here is compared with the copy of another account, which may be damaged. It is only replaced if the player says so.</summary>
public sealed class OtherAccountTests : GameTest
{
    private const string Here = """{"MetaData":{"Details":{"xp":5}}}""";

    private readonly PlayerFolder folder = new();
    private readonly WQBlobIO_InMemory local = new() { Contents = Here };

    public override void Dispose()
    {
        // The flag is static, and one case stores a copy that has it set, so it is cleared to keep
        // it from later tests.
        WQSystemMessageManager.COPPAFlag = false;
        base.Dispose();
        folder.Dispose();
    }

    [Theory]
    [InlineData(Here, SyncResult.NoActionTaken, null)]
    [InlineData(null, SyncResult.StorageError, null)]
    [InlineData("no game", SyncResult.StorageError, null)]
    [InlineData("""{"MetaData":{"CloudSyncInfo":{"COPPAFlag":true,"RequiredAppVersion":8}}}""", SyncResult.COPPAError, true)]
    [InlineData("""{"MetaData":{"CloudSyncInfo":{"RequiredAppVersion":8}}}""", SyncResult.AppVersionError, 8L)]
    public void AnUnusableOrIdenticalStoredCopyLeavesTheLocalGameUnchanged(string? there, SyncResult expected, object? extra)
    {
        var web = new LocalWebServer();
        HTTP.Request.Handler = web;
        web.Add("s/", new LocalStorage(folder.Outer, "0123456789").Answer);
        var storage = new SceneObject("Storage").Add<MobileStorageManager>();
        storage.Initialize("app", "token", LocalWebServer.Address + "s", "0123456789");
        // With null no file is written, so the storage has nothing for player 42.
        if (there is not null)
        {
            Directory.CreateDirectory(Path.Combine(folder.Outer, "42"));
            // The stored form is a line with 1, then the zipped text in Base64. So "no game"
            // arrives intact and fails only as the content of a save.
            File.WriteAllText(Path.Combine(folder.Outer, "42", "v2.blob"), "1\n" + Convert.ToBase64String(Zip.Compress(Encoding.UTF8.GetBytes(there))));
        }
        (SyncResult, object?)? end = null;
        var account = new QXUsersession(VDKSNID.QXXorb, "app");
        QXUsersessionManager.AddSession(account);
        new PlovCloudSyncPlayerIdConflict(static () => "42", "v2", local) { Account = account }.NormalSync((result, extraData) => end = (result, extraData));
        WaitFor(() => end is not null);
        Assert.Equal((expected, extra), end);
        Assert.Equal(Here, local.Contents);
    }

    [Fact]
    public void TheChoiceIsStillOfferedAfterAnAttemptWithoutAGameHere()
    {
        var account = new QXUsersession(VDKSNID.QXXorb, "app");
        PlovCloudSyncPlayerIdConflict.Note(account.Qid, "42");
        var empty = new WQBlobIO_InMemory();
        // The local game is empty, so this attempt can't compare anything. It must leave the noted
        // 42 in place for a later one.
        new PlovCloudSyncPlayerIdConflict(static () => "42", "v2", empty) { Account = account }.NormalSync(static (_, _) => { });
        Assert.Equal("42", Secrets.Get($"SecondCopyOffered{account.Qid}"));
    }
}
