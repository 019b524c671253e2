namespace Shopvane;

/// <summary>Something that somebody says at a certain moment.</summary>
/// <param name="npcType">Who says it.</param>
/// <param name="key">At which moment.</param>
/// <param name="content">Chinese|English|Japanese|Korean; XXX stands for a name.</param>
public record MarketNpcBubbleText(NpcBubbleType npcType, NpcBubbleKey key, string content);
