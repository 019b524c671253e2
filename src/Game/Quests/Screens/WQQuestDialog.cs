namespace Shopvane;

/// <summary>Base class of all dialogs that quests open.</summary>
public abstract class WQQuestDialog : Component
{
    public virtual void Setup(ProtoQuest quest, WQQuestDialogType dialogType, Action? closeCallback) { }
}
