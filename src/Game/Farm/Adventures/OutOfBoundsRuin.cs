namespace Shopvane;

/// <summary>On a place that can be seen before its land is bought: a tap then tells what the land needs. May admit a single hero only.</summary>
public class OutOfBoundsRuin : WQTouchBehavior
{
    public string titleKey = "", unlockLevelKey = "", lockedMsgKey = "";
    public GenericLockedPanel.IconType icon;
    public string onlyHero = "";

    public override void Start()
    {
        if (onlyHero.Length > 0 && Get<RuinBehavior>() is { } site)
            site.HeroFilter = heroes => heroes.RemoveAll(id => id != onlyHero);
    }

    public override bool OnTap()
    {
        if (WQGameManager.VisitMode || LandExpansionManager.Instance is not { } land
            || land.GetLandExpansion(LandExpansionManager.GetId(Owner.Position)) is not { } plot || land.IsPurchased(plot.id))
            return false;
        if (WQLevelManager.CurLevel < plot.unlockLevel)
            GenericLockedPanel.SpawnGenericLockedDialog(plot.unlockLevel, titleKey, unlockLevelKey, lockedMsgKey, icon);
        else
            land.OnTapWorld(plot);
        return true;
    }
}
