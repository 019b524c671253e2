namespace Shopvane;

public delegate void MoneyTreeStateChangedHandler(MoneyTreeState state);

/// <summary>The money tree on the farm: the player's own at home, the friend's on a visit.</summary>
public sealed partial class MoneyTreeScript : WQTouchBehavior, IToolInteractDelegate
{
    /// <summary>The player's level from which it can be used.</summary>
    public const int UnLockLevel = 5;

    private const float NoticeSeconds = 3f;

    /// <summary>How it looks in each of its states.</summary>
    public SceneObject? SeedGroup, GrowingGroup, MatureGroup;

    /// <summary>Its picture goes through the steps while it grows.</summary>
    public Prop? growing;

    [Runtime] public MoneyTreeState? state;

    /// <summary>The notice about the tree that is shown now.</summary>
    [Runtime] public WQToaster? Toaster;

    private static readonly string[] Steps = ["money-tree-1", "money-tree-2", "money-tree-3"];

    private SceneObject?[] Looks => [SeedGroup, GrowingGroup, MatureGroup];

    public static MoneyTreeScript? instance { get; private set; }

    /// <summary>Told whenever the shown tree looks different.</summary>
    public static event MoneyTreeStateChangedHandler? MoneyTreeStateChangedEvent;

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

    /// <summary>Shows a tree; null shows none from now on.</summary>
    public void Setup(MoneyTreeState? tree)
    {
        if (state is not null)
            state.ChangedAction -= UpdateState;
        state = tree;
        if (tree is null)
            return;
        // The built-in friend's tree knows by itself whether the player has been there.
        if (WQGameManager.VisitMode
            && tree is not VashTreeState
            && tree != MoneyTreeManager.Instance?.myState
            && NeighborVisitManager.curFriendInfo is { } friend)
            tree.canSteal = friend.canSteal && !tree.IsVisited;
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

    /// <summary>Until the server tells, or for who has never planted one, it is an empty tree.</summary>
    private static void ShowTreeOf(FriendInfo friend, MoneyTreeManager trees)
    {
        trees.OtherState = new MoneyTreeState { uid = friend.Uid, level = friend.level, kelvLevel = 1 };
        MoneyTreeManager.TryRequestTreeState(friend.Uid, tree =>
        {
            // The player may have gone on meanwhile.
            if (tree is not null && WQGameManager.VisitMode && NeighborVisitManager.curFriendInfo?.Uid == friend.Uid)
                trees.OtherState = tree;
        });
    }

    /// <summary>Dialogs stand where the notice is.</summary>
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
