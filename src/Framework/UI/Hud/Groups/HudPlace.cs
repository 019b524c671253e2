namespace Shopvane;

[Flags]
public enum HudPlace
{
    Farm = 1,
    Market = 2,
    Both = Farm | Market,
}
