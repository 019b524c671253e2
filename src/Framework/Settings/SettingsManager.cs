namespace Shopvane;

/// <summary>Keeps the player's sound settings in the saved game.</summary>
public class SettingsManager : Component, IUserBlobCallbacks2
{
    public BlobSaveDictionary GetBlobDataToSave()
    {
        var sounds = WQSoundManager.Instance;
        return new BlobSaveDictionary
        {
            { "fx", sounds != null && sounds.GetGroupMute(ProtoSoundGroup.fx) },
            { "music", sounds != null && sounds.GetGroupMute(ProtoSoundGroup.music) },
            { "loc", QX.Vdk.QXConstants.LocaleCode },
        };
    }

    /// <summary>The saved language isn't restored, because each computer has its own.</summary>
    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        var sounds = WQSoundManager.Instance;
        if (sounds == null)
            return;
        sounds.SetGroupMute(ProtoSoundGroup.fx, QXUtil.GetOrDefault(membersAndValues, "fx", false));
        sounds.SetGroupMute(ProtoSoundGroup.music, QXUtil.GetOrDefault(membersAndValues, "music", false));
    }
}
