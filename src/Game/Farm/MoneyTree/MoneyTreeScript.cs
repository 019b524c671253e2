namespace Shopvane;

public delegate void MoneyTreeStateChangedHandler(MoneyTreeState state);

/// <summary>The money tree on the farm: the player's own at home, the friend's on a visit.</summary>
public sealed partial class MoneyTreeScript : WQTouchBehavior, IToolInteractDelegate
{
    /// <summary>The player's level from which the tree can be used.</summary>
    public const int UnLockLevel = 5;

    private const float NoticeSeconds = 3f;

    /// <summary>The looks of the tree: empty, growing and ripe.</summary>
    public SceneObject? SeedGroup, GrowingGroup, MatureGroup;

    /// <summary>The growing tree, whose picture changes from step to step.</summary>
    public Prop? growing;

    [Runtime] public MoneyTreeState? state;

    /// <summary>The notice about the tree that is shown now.</summary>
    [Runtime] public WQToaster? Toaster;

    private static readonly string[] Steps = ["money-tree-1", "money-tree-2", "money-tree-3"];

    /// <summary>Raised whenever the tree that is shown looks different.</summary>
    public static event MoneyTreeStateChangedHandler? MoneyTreeStateChangedEvent;

    private SceneObject?[] Looks => [SeedGroup, GrowingGroup, MatureGroup];

    public static MoneyTreeScript? instance { get; private set; }

    public static void RaiseMoneyTreeStateChanged(MoneyTreeState state) => MoneyTreeStateChangedEvent?.Invoke(state);

    public override void Start()
    {
        instance = this;
        if (MoneyTreeManager.Instance is { } manager)
            manager.MoneyTree = this;
        WQEngineNotifications.GameDidLoad += OnGameDidLoad;
        WQEngineNotifications.UIFrozen += OnUIFronzen;
        WQGameManager.VisitModeChanged += OnVisitModeChanged;
        WQLevelManager.LevelUp += LevelUpHandler;
        WQRtsCameraController.CameraDragEvent += OnCameraDrag;
        WQEngineNotifications.ViewChristmasTree += ViewChristmasTree;
        WQEntityChunkManager.LoadAddedEntitiesComplete += ViewChristmasTree;
        Setup(MoneyTreeManager.Instance?.myState);
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.GameDidLoad -= OnGameDidLoad;
        WQEngineNotifications.UIFrozen -= OnUIFronzen;
        WQGameManager.VisitModeChanged -= OnVisitModeChanged;
        WQLevelManager.LevelUp -= LevelUpHandler;
        WQRtsCameraController.CameraDragEvent -= OnCameraDrag;
        WQEngineNotifications.ViewChristmasTree -= ViewChristmasTree;
        WQEntityChunkManager.LoadAddedEntitiesComplete -= ViewChristmasTree;
        Setup(null);
    }

    public override void Update()
    {
        if (state is null || ToolInteractController.Instance is not { } tools)
            return;
        if (tools.IsInteracting)
            DestroyPick();
        else
            CreatePick();
        if (IsInteractionMode && !tools.IsInteracting)
            OfferTool(tools);
        if (state.state == MoneyTreeState.MT_STATE_GROWING)
            ShowGrowth(state);
        WaitForGift();
    }

    /// <summary>Shows a tree and follows its changes, until it is called again. Null only stops following the last one.</summary>
    public void Setup(MoneyTreeState? tree)
    {
        if (state is not null)
            state.ChangedAction -= UpdateState;
        state = tree;
        if (tree is null)
            return;
        tree.ChangedAction += UpdateState;
        UpdateState();
    }

    public void UpdateState()
    {
        if (state is not { } tree)
            return;
        for (var i = 0; i < Looks.Length; i++)
            Looks[i].Show(tree.state == i);
        DestroyPick();
        CreatePick();
        RaiseMoneyTreeStateChanged(tree);
    }

    public void ShowMoneyTreeInfoToaster()
    {
        if (state is not null && WQUIManager.Instance?.AnyOpenDialogs() == false)
            Toaster = ToasterHelper.ShowMoneyTreeInfoToaster(state);
    }

    private void ShowGrowth(MoneyTreeState tree)
    {
        var left = tree.growingSeconds / (MoneyTreeManager.Instance?.GetGrowingSeconds(tree.level) ?? float.MaxValue);
        var step = Steps[Maths.Clamp((int)((1f - left) * Steps.Length), 0, Steps.Length - 1)];
        if (growing != null && growing.Sprite != step)
            growing.Sprite = step;
    }

    private void OnGameDidLoad() => Setup(MoneyTreeManager.Instance?.MyState);

    private void LevelUpHandler(WQLevelManager levelManager, ProtoLevel newLevel)
    {
        if (newLevel.level == UnLockLevel && !WQGameManager.VisitMode)
            Setup(MoneyTreeManager.Instance?.MyState);
    }

    private void OnVisitModeChanged(bool visitMode)
    {
        ViewChristmasTree();
        if (MoneyTreeManager.Instance is not { } trees)
            return;
        if (!visitMode)
        {
            Setup(trees.MyState);
            return;
        }
        if (NeighborVisitManager.curFriendInfo is { Uid: not 0 } friend)
            ShowTreeOf(friend, trees);
        else
            Setup(trees.VashState);
        if (state is not null)
            RaiseMoneyTreeStateChanged(state);
    }

    /// <summary>Shows a friend's tree: an empty one until the server answers, and for friends who have never planted any.</summary>
    private static void ShowTreeOf(FriendInfo friend, MoneyTreeManager trees)
    {
        trees.OtherState = new MoneyTreeState { uid = friend.Uid, level = friend.level, kelvLevel = 1 };
        MoneyTreeManager.TryRequestTreeState(friend.Uid, tree =>
        {
            // The player may have left that farm meanwhile.
            if (tree is not null && WQGameManager.VisitMode && NeighborVisitManager.curFriendInfo?.Uid == friend.Uid)
                trees.OtherState = tree;
        });
    }

    /// <summary>Removes the notice when a dialog opens, as that stands in the same place.</summary>
    private void OnUIFronzen(bool frozen)
    {
        if (frozen)
            ForgetToaster();
    }

    private void OnCameraDrag(bool dragging)
    {
        if (!dragging)
            return;
        ForgetToaster();
        BouncyArrow.DetachArrow(Owner);
    }

    private void ForgetToaster()
    {
        if (Toaster != null)
            Toaster.Dismiss();
        Toaster = null;
    }

    private static string Text(string key) => VLoc.T("Dialogs", key) ?? "";
}
