namespace Shopvane;

/// <summary>A companion's card in the row of the dialog: its level, or its price.</summary>
public class PetUpItem : Component
{
    /// <summary>The size of the small figure, and how low it stands: people are seen down to the belt, animals whole.</summary>
    private const float Zoom = 0.4f, PersonFeet = -94f, AnimalFeet = -31f;

    private static readonly ColorEffect Unknown = ColorEffect.None with { Gray = 1f };

    /// <summary>Shows only a part of the small figure.</summary>
    public Panel view;

    public SceneObject selectObj, lockObj, levelObj;
    public Label nameLabel, levelLabel, priceLabel;
    public Sprite priceIcon;

    private Pet? pet;

    public void Setup(Pet pet)
    {
        if (this.pet == null && QXItemModeMove.Place(view.Owner, pet.modelUI) is { } figure)
        {
            figure.LocalPosition = new Vector3(0f, pet.IsAnimal ? AnimalFeet : PersonFeet, 0f);
            figure.LocalScale = new Vector3(pet.scale * Zoom, pet.scale * Zoom, 1f);
        }
        this.pet = pet;
        view.effect = pet.IsLock ? Unknown : ColorEffect.None;
        nameLabel.Key = "Dialogs:" + pet.name;
        nameLabel.Owner.Active = !pet.IsLock;
        lockObj.Active = pet.IsLock;
        levelObj.Active = !pet.IsLock;
        levelLabel.Text = $"{pet.Level}";
        PriceTag.Show(priceIcon, priceLabel, pet.costType ?? "", pet.costValue);
    }

    public void Selected(bool on) => selectObj.Active = on;

    [Callable]
    public void OnClick() => JueseUpDialog.Instance?.init(pet!.id);
}
