namespace Shopvane;

public static class QuestActions
{
    extension(ProtoQuest quest)
    {
        /// <summary>What its start still shows.</summary>
        public WQActionSequence? onStartActionSequence
        {
            get => quest.runtimeActions as WQActionSequence;
            set => quest.runtimeActions = value;
        }
    }
}
