namespace Shopvane;

/// <summary>The tool for fields, trees and animals: in one stroke it works on everything that it touches.</summary>
public class ToolInteractionWindow2 : ToolInteractionWindow
{
    private const float PixelsBetweenChecks = 12f;

    private const int LastGuidedLevel = 1;

    /// <summary>The last level at which the player is told that each bed has a crop of its own.</summary>
    private const int LastLevelOfBeds = 10;

    private const float HintSeconds = 3f;

    /// <summary>How far aside the tool lies when the facts are shown.</summary>
    private const float BesideFacts = -58f;

    /// <summary>Half the size of the resting tool in UI units. A stroke only works once it has left this area.</summary>
    private static readonly Vector2 RestingRoom = new(118f, 56f);

    /// <summary>The crop that is harvested, or that the seed will bring.</summary>
    public Sprite? cropIcon;

    public Label? cropName, growingTime;

    /// <summary>Tells where other crops grow, or why this one is so quick.</summary>
    public Label? otherCrops;

    /// <summary>Makes room for <see cref="otherCrops"/>.</summary>
    public SceneObject? beds;

    /// <summary>The frame with all that there is to know before sowing, the frame for everything else, and the plate under the tool.</summary>
    public SceneObject? facts, plain, ring;

    /// <summary>Shows a new player the stroke from the tool to the thing that was tapped.</summary>
    public SceneObject? guide;

    private MillStage.Opertion_Type _operationType;
    private SceneObject? _preTargetTrans;
    private bool hasLeft;

    /// <summary>The field that a stroke touched last.</summary>
    public static SceneObject? curhitobj { get; private set; }

    protected override bool WasDrawn => IsStroke ? hasLeft : base.WasDrawn;

    private bool IsStroke => _operationType is MillStage.Opertion_Type.SOW or MillStage.Opertion_Type.SICKLE;

    public override void Setup(string targetName, string resourceType, int requiredAmount, Collider? targetCollider, MillStage.Opertion_Type operationType)
    {
        _operationType = operationType;
        base.Setup(targetName, resourceType, Math.Max(1, requiredAmount), targetCollider, operationType);
        ResourceIcon.SetSpriteToFit(ToolPicture(targetName, resourceType));
        ResourceIconSmall.SetSpriteToFit(WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(resourceType)?.icon);
        var hasFacts = operationType == MillStage.Opertion_Type.SOW;
        facts.Show(hasFacts);
        plain.Show(!hasFacts);
        if (Get<BoxCollider>() is { } box && plain != null)
            box.size = box.size with { X = hasFacts ? 2f * RestingRoom.X : plain.LocalScale.X };
        guide.Show(WQLevelManager.CurLevel <= LastGuidedLevel);
        MoveAside(ToolContainer, hasFacts);
        MoveAside(ring, hasFacts);
        if (_targetObject.Alive()?.Get<WQDataScript>()?.Data is ProtoMill mill)
            ShowFacts(mill);
    }

    [Callable]
    public override void OnPress(bool pressed)
    {
        if (!pressed)
            WQGameManager.RequestSaveUserBlob();
        else
            hasLeft = false;
        base.OnPress(pressed);
    }

    protected override void Work()
    {
        if (!IsStroke)
        {
            WorkOnTarget();
            return;
        }
        if (!IsActive || Pointer.Position == _prevPos)
            return;
        var way = Pointer.Position - _prevPos;
        var steps = Math.Max(1, (int)(way.Length() / PixelsBetweenChecks));
        for (var i = 1; i <= steps && IsActive; i++)
            Touch(_prevPos + way * i / steps);
        _prevPos = Pointer.Position;
    }

    protected override void UseOn(SceneObject target)
    {
        if (!IsStroke)
            base.UseOn(target);
        else if (target.Get<MillStage>() is { } mill)
        {
            UseOn(mill);
            if (OnceADay.Take("StrokeTold"))
                ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Tool_DragHint") ?? "", HintSeconds);
        }
    }

    private void Touch(Vector2 point)
    {
        var fromStart = Vector2.Abs(point - _startPosition) / Screen.PixelsPerUnit;
        hasLeft |= fromStart.X > RestingRoom.X || fromStart.Y > RestingRoom.Y;
        if (!hasLeft || EntityTouchController.MeantAt(point) is not { } meant || meant == _preTargetTrans)
            return;
        _preTargetTrans = meant;
        if (_preTargetTrans.GetInParents<MillStage>() is { } mill)
            UseOn(mill);
    }

    private void UseOn(MillStage mill)
    {
        curhitobj = mill.Owner;
        if (_operationType == MillStage.Opertion_Type.SOW)
            mill.OnInteract(Tool);
        else if (mill.Tap)
        {
            mill.Complete();
            ToolInteractController.Instance?.OnToolComplete(mill.ProtoDataInteract);
        }
    }

    private static void MoveAside(SceneObject? part, bool hasFacts)
    {
        if (part != null)
            part.LocalPosition = part.LocalPosition with { X = hasFacts ? BesideFacts : 0f };
    }

    private void ShowFacts(ProtoMill mill)
    {
        var harvest = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(mill.lootItem ?? "");
        cropIcon.SetSpriteToFit(harvest?.icon);
        cropName.Write(harvest?.GetItemTitle());
        var seconds = _targetObject!.Get<MillStage>()?.NextWaitTime ?? mill.waitTime;
        var isFirst = seconds < _targetObject.Get<MillStage>()?.GetWaitTime();
        beds.Show(isFirst || _targetObject.Name.Contains("Crop", StringComparison.Ordinal) && WQLevelManager.CurLevel <= LastLevelOfBeds);
        otherCrops.Write(isFirst ? VLoc.T("Dialogs", "Bed_First") : VLoc.T2("Dialogs", "Bed_Only", "crop", harvest?.GetItemTitle()));
        growingTime.Write(WQTime.SecondsAsFormattedString(seconds));
    }

    private string? ToolPicture(string targetName, string tool)
    {
        var isField = targetName.Contains("Crop", StringComparison.Ordinal);
        return _operationType switch
        {
            MillStage.Opertion_Type.SICKLE => isField ? "sickle" : "1f9fa",
            MillStage.Opertion_Type.SOW when isField || targetName.Contains("Tree", StringComparison.Ordinal) => "seed-bag",
            MillStage.Opertion_Type.STEAL => "finger",
            _ when tool == FarmStorageManager.WATER_ID => "watering-can",
            _ => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(tool)?.icon,
        };
    }
}
