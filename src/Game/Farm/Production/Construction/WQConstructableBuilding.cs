namespace Shopvane;

/// <summary>A building that is first a construction site.</summary>
public abstract class WQConstructableBuilding : Component
{
    public SceneObject? _constructionPrefab;

    protected SceneObject? _constructionSite;

    public abstract void StartConstruction(IProtoMultiStageBuilding item);

    public abstract void FinishConstruction();

    /// <summary>Puts the site in the building's place, where it moves with the building. That keeps its cells, so the site takes none.</summary>
    protected SceneObject? CreateConstructionSite()
    {
        if (_constructionPrefab == null)
            return null;
        return _constructionSite = Instantiate(_constructionPrefab, Owner);
    }
}
