namespace Shopvane;

public partial class WQUIManager
{
    /// <summary>The size of pickups on the farm, and the seconds until they leave by themselves.</summary>
    private const float FarmDooberSize = 15f, FarmDooberSeconds = 0.9f;

    private static readonly Color PaidText = Color.Parse("#4A3320");

    /// <summary>Makes a reward that drops over a place in the world.</summary>
    public SceneObject CreateDooberForResource(
        string resourceName, int amount, Vector3 position, float uiOffset, bool grantImmediate = false, int index = 0, bool inMarketHud = false)
    {
        var doober = CreateDoober<WQDoober>(resourceName, amount, position, uiOffset, inMarketHud);
        doober.ResourceType = resourceName;
        doober.Amount = amount;
        doober.Index = index;
        doober.grantImmediately = grantImmediate;
        doober.inMarketHud = inMarketHud;
        return doober.Owner;
    }

    /// <summary>Makes the coins that are paid at a place in the world.</summary>
    public SceneObject FallCoin(string resourceName, int amount, Vector3 position)
    {
        var doober = CreateDoober<WQDoober>(resourceName, amount, position, 0f, inMarketHud: false);
        doober.ResourceType = resourceName;
        doober.Amount = amount;
        doober.isSOW = true;
        doober.TextColor = PaidText;
        FitIntoWorld(doober);
        return doober.Owner;
    }

    /// <summary>Makes a reward that flies from a window, or a place in the market, to its counter.</summary>
    public SceneObject CreateMyDoober(
        string resourceName, int amount, Vector3 position, float uiOffset, bool grantImmediate, int dooberAmount, int index, bool inMarketHud = false)
    {
        var doober = CreateDoober<MyDoober>(resourceName, amount, position, uiOffset, inMarketHud);
        (doober.resourceType, doober.amount, doober.dooberAmount) = (resourceName, amount, dooberAmount);
        (doober.index, doober.grantImmediately) = (index, grantImmediate);
        return doober.Owner;
    }

    /// <summary>Makes the reward of a family's task, shown by a picture of the caller's choice.</summary>
    public SceneObject CreateFamilyTaskRewardDoober(
        string resourceName, int amount, Vector3 position, float uiOffset, bool grantImmediate, int dooberAmount, int index,
        string spriteName, string atlasName)
    {
        var doober = CreateDoober<TaskDoober>(resourceName, amount, position, uiOffset, inMarketHud: false);
        (doober.spriteName, doober._atlasName) = (spriteName, atlasName);
        (doober.resourceType, doober.amount, doober.dooberAmount) = (resourceName, amount, dooberAmount);
        (doober.index, doober.grantImmediately) = (index, grantImmediate);
        return doober.Owner;
    }

    /// <summary>Makes a coin of the supermarket.</summary>
    public SceneObject CreateSuperMarketDoober(string resourceName, int amount, Vector3 position, float uiOffset, int index, bool grantImmediate)
    {
        var doober = CreateDoober<MarketDoober>(resourceName, amount, position, uiOffset, inMarketHud: false);
        doober.ResourceType = resourceName;
        doober.Amount = amount;
        doober.Index = index;
        doober.grantImmediately = grantImmediate;
        return doober.Owner;
    }

    /// <summary>Makes a reward that drops as one pickup over a place in the world.</summary>
    /// <param name="resourceName">The id of the item.</param>
    /// <param name="amount">How many there are.</param>
    /// <param name="packageAmount">How many delay the rest of the batch as much as one pickup does; 0 counts all as one.</param>
    /// <param name="position">The place in the world.</param>
    /// <param name="uiOffset">The height above that place.</param>
    /// <param name="grantImmediate">Whether the player gets the reward before it lands.</param>
    /// <param name="index">The sum of what earlier calls for the same batch have returned.</param>
    /// <returns>The number of pickups that the reward counts as.</returns>
    public int SprayDoobersForResource(
        string resourceName, int amount, int packageAmount, Vector3 position, float uiOffset, bool grantImmediate = false, int index = 0)
    {
        if (amount < 1)
            return 0;
        FitIntoWorld(CreateDooberForResource(resourceName, amount, position, uiOffset, grantImmediate, index).Get<WQDoober>()!);
        return packageAmount < 1 ? 1 : Math.Min((amount - 1) / packageAmount + 1, maxDooberPackages);
    }

    /// <summary>Makes a reward that appears over a window, and flies off at once.</summary>
    public void SprayUIDoobersForResource(string resourceName, int amount, Vector3 position, float uiOffset)
    {
        if (amount < 1)
            return;
        var doober = CreateDooberForResource(resourceName, amount, position, uiOffset).Get<WQDoober>()!;
        (doober.PauseTime, doober.DisperseOnMap, doober.TextColor) = (0.2f, false, Color.White);
    }

    /// <summary>Makes the element of a pickup, over a marker in the world. The caller fills in the rest in the same frame.</summary>
    internal T CreateDoober<T>(string resourceName, int amount, Vector3 position, float uiOffset, bool inMarketHud) where T : Component, new()
    {
        var marker = new SceneObject("DooberMarker", WQEntitiesManager.Instance?.Owner) { Position = position };
        var panel = inMarketHud ? _OtherDialogPanel! : _basePanel!;
        var element = new SceneObject($"Doober_{resourceName}_{amount}", panel.Owner) { Position = position };
        element.Add<Floats>();
        element.Add<BoxCollider>().size = new Vector3(30f, 30f, 0f);
        var follower = element.Add<WQUIFollowTarget>();
        follower.Target = marker;
        follower.UIOffset = uiOffset;
        return element.Add<T>();
    }

    /// <summary>Makes pickups small and quick on the farm, which is seen from near, and where much is harvested at once.</summary>
    private static void FitIntoWorld(WQDoober doober)
    {
        if (Camera.Main is { orthographic: false })
            (doober.customSize, doober.restSeconds) = (new Vector3(FarmDooberSize, FarmDooberSize, 1f), FarmDooberSeconds);
    }
}
