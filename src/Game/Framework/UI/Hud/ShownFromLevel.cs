namespace Shopvane;

/// <summary>A button of the farm that a new player does not need yet.</summary>
public class ShownFromLevel : Component
{
    public int level = 1;

    public override void Awake() => WQLevelManager.LevelUp += OnLevelUp;

    public override void Start() => Show(WQLevelManager.CurLevel);

    public override void OnDestroy() => WQLevelManager.LevelUp -= OnLevelUp;

    private void OnLevelUp(WQLevelManager levelManager, ProtoLevel newLevel) => Show(newLevel.level);

    private void Show(int reached)
    {
        if (Owner.Active == reached >= level)
            return;
        Owner.Active = reached >= level;
        Owner.GetInParents<Grid>()?.Reposition();
    }
}
