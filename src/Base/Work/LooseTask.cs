using System.Runtime.CompilerServices;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Work;

public static class LooseTask
{
    /// <summary>Nobody waits for the task. If it fails, the log and the reports of faults tell; being cancelled is no failure.</summary>
    public static void LetGo(this Task task, [CallerArgumentExpression(nameof(task))] string what = "") => _ = Watch(task, what);

    private static async Task Watch(Task task, string what)
    {
        try { await task.ConfigureAwait(false); }
        catch (OperationCanceledException) { }
        catch (Exception e) { CrashReportWrapper.LogVantorException($"Nobody waited for {what}, and it failed", e); }
    }
}
