using Shopvane.Engine;

namespace Shopvane.LocalServices;

public sealed class ValleyFeature : Feature
{
    public override void AddManagers(SceneObject managers)
    {
        managers.Add<ValleyBook>();
        managers.Add<LocalStoreFront>();
        managers.Add<FamilyBook>();
        managers.Add<StallBook>();
        managers.Add<CargoBook>();
        managers.Add<BackFieldBook>();
        managers.Add<ValleyAlliances>();
        managers.Add<ValleyChat>();
    }
}
