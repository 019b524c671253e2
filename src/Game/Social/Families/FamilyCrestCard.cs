namespace QXFamily;

/// <summary>A shield or an emblem to choose.</summary>
public class FamilyCrestCard : Component
{
    public Sprite card, picture;

    private Action? choose;

    public void Setup(string name, bool isChosen, Action onChosen)
    {
        choose = onChosen;
        picture.SetSprite(name, keepOldScale: true);
        card.SpriteName = isChosen ? "card-selected" : "card";
    }

    [Callable]
    public void OnChoose() => choose?.Invoke();
}
