/*
 * Dresses figures from the character prefabs and reads the result from their Look. One test draws
 * random outfits through MarketTools, which leaves the last one in static fields; the other sets
 * pieces by hand. A MarketWorld has to exist while they run.
 */
using PlayerSuitClothHelper;

namespace Shopvane.HeroesTests;

/// <summary>The clothes of people in the street come from the wardrobe.</summary>
public sealed class OutfitTests : IDisposable
{
    private readonly MarketWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("Role_Base_Girl", Gender.Female, null)]
    [InlineData("Role_Base_Boy", Gender.Man, null)]
    [InlineData("Role_Sunnv_Girl", Gender.Man, "child")]
    public void ARandomOutfitIsCompleteAndFitsTheFigure(string role, Gender visitor, string? body)
    {
        var figure = EngineObject.Instantiate(Assets.Load<SceneObject>("prefabs/characters/" + role)!).Get<Figure>()!;
        // Outfits are random, so a gap in the wardrobe might not show in a single draw.
        for (var i = 0; i < 50; i++)
        {
            MarketTools.SetNpcSuit(figure.Get<PlayerSuitCloth>(), (int)visitor);

            // One piece of each of the five kinds, in this order.
            Assert.Equal([1, 2, 3, 4, 5], MarketTools.curSuitInfo.Select(piece => (int)piece.kind));
            // The child's figure wears girls' clothes even if a man is asked for, so its own body
            // decides over the visitor's gender.
            var sex = body is null ? visitor : Gender.Female;
            Assert.All(MarketTools.curSuitInfo, piece => Assert.Equal(sex, piece.gender));
            Assert.Equal(body, figure.Look["body"]);
            Assert.Equal(sex == Gender.Female, figure.Look["lashes"] != null);
            foreach (var part in (string[])["hair", "top", "bottom", "shoe"])
                Assert.False(string.IsNullOrEmpty(figure.Look[part]), $"{MarketTools.curSuitStr} has no {part}");
        }
    }

    [Fact]
    public void AnIncompleteOutfitIsNotPutOn()
    {
        var suit = EngineObject.Instantiate(Assets.Load<SceneObject>("prefabs/characters/Role_Base_Girl")!).Get<PlayerSuitCloth>()!;
        // Five pieces make a complete outfit. The call below brings only four, and must leave the
        // figure as it is.
        suit.SetCloth(1, "3001|5001|7001|9003|11002");
        var look = suit.Get<Figure>()!.Look;
        suit.SetCloth(1, "2001|4001|6001|8003");
        // The very same object, so the look wasn't even rebuilt.
        Assert.Same(look, suit.Get<Figure>()!.Look);
        Assert.Equal("bob", look["hair"]);
    }
}
