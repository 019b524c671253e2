/*
 * Setup fills the dialog from the record of a house and moves the camera to that house if it is
 * found; the button closes the dialog and opens the market at the pets.
 */
namespace Shopvane;

/// <summary>Introduces a new house for pets, and leads to the store for somebody to live in it.</summary>
public class HeroHouseIntroDialog : Component
{
    public Sprite Icon;
    public Label NameLabel, DescriptionLabel;

    public void Setup(string protoId)
    {
        // An unknown id changes neither the dialog nor the camera.
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoHeroHouse>(protoId) is not { } house)
            return;
        Icon.SetSpriteToFit(house.icon);
        NameLabel.Text = TextOr("HeroHouseIntro_Title_" + protoId, house.GetItemTitle());
        DescriptionLabel.Text = TextOr("HeroHouseIntro_Description_" + protoId, house.GetItemDescription());
        if (HeroManager.Instance?.GetHouse(protoId).Alive() is { } home)
            WQRtsCameraController.FocusCameraAt(home.Owner.Position + new Vector3(home.CameraOffset, 0f), home.CameraDistance, null, 1f);

        // A text written for this very house wins over the record's own title or description.
        static string TextOr(string key, string? other) => (VLoc.Exists("Dialogs", key) ? VLoc.T("Dialogs", key) : other) ?? "";
    }

    [Callable]
    public void OnTapButton()
    {
        WQUIManager.CloseDialog(Owner);
        Market.OpenDialog(MarketCategory.Pets);
    }
}
