namespace Shopvane;

public enum TouchDelegateType
{
    entity = 0,
    hero = 1,
}
