namespace Shopvane;

public enum ProtoQuestState
{
    Idle,
    Active,
    Complete,
}
