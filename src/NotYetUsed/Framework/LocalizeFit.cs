/*
 * Start runs the fits whose flags are set, and each passes its language and measures to one of the
 * two Fit overloads. These change sizes only while that language is in use. A label without a
 * WQLabelFit and a sprite are both sized by the local scale of the object, which the first
 * replaces and the second multiplies, so the order in Start matters.
 */
namespace Shopvane;

/// <summary>Gives its object's text or picture another size in languages that need it.</summary>
public class LocalizeFit : Component
{
    public bool isLabelFit, isSpriteFit, isLabelJpnFit, isSpriteJpnFit;
    public LabelFitParam US_lblParam = new(), JPN_lblParam = new();
    public SpriteFitParam US_SpriteParam = new(), JPN_SpriteParam = new();

    public override void Start()
    {
        if (isLabelFit)
            lblUsFit();
        if (isSpriteFit)
            spriteUsFit();
        if (isLabelJpnFit)
            lblJpnFit();
        if (isSpriteJpnFit)
            spriteJpnFit();
    }

    public void lblUsFit() => Fit(SystemLanguage.English, US_lblParam);

    public void spriteUsFit() => Fit(SystemLanguage.English, US_SpriteParam);

    public void lblJpnFit() => Fit(SystemLanguage.Japanese, JPN_lblParam);

    public void spriteJpnFit() => Fit(SystemLanguage.Japanese, JPN_SpriteParam);

    /// <summary>
    /// Without a live LanguageMgr, null is compared with the language, which gives false.
    /// </summary>
    private static bool IsSpoken(SystemLanguage language) => LanguageMgr.Instance.Alive()?.CurLanguageType == language;

    private void Fit(SystemLanguage language, LabelFitParam room)
    {
        if (Get<WQLabelFit>() is { } fitter)
        {
            if (IsSpoken(language))
                (fitter.MaxWidth, fitter.MaxHeight, fitter.DesiredFontSize) = (room.Width, room.Heigth, room.FontSize);
            // Refreshed in other languages too, with the measures it already has.
            fitter.refresh();
        }
        else if (Get<Label>() != null && IsSpoken(language))
            Owner.LocalScale = new Vector3(room.FontSize, room.FontSize, 1f);
    }

    private void Fit(SystemLanguage language, SpriteFitParam place)
    {
        // Multiplies the present scale, so each further call changes it again.
        if (Get<Sprite>() != null && IsSpoken(language))
            (Owner.LocalScale, Owner.LocalPosition) = (Owner.LocalScale * place.scale, place.position);
    }
}
