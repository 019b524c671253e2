namespace Shopvane;

/// <summary>Fetches files for which somebody waits, one after the other.</summary>
public sealed class ResourceUpdater : QXComm.MondraSingleton<ResourceUpdater>
{
    private const int FirstError = 400;

    private readonly List<DonwloadTask> tasks = [];

    /// <summary>For the first of them.</summary>
    private HTTP.Request? www;

    private Action? taskFinish;

    /// <summary>It is on its way, or waits for others.</summary>
    public bool InDownLoading(string url) => tasks.Exists(task => task.Url == url);

    /// <summary>From 0 to 1; 0 for what waits.</summary>
    public float GetProgress(string url) => www is not null && tasks[0].Url == url ? www.progress : 0f;

    /// <param name="ondownloadprogress">Told each frame.</param>
    /// <param name="ondownloadcompleted">Gets the file.</param>
    /// <param name="onloadasseterror">Gets why there is none.</param>
    public void StartCheckUpdate(string url, Action<float>? ondownloadprogress, Action<byte[]> ondownloadcompleted, Action<string>? onloadasseterror)
    {
        if (tasks.Find(task => task.Url == url) is not { } task)
            tasks.Add(task = new DonwloadTask(url));
        task.Askers.Add((ondownloadprogress, ondownloadcompleted, onloadasseterror));
    }

    /// <summary>Calls once nothing is left to fetch. Whoever asks while somebody else waits for that is not called.</summary>
    public void ActionAfterTasksFinish(Action action) => taskFinish ??= action;

    public override void Update() => UpdateTaskList();

    private void UpdateTaskList()
    {
        if (tasks.Count == 0)
        {
            var finished = taskFinish;
            taskFinish = null;
            finished?.Invoke();
            return;
        }
        var task = tasks[0];
        if (www is null)
        {
            www = new HTTP.Request("GET", task.Url) { patience = WQAssetManager.FilePatience, lowPriority = true };
            www.Send();
        }
        if (!www.isDone)
        {
            foreach (var (progress, _, _) in task.Askers)
                progress?.Invoke(www.progress);
            return;
        }
        var response = www.response;
        var problem = response switch
        {
            null => www.exception?.Message ?? "No answer came",
            { status: >= FirstError } => $"The server answers {response.status}",
            _ => null,
        };
        www = null;
        tasks.RemoveAt(0);
        foreach (var (_, completed, error) in task.Askers)
            if (problem is null)
                completed(response!.Bytes);
            else
                error?.Invoke(problem);
    }

    private sealed record DonwloadTask(string Url)
    {
        public List<(Action<float>? Progress, Action<byte[]> Completed, Action<string>? Error)> Askers { get; } = [];
    }
}
