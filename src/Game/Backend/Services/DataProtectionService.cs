/*
 * Asks the backend to assemble or delete the player's data and to report on the job. The three
 * calls share one response type, whose Job tells what is being done and how far it is. After
 * either request, GetStatus gives the later state of the job.
 */
using MAVRO.Base.Json;

namespace MAVRO.Backend.Services;

/// <summary>Gives players all data about them, or deletes it.</summary>
public sealed class DataProtectionService() : AppServiceBase("data_protection")
{
    /// <summary>
    /// The data is not null, so Post sends a JSON body; null would send none.
    /// </summary>
    public Task<DataProcessingResponse> RequestDownload() => CallAsync("gdpr/assemble", url => Post<DataProcessingResponse>(url, ""));
    public Task<DataProcessingResponse> RequestDeletion(DeleteDataRequest request) => CallAsync("gdpr/delete", url => Post<DataProcessingResponse>(url, request));
    public Task<DataProcessingResponse> GetStatus() => CallAsync("gdpr/status", url => Get<DataProcessingResponse>(url));
}

/// <param name="gaid">The advertising id of the device.</param>
public sealed class DeleteDataRequest(string? gaid)
{
    /// <summary>
    /// The constructor fills Gaid alone, so this stays null unless the caller sets it.
    /// </summary>
    [SerializedAs("idfa")] public string? Idfa;
    [SerializedAs("gaid")] public string? Gaid = gaid;
}

public sealed class DataProcessingResponse : BaseResponse
{
    /// <summary>
    /// Null where the body names no job, so check it even after a success.
    /// </summary>
    [SerializedAs("job")] public DataProcessingJob? Job;
}

/// <summary>
/// Assemble and Queued are the zero values of their enums, so fields that were never filled look
/// like a queued assembly.
/// </summary>
public enum DataProcessingJobKind { Assemble, Delete }

public enum DataProcessingJobState { Queued, Done }

public sealed class DataProcessingJob
{
    [SerializedAs("kind")] public DataProcessingJobKind Kind;
    [SerializedAs("state")] public DataProcessingJobState State;

    /// <summary>Where the player finds the data. Open nothing but https.</summary>
    [SerializedAs("url")] public string? Url;
    [SerializedAs("CreatedAt")] public DateTime createdAt;
    /// <summary>
    /// Holds DateTime.MinValue where no end was read; go by State to learn whether the job is done.
    /// </summary>
    [SerializedAs("EndedAt")] public DateTime endedAt;
}
