using System.Numerics;

namespace Shopvane.Tests;

public sealed class TriggerTests : EngineTest
{
    private sealed class Feeler : Component
    {
        public readonly List<string> Felt = [];

        public override void OnTriggerEnter(Collider other) => Felt.Add("+" + other.Owner.Name);

        public override void OnTriggerExit(Collider other) => Felt.Add("-" + other.Owner.Name);
    }

    [Fact]
    public void EnteringATriggerNotifiesBothObjectsAndLeavingNotifiesTheTrigger()
    {
        var hand = Box("hand", 10f, isTrigger: true);
        var coin = Box("coin", 0f, isTrigger: false);
        var stone = Box("stone", 0f, isTrigger: false);
        Frames(2);
        Assert.Empty(coin.Felt);

        hand.Owner.Position = new Vector3(0.9f, 0f, 0f);
        Frames(2);
        Assert.Equal(["+coin", "+stone"], hand.Felt);
        Assert.Equal(["+hand"], coin.Felt);

        hand.Felt.Clear();
        stone.Owner.Active = false;
        EngineObject.DestroyNow(coin.Owner);
        Frames(2);
        Assert.Equal(["-stone"], hand.Felt);
        stone.Owner.Active = true;
        Frames();
        hand.Owner.Position = new Vector3(5f, 0f, 0f);
        Frames(2);
        Assert.Equal(["-stone", "+stone", "-stone"], hand.Felt);
        Assert.Empty(Errors);
    }

    private static Feeler Box(string name, float x, bool isTrigger)
    {
        var box = new SceneObject(name) { Position = new Vector3(x, 0f, 0f) };
        box.Add<BoxCollider>().isTrigger = isTrigger;
        return box.Add<Feeler>();
    }
}
