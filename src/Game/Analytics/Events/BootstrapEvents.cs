/*
 * Reports how the start of the game goes: that it began, how its steps went, and whether it
 * completed or failed. An event is filled by Configure, which clears the old details, adds the new
 * ones in order and returns the event itself for chaining. These events also mark automated tests,
 * so some keep a step or a time in fields, from which the marker's key and value are read. The
 * validators describe the same parameter names that Configure adds, so the two have to change
 * together.
 */
using MAVRO.Analytics.Validation;

namespace MAVRO.Analytics.Events;

public sealed class BootstrapStartedEvent() : AnalyticsDataEvent("bootstrap_started")
{
    public override bool MarkerInAutomatedTest => true;

    public BootstrapStartedEvent Configure()
    {
        // Needed even without details: GetParameters appends an event id to the list, so an event
        // used twice would otherwise carry the id of its first sending as well.
        Clear();
        return this;
    }

    public override AnalyticsDataEventValidator GetValidator() => new();
}

public sealed class BootstrapStepEvent() : AnalyticsDataEvent("bootstrap_step")
{
    /// <summary>
    /// These numbers are sent as the status and also choose the ending of the marker's key.
    /// </summary>
    private const int Started = 0, Done = 1;

    /// <summary>
    /// The base class keeps its parameter list private, so what the marker methods need later is
    /// remembered here.
    /// </summary>
    private string _step = "";
    private int _status;
    private long _loadingTime;

    public override bool MarkerInAutomatedTest => true;

    /// <summary>
    /// Both helpers make a new event, so the start of a step and its end can be held side by side
    /// without overwriting each other.
    /// </summary>
    public static BootstrapStepEvent AsStart(string step) => new BootstrapStepEvent().Configure(step, Started);
    public static BootstrapStepEvent AsDone(string step, long milliseconds) => new BootstrapStepEvent().Configure(step, Done, milliseconds);

    public BootstrapStepEvent Configure(string step, int status)
    {
        // The time goes back to 0 along with the parameters, or a reused event would mark a start
        // with the duration of an earlier step.
        Clear();
        (_step, _status, _loadingTime) = (step, status, 0);
        AddParameter("step", step);
        AddParameter("status", status);
        return this;
    }

    public BootstrapStepEvent Configure(string step, int status, long loadingTime)
    {
        // Has to come first, because it clears the parameters and sets the time to 0. Called
        // later, it would wipe the loading time added here.
        Configure(step, status);
        _loadingTime = loadingTime;
        AddParameter("loading_time", loadingTime);
        return this;
    }

    public override long GetAutomatedTestMarkerValue() => _loadingTime;
    /// <summary>
    /// A step "shop" done in 120 ms gives the key "shop_done" and the value 120. A status other
    /// than Done ends in "_start".
    /// </summary>
    public override string GetAutomatedTestMarketKey() => _step + (_status == Done ? "_done" : "_start");

    /// <summary>
    /// The loading time is optional because a start is configured without one.
    /// </summary>
    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>("step")
        .AddMandatoryNonNull<int>("status")
        .Add<long>("loading_time", isMandatory: false, mayBeNull: true, new PropertyValidatorGreaterThan(0));
}

public sealed class BootstrapCompletedEvent() : AnalyticsDataEvent("bootstrap_completed")
{
    public const string Online = "online", LoadingTime = "loading_time", NetworkLatency = "network_latency",
        ConsentKey = "consent", AttKey = "att", AgeKey = "age", RegionKey = "region";

    /// <summary>
    /// Kept for the test marker, whose key stays the event's name here.
    /// </summary>
    private long _loadingTime;

    public override bool MarkerInAutomatedTest => true;

    /// <param name="latency">Of the last look at the network, in milliseconds like the loading time.</param>
    public BootstrapCompletedEvent Configure(string consent, int att, int age, string? region, bool isOnline, int latency, long loadingTime)
    {
        Clear();
        _loadingTime = loadingTime;
        // Goes out as 1 or 0, which is why the validator below treats it as a whole number.
        AddParameter(Online, isOnline);
        AddParameter(LoadingTime, loadingTime);
        AddParameter(NetworkLatency, latency);
        AddParameter(ConsentKey, consent);
        AddParameter(AttKey, att);
        AddParameter(AgeKey, age);
        AddParameter(RegionKey, region);
        return this;
    }

    public override long GetAutomatedTestMarkerValue() => _loadingTime;

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<int>(Online, new PropertyValidatorAsIntBool())
        .AddMandatoryNonNull<long>(LoadingTime, new PropertyValidatorGreaterThan(0))
        .AddMandatoryNonNull<int>(NetworkLatency)
        .AddMandatoryNonNull<string>(ConsentKey)
        .AddMandatoryNonNull<int>(AttKey)
        .AddMandatoryNonNull<int>(AgeKey)
        .AddMandatoryNonNull<string>(RegionKey);
}

public sealed class BootstrapFailedEvent() : AnalyticsDataEvent("bootstrap_failed")
{
    private string _step = "";

    public override bool MarkerInAutomatedTest => true;

    public BootstrapFailedEvent Configure(string step, string stage)
    {
        Clear();
        _step = step;
        AddParameter("step", step);
        AddParameter("stage", stage);
        return this;
    }

    /// <summary>
    /// The step is part of the key, so failures at different steps get different markers: "shop"
    /// gives "bootstrap_failed_shop". The stage is found in the parameters alone, and the marker's
    /// value stays 0.
    /// </summary>
    public override string GetAutomatedTestMarketKey() => "bootstrap_failed_" + _step;

    public override AnalyticsDataEventValidator GetValidator() => new AnalyticsDataEventValidator()
        .AddMandatoryNonNull<string>("step")
        .AddMandatoryNonNull<string>("stage");
}
