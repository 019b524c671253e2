namespace Shopvane;

/// <summary>Shows one of two objects, as the publisher wants it or as <see cref="Setup"/> chooses.</summary>
public sealed class ShowOrHideUI : Component
{
    public SceneObject gameObject1, gameObject2;

    public override void Awake()
    {
        var wanted = GameCenter.Instance.Alive()?.ShowBtUI;
        (gameObject1.Active, gameObject2.Active) = (wanted == 1, wanted == 0);
    }

    public void Setup(int index) => (gameObject1.Active, gameObject2.Active) = (index == 1, index != 1);
}
