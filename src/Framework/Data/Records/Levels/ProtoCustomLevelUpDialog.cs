namespace Shopvane;

/// <summary>What the celebration of a level shows, and where the camera goes next.</summary>
[ProtoDerivedFromData(228)]
public class ProtoCustomLevelUpDialog : ProtoData
{
    [ProtoMember(2)] public int level { get; set; }
    [ProtoMember(3)] public CustomLevelUpDialogType type { get; set; }

    /// <summary>A build store item, which opens the store, or a thing in the world.</summary>
    [ProtoMember(4), RefersTo(typeof(ProtoData))] public string? cameraTarget { get; set; }

    [ProtoMember(5), RefersTo(typeof(Label))] public string? buttonLocText { get; set; }
    [ProtoMember(6), RefersTo(typeof(AtlasSprite))] public string[] featureIcons { get; set; } = [];
    [ProtoMember(7), RefersTo(typeof(Label))] public string[] featureLocTexts { get; set; } = [];
    [ProtoMember(8)] public bool autoTapAfterPan { get; set; }

    /// <summary>Distance of the camera; 0 means 50.</summary>
    [ProtoMember(9)] public int cameraZoom { get; set; }

    [ProtoMember(10)] public ProtoExpression? cameraPanEnabledExpression { get; set; }

    /// <summary>The one thing that the celebration hands over.</summary>
    [ProtoMember(11), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? reward { get; set; }
}
