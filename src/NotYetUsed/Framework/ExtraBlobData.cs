/*
 * Enters a touchable object in the debug server's list and keeps its number in the saved user
 * blob. Start adds the object and, once loading is complete, hands out the next number;
 * RestoreFromBlobData brings a saved one back. OnDestroy takes the object off the list.
 */
namespace Shopvane;

/// <summary>Gives a thing that can be touched a number that stays the same in every run, for developers' tools.</summary>
public class ExtraBlobData : Component, IUserBlobCallbacks2
{
    private const string CounterObject = "GameManager";

    private int guid;
    private bool isStartComplete;

    private string Key => Owner.Name == CounterObject ? "counter" : "guid";

    public override void Start()
    {
        if (guid != 0 || Get<WQTouchDelegate>() == null || WQDebugServer.Instance is not { } server)
            return;
        server.sceneObjects.Add(Owner);
        if (server.m_isLoadComplete)
            guid = ++server.guidCounter;
        WQGameManager.RequestSaveUserBlob();
        isStartComplete = true;
        Enabled = false;
    }

    public override void OnDestroy() => WQDebugServer.Instance?.sceneObjects.Remove(Owner);

    public BlobSaveDictionary GetBlobDataToSave() => new()
    {
        { Key, guid },
    };

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        if (Get<WQTouchDelegate>() == null || WQDebugServer.Instance is not { } server)
            return;
        if (isStartComplete)
            server.sceneObjects.RemoveAll(known => known.Name == Owner.Name);
        guid = QXUtil.GetOrDefault(membersAndValues, Key, guid);
        // The counter never falls below a restored number, so the next one handed out is new:
        // counter 3 and restored 7 make the next 8.
        server.guidCounter = Math.Max(server.guidCounter, guid);
    }
}
