namespace Shopvane;

/// <summary>One step of a thing that goes through steps again and again. When it ends its object is destroyed, and the next step comes.</summary>
public abstract class ObjectStage : Component
{
    private const string CompleteKey = "complete";

    private IProtoObjectStage? _protoData;
    private Action? _completionCallback;

    public bool IsActive { get; private set; }

    public bool IsComplete { get; private set; }

    /// <summary>The key of the step's section in the save.</summary>
    public abstract string saveName { get; }

    public IProtoObjectStage? ProtoData => _protoData ??= Get<WQDataScript>()?.Data as IProtoObjectStage;

    protected string ProtoId => Get<WQDataScript>()?.ProtoInstanceName ?? "";

    /// <summary>Begins the step. Does nothing while it is active already.</summary>
    public void ActivateStage(Action completionCallback)
    {
        if (IsActive)
            return;
        (IsActive, _completionCallback) = (true, completionCallback);
        OnActivated();
        WQGameManager.RequestSaveUserBlob();
    }

    public void CompleteStage()
    {
        (IsActive, IsComplete) = (false, true);
        _completionCallback?.Invoke();
        WQGameManager.RequestSaveUserBlob();
        Destroy(Owner);
    }

    public override void Update()
    {
        if (IsActive)
            ActiveUpdate();
    }

    /// <summary>Returns false when others may have the tap.</summary>
    public abstract bool OnTap();

    public virtual BlobSaveDictionary Save(out string key)
    {
        key = saveName;
        return new BlobSaveDictionary { { CompleteKey, IsComplete } };
    }

    public virtual void Load(OrderedMap data) => IsComplete = QXUtil.GetOrDefault(GetData(data), CompleteKey, IsComplete);

    /// <summary>The step's own section; an empty one when there is none.</summary>
    protected OrderedMap GetData(OrderedMap data) => QXUtil.GetDictionary(data, saveName) ?? [];

    protected virtual void ActiveUpdate() { }

    protected virtual void OnActivated() { }
}
