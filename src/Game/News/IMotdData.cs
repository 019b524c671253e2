namespace Shopvane;

/// <summary>A card of the messages of the day.</summary>
public interface IMotdData
{
    ProtoMotd? MotdData { get; set; }

    /// <summary>The dialog that shows the card, if it does not stand alone.</summary>
    MotdMainDialog? MotdMainDialog { get; set; }
}
