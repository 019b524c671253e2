namespace Shopvane;

public enum WQButtonTrigger
{
    OnClick = 0,
    OnMouseOver = 1,
    OnMouseOut = 2,
    OnPress = 3,
    OnRelease = 4,
    OnDrag = 5,
}
