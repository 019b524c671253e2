using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>What the family works on today.</summary>
public static class FamilyTaskResponse
{
    public static void Read(DataStream reader)
    {
        var tasks = FamilyInfoMgr.Instance.mFamilyTask;
        tasks.Clear();
        for (int count = reader.ReadByte(); count > 0; count--)
            tasks.Add(FamilyTask.Read(reader));
        FamilyNetTip.Finish((int)NetProtocols.C_UI_ALLY_TASK_COMMIT);
    }
}
