/*
 * Describes one build by its application ids, signing and compiler symbols, and ties it to the
 * client environment that goes into it. The three factories take that client directly. A build
 * read from a file knows just the id of its client at first, until EnvironmentHandler offers the
 * client it has read to TryMatchClientEnvironmentId. The setter of ClientEnvironment keeps object
 * and id in step, and the symbols are put together from both environments on each request.
 */
using System.Globalization;
using MAVRO.Base.Json;

namespace MAVRO.DevTools.Builds;

/// <summary>How a build reaches people: within the house, to a few by hand, or through the stores; and who signs it.</summary>
public sealed class BuildEnvironment(string id, int priority, string define, bool isBuiltIn = false) : BaseEnvironment(id, priority, define, isBuiltIn)
{
    public const string EnterpriseId = "enterprise", AdHocId = "adhoc", StoreId = "store", DefaultId = EnterpriseId, LatestXcode = "LATEST";

    /// <summary>
    /// Defaults shared by the properties below: a change of Application reaches all five
    /// application ids, one of Profile all three provisioning profiles.
    /// </summary>
    private const string Product = "Vantor", Application = "com.mavro.vantor", Profile = "vantor";

    /// <summary>
    /// This id carries the mark for serialization, the ClientEnvironment object does not. After
    /// reading a file the object is therefore null until a client with the same id is matched.
    /// </summary>
    [ForceSerialized, SerializedAs("clientEnvironment")] private string _clientEnvironment = "";
    [ForceSerialized, SerializedAs("xcodeVersion")] private string _xcodeVersion = "";

    /// <summary>
    /// BaseEnvironment.CreateDummyEnvironment needs a constructor without parameters, to have an
    /// empty object that the JSON is then written onto.
    /// </summary>
    public BuildEnvironment() : this("", 0, "") { }

    [field: ForceSerialized, SerializedAs("androidSigning")] public AndroidSigning AndroidSigning { get; set; } = AndroidSigning.Development;
    [field: ForceSerialized, SerializedAs("iosSigning")] public IOSSigning? IOSSigning { get; set; }
    [field: ForceSerialized, SerializedAs("amazonApplicationIdentifier")] public string AmazonApplicationIdentifier { get; } = Application;
    [field: ForceSerialized, SerializedAs("androidApplicationIdentifier")] public string AndroidApplicationIdentifier { get; } = Application;
    [field: ForceSerialized, SerializedAs("iosApplicationIdentifier")] public string IOSApplicationIdentifier { get; } = Application;
    [field: ForceSerialized, SerializedAs("tvosApplicationIdentifier")] public string TVOSApplicationIdentifier { get; } = Application;
    [field: ForceSerialized, SerializedAs("macosApplicationIdentifier")] public string MACOSApplicationIdentifier { get; } = Application;
    [field: ForceSerialized, SerializedAs("iosProvisioningProfileName")] public string IOSProvisioningProfileName { get; } = Profile;
    [field: ForceSerialized, SerializedAs("tvosProvisioningProfileName")] public string TVOSProvisioningProfileName { get; } = Profile;
    [field: ForceSerialized, SerializedAs("macosProvisioningProfileName")] public string MACOSProvisioningProfileName { get; } = Profile;
    [field: ForceSerialized, SerializedAs("productName")] public string ProductName { get; } = Product;
    [field: ForceSerialized, SerializedAs("enableAndroidSymbolsGeneration")] public bool EnableAndroidSymbolsGeneration { get; private init; }

    /// <summary>
    /// Reading this fills an empty _xcodeVersion with LATEST, so the getter changes the object, and
    /// so does ToString, which calls it.
    /// </summary>
    public string XCodeVersion => _xcodeVersion.Length > 0 ? _xcodeVersion : _xcodeVersion = LatestXcode;

    /// <summary>Of the game that goes into it, whether or not that is here.</summary>
    public string ClientEnvironmentId => _clientEnvironment;

    /// <summary>None unless the right one was found.</summary>
    public ClientEnvironment? ClientEnvironment
    {
        get;
        set
        {
            // Both are set together, so the id that gets serialized is that of the object.
            // Assigning null wipes the id as well.
            field = value;
            _clientEnvironment = value?.Id ?? "";
        }
    }

    /// <summary>Its own, then those of the game in it.</summary>
    public List<string> AllScriptingDefines => [EnvironmentScriptingDefine, .. ClientEnvironment?.AllScriptingDefines ?? []];
    /// <summary>
    /// An enterprise build with the development client gives "BUILD_ENTERPRISE,CLIENT_DEVELOPMENT";
    /// without a client it is "BUILD_ENTERPRISE" alone.
    /// </summary>
    public string ScriptingDefineString => string.Join(',', AllScriptingDefines);

    public static BuildEnvironment CreateEnterpriseEnvironment(ClientEnvironment client) => new(EnterpriseId, 10, "BUILD_ENTERPRISE", isBuiltIn: true)
    {
        IOSSigning = IOSSigning.EnterpriseSigning,
        ClientEnvironment = client
    };

    public static BuildEnvironment CreateAdHocEnvironment(ClientEnvironment client) => new(AdHocId, 20, "BUILD_ADHOC", isBuiltIn: true)
    {
        IOSSigning = IOSSigning.AdHocSigning,
        ClientEnvironment = client
    };

    /// <summary>
    /// Sets what the other two factories leave at its default: they sign for Android with
    /// Development and generate no symbols.
    /// </summary>
    public static BuildEnvironment CreateStoreEnvironment(ClientEnvironment client) => new(StoreId, 30, "BUILD_STORE", isBuiltIn: true)
    {
        AndroidSigning = AndroidSigning.Upload,
        IOSSigning = IOSSigning.StoreSigning,
        EnableAndroidSymbolsGeneration = true,
        ClientEnvironment = client
    };

    /// <summary>Takes it if it is the one that belongs here.</summary>
    public void TryMatchClientEnvironmentId(ClientEnvironment? client)
    {
        // A null or a client with another id is passed over, not assigned, because the setter
        // would overwrite the id that the file asked for.
        if (client != null && client.Id == _clientEnvironment) ClientEnvironment = client;
    }

    /// <summary>
    /// The cast to IFormattable[] keeps each line unformatted until the Select, which renders it
    /// with the invariant culture, whatever the machine is set to. Each line ends with a line
    /// break, the last one too, and a missing IOSSigning leaves its place empty.
    /// </summary>
    public override string ToString() => string.Concat(((IFormattable[])[
        $"Id: {Id}", $"Product Name: {ProductName}",
        $"Application Id - iOS: {IOSApplicationIdentifier}", $"Application Id - tvOS: {TVOSApplicationIdentifier}", $"Application Id - macOS: {MACOSApplicationIdentifier}",
        $"Application Id - Google Play Store: {AndroidApplicationIdentifier}", $"Application Id - Amazon: {AmazonApplicationIdentifier}",
        $"IOS Provisioning Profile Name: {IOSProvisioningProfileName}", $"TVOS Provisioning Profile Name: {TVOSProvisioningProfileName}",
        $"MACOS Provisioning Profile Name: {MACOSProvisioningProfileName}",
        $"Environment Scripting Define: {EnvironmentScriptingDefine}", $"Priority: {Priority}", $"Client Environment Id: {_clientEnvironment}",
        $"Android Distribution: {AndroidSigning}", $"iOS Signing: {IOSSigning}", $"XCode Version: {XCodeVersion}",
        $"Enable Android Symbols Generation: {EnableAndroidSymbolsGeneration}",
    ]).Select(line => line.ToString(null, CultureInfo.InvariantCulture) + Environment.NewLine));
}
