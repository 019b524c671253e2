namespace Shopvane;

/// <summary>Downloads files one after the other and tells everybody who asked for them.</summary>
public sealed class ResourceUpdater : QXComm.MondraSingleton<ResourceUpdater>
{
    private const int FirstError = 400;

    private readonly List<DonwloadTask> tasks = [];

    /// <summary>The request for the first task; null between two downloads.</summary>
    private HTTP.Request? www;

    private Action? taskFinish;

    /// <summary>Whether the file is being downloaded or waits for its turn.</summary>
    public bool InDownLoading(string url) => tasks.Exists(task => task.Url == url);

    /// <summary>The downloaded share of the file, from 0 to 1; 0 while it waits for its turn.</summary>
    public float GetProgress(string url) => www is not null && tasks[0].Url == url ? www.progress : 0f;

    /// <param name="ondownloadprogress">Called each frame with the downloaded share.</param>
    /// <param name="ondownloadcompleted">Gets the content of the file.</param>
    /// <param name="onloadasseterror">Gets the reason for a failure.</param>
    public void StartCheckUpdate(string url, Action<float>? ondownloadprogress, Action<byte[]> ondownloadcompleted, Action<string>? onloadasseterror)
    {
        if (tasks.Find(task => task.Url == url) is not { } task)
            tasks.Add(task = new DonwloadTask(url));
        task.Askers.Add((ondownloadprogress, ondownloadcompleted, onloadasseterror));
    }

    /// <summary>Calls the action once nothing is left to download. It is dropped if another action already waits for that.</summary>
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
