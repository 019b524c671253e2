namespace Shopvane;

/// <summary>Accepts taps without doing anything, so that the object is only squashed.</summary>
public class EmptyTouchBehavior : WQTouchBehavior
{
    public override bool OnTap() => true;
}
