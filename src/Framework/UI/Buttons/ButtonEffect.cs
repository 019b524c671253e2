namespace Shopvane;

/// <summary>Lets sparks fly from a button that is used.</summary>
public class ButtonEffect : WQButtonAction
{
    public ParticleSystem? effect;

    public override void PerformAction()
    {
        if (effect != null)
            effect.Play();
    }
}
