namespace Shopvane;

/// <summary>How far the player has come with knights on loan.</summary>
public enum AllianceFlowState
{
    NotStarted,
    RebuiltEmbassy,
    GrantedFirstKnight,
    UsedFirstKnight,
}
