namespace Shopvane;

/// <summary>Is told when the player picks its object up, and when the object is put down again.</summary>
public interface IEntityPlacementListener
{
    void OnSelect();

    void OnDeselect();
}
