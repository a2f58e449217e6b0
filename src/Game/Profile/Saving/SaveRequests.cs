namespace MAVRO.Profile.Saving;

public enum SaveStatus { None = -1, Idle, Saving, Failed, Completed, Retry }

/// <summary>When the whole profile goes to the backend.</summary>
public enum RemoteWritePolicy { AfterLocal, BySavePoint, Disabled }

/// <summary>A write that waits, runs or has come to its end. It is tried twice.</summary>
internal sealed class SaveRequest<T>(T model)
{
    private volatile SaveStatus _status = SaveStatus.Idle;

    public T Model { get; set; } = model;
    public SaveStatus Status => _status;
    public SaveStatus PrevStatus { get; private set; } = SaveStatus.None;
    public bool HasRetried { get; set; }

    public void ChangeStatus(SaveStatus status) => (PrevStatus, _status) = (_status, status);

    /// <summary>After an error: once more, or no more.</summary>
    public void Fail()
    {
        ChangeStatus(HasRetried ? SaveStatus.Failed : SaveStatus.Retry);
        HasRetried = true;
    }
}
