namespace Shopvane;

/// <summary>Something to do for a quest. The meaning of its parameters depends on the type.</summary>
public class ProtoQuestTask
{
    [ProtoMember(1)] public string? id;

    /// <summary>The id of the quest that it belongs to.</summary>
    [ProtoMember(2), RefersTo(typeof(ProtoQuest))] public string? quest;

    [ProtoMember(3)] public QuestTaskType type;
    [ProtoMember(4)] public string? subtype;
    [ProtoMember(5)] public string? param;
    [ProtoMember(14)] public string? param2;

    /// <summary>The progress that completes the task; below 0, progress has to fall to it.</summary>
    [ProtoMember(6)] public int amount;

    /// <summary>Whether it also counts what was done before the quest started.</summary>
    [ProtoMember(7)] public bool history;

    [ProtoMember(10), RefersTo(typeof(AtlasSprite))] public string? icon;
    [ProtoMember(11)] public string? shortcutName;

    /// <summary>Evaluated when the player asks for help.</summary>
    [ProtoMember(12)] public ProtoExpression? shortcut;

    /// <summary>Gems to buy out the whole task.</summary>
    [ProtoMember(13)] public int hardCash;

    [ProtoMember(15)] public int sale;

    /// <summary>Coins to buy out the task; the price may grow with what the quest pays.</summary>
    [ProtoMember(16)] public int softCash;

    public int runtimeProgress;

    public ProtoQuestTask()
    {
    }

    public ProtoQuestTask(string? id, string? quest)
    {
        this.id = id;
        this.quest = quest;
    }

    public override string ToString() => $"{id} : {runtimeProgress}";
}
