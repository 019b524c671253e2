namespace Shopvane;

public enum DecorateMode
{
    Decorate = 0,
    None = 1,
}
