namespace Shopvane;

/// <summary>A step of a construction site. Scripts of the tutorial know its kinds by their class names.</summary>
public abstract class ConstructionStage : Component
{
    private Action? _completionCallback;

    public bool IsActive { get; private set; }

    public bool IsComplete { get; private set; }

    /// <summary>Whether the player paid to see the building at once.</summary>
    public bool SkipSubsequentStages { get; protected set; }

    /// <summary>The name of this stage in the saved game.</summary>
    public abstract string saveName { get; }

    protected IProtoMultiStageBuilding? Record { get; private set; }

    protected WQDataScript? Building { get; private set; }

    /// <summary>Whether the player's level allows the building, and the gloom has left its place.</summary>
    protected bool Unlocked =>
        WQLevelManager.CurLevel >= (Record?.levelUnlock ?? 0) && PollutableEntityManager.Instance?.IsPolluted(Building.Alive()?.Owner) != true;

    public void Setup(IProtoMultiStageBuilding record, WQDataScript? building) => (Record, Building) = (record, building);

    public void ActivateStage(Action? completionCallback)
    {
        (IsActive, _completionCallback) = (true, completionCallback);
        OnActivated();
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Ends the stage, once.</summary>
    public void CompleteStage()
    {
        if (!IsActive)
            return;
        (IsActive, IsComplete) = (false, true);
        _completionCallback?.Invoke();
        WQGameManager.RequestSaveUserBlob();
    }

    public virtual BlobSaveDictionary Save() => new() { { "complete", IsComplete } };

    public virtual void Load(OrderedMap saved) => IsComplete = QXUtil.GetOrDefault(saved, "complete", IsComplete);

    /// <summary>Called when the site was tapped.</summary>
    public abstract void OnInteract();

    protected abstract void OnActivated();

    /// <summary>Shows a bubble that does the same as a tap on the site.</summary>
    protected WQGuitarPick? SpawnBubble(string icon)
    {
        var bubble = WQGameManager.VisitMode ? null : WQGuitarPickManager.Instance?.SpawnPick(Owner, Get<FastFinish>()?.YOffset ?? 0f, icon);
        if (bubble != null)
            bubble.ClickHandler += OnInteract;
        return bubble;
    }
}
