namespace Shopvane;

/// <summary>On every dialog that a quest opens.</summary>
public abstract class WQQuestDialog : Component
{
    public virtual void Setup(ProtoQuest quest, WQQuestDialogType dialogType, Action? closeCallback) { }
}
