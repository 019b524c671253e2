/*
 * Checks how experiments replace single values in the game's data, addressed by dotted number
 * paths. The first test goes the whole way: a table of overrides is loaded, a variant is chosen,
 * and OnExperimentsLoaded writes the matching values into the objects. The second calls the
 * serializer directly to show which paths are ignored and which throw.
 */
namespace Shopvane.FrameworkTests;

public sealed class ExperimentOverrideTests : GameTest
{
    private readonly ProtoBuilding mill = new() { id = "mill", upgradeCosts = [new("coin", 100), new("key", 1)] };
    private readonly ProtoInventoryItem wheat = new() { id = "wheat", icon = "wheat", sellPrice = 3 };
    private readonly ProtoLootTable loot = new()
    {
        fixedDrops = [new ProtoRandomLootInfo { item = "coin" }, new() { item = "wheat" }],
    };

    /// <summary>
    /// Values are separated by semicolons and variant 1 takes the first. For variant 2 the icon
    /// becomes empty, the price 5 and the key cost 7. Variant 1 keeps the price at 3, since "big"
    /// is no number, and the key cost at 1, since its value is empty. Variant 3 finds no third
    /// price, and variant 0 changes nothing. The oversized field number and the unknown object must
    /// not disturb the other rows.
    /// </summary>
    [Theory]
    [InlineData(1, "100", "<coin,100><key,1>")]
    [InlineData(2, "", "<coin,100><key,7>")]
    [InlineData(3, "9", "<coin,100><key,1>")]
    [InlineData(0, "", "<coin,100><key,1>")]
    public void EachExperimentVariantOverridesItsOwnValues(int variant, string icon, string costs)
    {
        QuestWorld.Start(wheat, mill, Rows(
            new() { experimentName = "try", protoObjectId = "wheat", overrideFieldIndex = "110.99999999999", overrideValues = "1;2;3" },
            new() { experimentName = "try", protoObjectId = "wheat", overrideFieldIndex = "110.24", overrideValues = "big;5" },
            new() { experimentName = "try", protoObjectId = "wheat", overrideFieldIndex = "110.15", overrideValues = "100;;9" },
            new() { experimentName = "try", protoObjectId = "mill", overrideFieldIndex = "218.7.1", overrideValues = ";7" },
            new() { experimentName = "try", protoObjectId = "nothing", overrideFieldIndex = "110.15", overrideValues = "1;2;3" }));
        new SceneObject("Experiments").Add<ExperimentManager>();
        ExperimentManager.Debug_SetExperiment("try", variant);
        GameExperimentOverrideManager.OnExperimentsLoaded();

        Assert.Equal((variant == 0 ? "wheat" : icon, variant == 2 ? 5 : 3), (wheat.icon, wheat.sellPrice));
        Assert.Equal(costs, string.Concat(mill.upgradeCosts!.Select(cost => $"<{cost.Key},{cost.Value}>")));

        static ProtoDataOverrideTable Rows(params ProtoDataOverride[] rows) => new() { id = GameExperimentOverrideManager.TableId, Entries = rows };
    }

    [Fact]
    public void AnOverridePathReachesNestedFieldsAndIgnoresUnknownOnes()
    {
        // The path reads as field 2 of the loot table, entry 0, then field 8 of the derived type
        // 401, which is the drop rate.
        WQProtoSerializer2Overrides.OverrideValue(loot, "201.2.0.401.8", "0.5");
        WQProtoSerializer2Overrides.OverrideValue(loot, "201.2.1.2", "4");
        // Entry 1 is not of the derived type, so it has no such field and the path is ignored, as
        // are the two below.
        WQProtoSerializer2Overrides.OverrideValue(loot, "201.2.1.401.8", "0.5");
        WQProtoSerializer2Overrides.OverrideValue(loot, "110.15", "x");
        WQProtoSerializer2Overrides.OverrideValue(loot, "201.999", "x");
        // No experiment can change the price of land in gems.
        var land = new ProtoLandExpansion { keyCost = 5 };
        WQProtoSerializer2Overrides.OverrideValue(land, "207.21", "1");
        Assert.Equal(5, land.keyCost);

        Assert.Equal((0.5f, 4), (((ProtoRandomLootInfo)loot.fixedDrops![0]).dropRate, loot.fixedDrops[1].amount));
        // There are two drops, so index 2 lies past the end. Unlike an unknown field, this throws,
        // and so does a path that names no field.
        Assert.Throws<FormatException>(() => WQProtoSerializer2Overrides.OverrideValue(loot, "201.2.2.2", "4"));
        Assert.Throws<FormatException>(() => WQProtoSerializer2Overrides.OverrideValue(loot, "201", "4"));
    }
}
