namespace Shopvane;

/// <summary>The cards of the stars who are expected, with the time until each visit.</summary>
public class StarNpcPublishPanelGroup : Component
{
    public Grid taskGroup;
    public StarNpcTaskPanelItem childTaskPrefab;

    private readonly List<StarNpcTaskPanelItem> taskList = [];
    private bool needRecreate = true, hasNewFriend;

    public override void Awake()
    {
        MarketStarNpcManager.Instance!.OnStarNpcTaskReset += Recreate;
        MarketStarNpcManager.OnNpcUnlockedEvent += OnUnlockNpc;
    }

    public override void OnDestroy()
    {
        MarketStarNpcManager.Instance?.OnStarNpcTaskReset -= Recreate;
        MarketStarNpcManager.OnNpcUnlockedEvent -= OnUnlockNpc;
    }

    public override void Update()
    {
        // The cards of the last list have to leave first.
        if (needRecreate && taskList.Count == 0)
            (needRecreate, hasNewFriend) = (false, true);
        if (needRecreate || !hasNewFriend)
            return;
        hasNewFriend = false;
        AddMissing();
    }

    internal void Remove(StarNpcTaskPanelItem item)
    {
        taskList.Remove(item);
        DestroyNow(item.Owner);
        taskGroup.Reposition();
    }

    private void Recreate() => needRecreate = true;

    private void OnUnlockNpc() => hasNewFriend = true;

    private void AddMissing()
    {
        var index = 0;
        foreach (var visit in MarketStarNpcManager.Instance!.getTaskList().Expected)
        {
            if (taskList.Exists(item => item.bindItem == visit))
                continue;
            var item = MarketTools.AddChild(childTaskPrefab, taskGroup.Owner);
            item.Init(this, visit, ++index);
            taskList.Add(item);
        }
        taskGroup.Reposition();
    }
}
