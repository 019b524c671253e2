namespace Shopvane;

/// <summary>Plays a particle effect when the button is used.</summary>
public class ButtonEffect : WQButtonAction
{
    public ParticleSystem? effect;

    public override void PerformAction()
    {
        if (effect != null)
            effect.Play();
    }
}
