namespace Shopvane;

/// <summary>Changes its look with each tap. The last look stays for good.</summary>
public class GateBehaviorScript : WQTouchBehavior, IUserBlobCallbacks2
{
    public SceneObject[] objectStates = [];

    private int index;

    public override void Start() => UpdateState(index);

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent || WQGameManager.VisitMode || index + 1 >= objectStates.Length)
            return true;
        UpdateState(++index);
        QuestHooks.RaiseGenericQuestEvent("GateBehaviorTapped");
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    public void UpdateState(int state)
    {
        foreach (var (i, look) in objectStates.Index())
            look.Show(i == state);
    }

    public BlobSaveDictionary GetBlobDataToSave() => new() { { "index", index } };

    /// <summary>A saved look that no longer exists is replaced by the last one.</summary>
    public void RestoreFromBlobData(OrderedMap membersAndValues) =>
        index = Math.Clamp(QXUtil.GetOrDefault(membersAndValues, "index", index), 0, Math.Max(0, objectStates.Length - 1));
}
