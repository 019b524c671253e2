namespace Shopvane;

/// <summary>Guides the player through the first exploration: whom to choose, what is missing, and the start.</summary>
public partial class FarmSceneDialog
{
    public SceneObject SpeechBubbleTemplate;

    private void Guide()
    {
        var first = ScrollGrid.Owner.Children.ToList().Find(static card => card.Active);
        if (first == null)
            return;
        if (CanExplore)
            Say(first, "Adventure_Start", ExploreButton);
        else if (_farmHandSlots.Count == 0)
            Say(first, "Adventure_Swipe", first);
        else
            Say(first, "Adventure_Items", RequirementBuyButton);
    }

    /// <summary>Shows a text in a speech bubble and an arrow at the target, high enough to leave the panel's first line readable.</summary>
    private void Say(SceneObject speaker, string key, SceneObject? target)
    {
        if (SpeechBubble.AttachSpeechBubble(SpeechBubbleTemplate, speaker, VLoc.T("Dialogs", key) ?? "") is { } bubble)
            bubble.Offset = new Vector3(150f, 122f, -100f);
        BouncyArrow.AttachArrow(target, ArrowDirection.Down, 0.12f, 0f);
    }

    private static void HideGuide()
    {
        SpeechBubble.RemoveSpeechBubble();
        BouncyArrow.RemoveArrow();
    }
}
