namespace Shopvane;

public enum HeroType
{
    Hero,
    Unused,
    Knight,
    DialogHero,
    Dog,
    Cat,
    Player,
    NPC,
}
