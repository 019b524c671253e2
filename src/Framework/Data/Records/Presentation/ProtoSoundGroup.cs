namespace Shopvane;

public enum ProtoSoundGroup
{
    music,
    fx,
}
