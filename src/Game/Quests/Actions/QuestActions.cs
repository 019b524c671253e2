namespace Shopvane;

public static class QuestActions
{
    extension(ProtoQuest quest)
    {
        /// <summary>The actions of the quest's start that are still running.</summary>
        public WQActionSequence? onStartActionSequence
        {
            get => quest.runtimeActions as WQActionSequence;
            set => quest.runtimeActions = value;
        }
    }
}
