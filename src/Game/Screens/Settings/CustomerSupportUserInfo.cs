/*
 * Gathers facts about the app, the machine and the player's account for customer support.
 * GetQueryParametersString gives them as short pairs for a web address, BuildSimple as a readable
 * report in sections, and BuildFull adds the player's profile data to that report. Nothing is kept
 * between calls: each reads the managers anew, so the profile and the services must be there
 * before it is called. The private Report class does the layout.
 */
using System.Globalization;
using System.Text;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.StartUp;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Ostrel;
using MAVRO.Content;
using MAVRO.Engine.Device;

namespace MAVRO.Screens.Settings;

/// <summary>What customer support has to know of the player and the machine: as the query of a web form, and as a report to paste. Nobody could sign in with it.</summary>
public static class CustomerSupportUserInfo
{
    private static Profile.ProfileModel Profile => AppManagers.Profiles.Current;
    private static string Region => Profile.DataConsent.Region ?? "";
    /// <summary>
    /// Only the language part of the culture is used: "de-AT" becomes "de" and gives "German".
    /// </summary>
    private static string DeviceLanguage => CultureInfo.GetCultureInfo(AppCore.Instance.Language.DeviceCultureInfo.TwoLetterISOLanguageName).EnglishName;

    /// <summary>
    /// The result has no leading question mark, as in "c=true&amp;p=...", so whoever builds the
    /// address adds it.
    /// </summary>
    public static string GetQueryParametersString() => string.Join('&', GetQueryParameters());

    public static List<string> GetQueryParameters()
    {
        var list = new List<string>();
        AddParameter("c", Profile.DataConsent.IsConsentGiven ? "true" : "false", list);
        AddParameter("p", AppCore.Platform, list);
        // Before there is a manifest the version is null. AddParameter turns that into "v=", so
        // the key is sent in any case.
        AddParameter("v", OstrelHelperAsync.Instance.Manifest?.Version, list);
        AddParameter("os", Machine.Current.System, list);
        // Spaces are replaced before escaping: a model "Box 5%" is sent as "m=Box_5%25". The
        // underscore is left as it is by the escaping.
        AddParameter("m", Machine.Current.Model, list);
        AddParameter("l", DeviceLanguage, list);
        AddParameter("r", Region, list);
        AddParameter("pId", Profile.Identity.ProfileID, list);
        AddParameter("uId", AppManagers.Auth.GetUserId(), list);
        AddParameter("a", "", list); // once a token to sign in with: it would stay in the browser's history
        return list;
    }

    /// <summary>A space becomes an underscore.</summary>
    public static void AddParameter(string parameterId, string? parameterValue, List<string> list) =>
        list.Add($"{parameterId}={Uri.EscapeDataString((parameterValue ?? "").Replace(' ', '_'))}");

    /// <summary>
    /// Numbers and dates are written in the current culture, so the same moment may look different
    /// in reports from two machines.
    /// </summary>
    public static string BuildSimple()
    {
        var report = new Report();
        // The manifest may be missing. Its lines are then written with nothing after the colon.
        var (machine, card, manifest, profile) = (Machine.Current, GraphicsCard.Current, OstrelHelperAsync.Instance.Manifest, Profile);

        report.Section("System Information");
        report.Line($"MAVRO Version: {typeof(Stage).Assembly.GetName().Version}");
        report.Line($"Native Platform: {machine.SystemFamily}");
        report.Line("Installer Name: None"); // it is unpacked, or built
        report.Line($"Install Mode: {(GameContent.IsPublished ? "archive" : "source")}");
        report.Line($"Network Status: {AppCore.Network.IsAvailable}");
        report.Line($"Network Reachability: {AppCore.Network.CurrentNetworkStatus}");
        report.Line($"Device Notifications Status: {AppManagers.DeviceNotifications.State}");
        report.Line($"Device IAP Status: {AppManagers.IAP.GetState()}");

        report.Section("Game Information");
        report.Line($"Native Client Version: {AppCore.Version}");
        report.Line($"Manifest Client Version: {manifest?.Version}");
        report.Line($"Manifest GameData: {manifest?.Gamedata}");
        report.Line($"Manifest Platform: {manifest?.Platform}");
        // The pattern with var matches whatever the value is and merely names it; the comparison
        // decides. With the default experiment the line is left out.
        if (OstrelHelperAsync.Instance.Experiment is var experiment && experiment != ClientExperiment.Default) report.Line($"Experiment: {experiment}");

        report.Section("Device Information");
        report.Line($"Device Model: {machine.Model}");
        report.Line($"Device Name: {machine.Name}");
        report.Line("Device Type: Desktop");
        report.Line($"Device OS Family: {machine.SystemFamily}");
        report.Line($"Device OS: {machine.System}");
        report.Line($"Graphics Device Name: {card.Name}");
        report.Line($"Graphics Device Type: {card.Api}");
        report.Line($"Device Locale: {machine.Locale}");
        report.Line($"Device Language: {DeviceLanguage}");

        report.Section("Time Information");
        // The base offset is that of standard time, so daylight saving isn't counted in it.
        var (zone, offset) = (TimeZoneInfo.Local, TimeZoneInfo.Local.BaseUtcOffset);
        // Hours and minutes of a negative offset are both negative, so the sign is written once
        // and both are made positive: -3:30 gives "GMT -3:30". With half an hour below zero the
        // hours are 0 and could not carry the sign.
        report.Line($"Device TimeZone: {zone.StandardName}, GMT {(offset < TimeSpan.Zero ? '-' : '+')}{Math.Abs(offset.Hours)}:{Math.Abs(offset.Minutes)}");
        report.Line($"Device Time: {AppCore.Time.ClientTime}");
        report.Line($"Server Time: {AppCore.Time.ServerTime}");

        report.Section("Auth Information");
        // Neither null nor an empty ID fits the pattern; both are reported as offline.
        if (AppManagers.Auth.GetUserId() is { Length: > 0 } user)
        {
            report.Line($"User ID: {user}");
            // No list of links counts as an empty one, so the report says that no provider is
            // connected and the loop has nothing to do.
            var links = AppManagers.Auth.GetLinks() ?? [];
            if (links.Length == 0) report.Line("No Providers Connected");
            foreach (var link in links) report.Line($"{link.Provider}: {link.ID}");
        }
        else report.Line("No Information Available - User is offline");

        report.Section("User Information");
        report.Line($"Install Date: {Stage.Current.Part<Preferences>().GetText(BootstrapFinishProfile.DateOfInstallKey)}");
        report.Line($"Account Creation Date: {profile.Identity.CreationDate}");
        report.Line($"Migrated: {profile.Identity.HasBeenMigratedFromDrakko}");
        report.Line($"Profile ID: {profile.Identity.ProfileID}");
        report.Line($"Region: {Region}");
        report.Line($"Consent: {profile.DataConsent.Consent}");
        report.Line($"Att: {profile.DataConsent.ATTAuthorizationStatus}");
        report.Line($"Age: {profile.DataConsent.Age}");
        // End adds an empty line, which sets the block that BuildFull appends apart from this last
        // section.
        return report.End();
    }

    /// <summary>With all of the player's progress, so that support can look into it.</summary>
    public static string BuildFull() =>
        $"{BuildSimple()}Content Hash\n\t{Convert.ToBase64String(Encoding.UTF8.GetBytes(AppManagers.Profiles.GenerateRemoteData(Profile)))}\n";

    /// <summary>
    /// Lays the report out as plain text: titles at the start of a line, entries below them behind
    /// a tab. Text is added strictly in the order of the calls, so a Section has to come before its
    /// lines.
    /// </summary>
    private sealed class Report
    {
        private readonly StringBuilder _text = new();

        /// <summary>
        /// An empty line goes before each section but the first, which is known by the text still
        /// being empty.
        /// </summary>
        public void Section(string title) => _text.Append(_text.Length > 0 ? "\n" : "").Append(title).Append('\n');
        public void Line(FormattableString line) => Line(line.ToString(CultureInfo.CurrentCulture));
        public void Line(string line) => _text.Append('\t').Append(line).Append('\n');
        public string End() => _text.Append('\n').ToString();
    }
}
