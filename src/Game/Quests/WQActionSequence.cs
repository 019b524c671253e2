namespace Shopvane;

/// <summary>The scripted actions of a quest, made from their records all at once. A record of an unknown class gives none.</summary>
public class WQActionSequence
{
    private static readonly PerRun<Type[]> Types = new(ProtoActionHelper.GetActionTypes);

    public WQActionSequence(IEnumerable<WQProtoAction> records)
    {
        foreach (var record in records)
        {
            if (Array.Find(Types.Value, type => type.Name == record.actionType) is not { } type)
                continue;
            var action = (WQProtoActionController)Activator.CreateInstance(type, record)!;
            action.Sequence = this;
            Actions.Add(action);
        }
    }

    public List<WQProtoActionController> Actions { get; } = [];

    /// <summary>The first that is not done yet.</summary>
    public WQProtoActionController? CurrentAction => Actions.Find(static action => !action.IsComplete());
}
