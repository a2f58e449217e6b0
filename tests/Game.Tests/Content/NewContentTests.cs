/*
 * Plays the whole way of downloaded content: a content folder is packed by the real script, served
 * by a small HTTP listener, fetched through Catalogs and laid over the shipped content. The usual
 * order is Pack, Follow, Start, because what Follow fetches is used only after the next Start.
 * Start stands for a new launch of the game: it builds DownloadedContent anew over the same player
 * folder, so what was fetched earlier is still on disk. The host address, the catalog tag, the
 * library and the downloaded content are static, so Dispose has to put them back or clear them.
 */
using System.Diagnostics;
using System.Net;
using System.Text;
using System.Text.RegularExpressions;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Ostrel;
using MAVRO.Base.Logging;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Content.Remote;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.Menus;

namespace MAVRO.Game.Tests.Content;

/// <summary>An outfit that came after the program: packed as an operator does it, fetched from a host on this machine, met at the next start.</summary>
public sealed class NewContentTests : IDisposable
{
    /// <summary>
    /// Both file names are 26 characters long. Spoil swaps one for the other inside a finished zip,
    /// and with another length the offsets stored in the zip would no longer fit.
    /// </summary>
    private const string Outfit = "outfits/basil_festival", OutfitFile = Outfit + ".xml", SameLengthOutside = "../escaped_from_folder.xml";

    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-content-").FullName;
    private readonly Uri _hostBefore = CDN.BaseURI;
    private readonly HttpListener _host = new();

    public NewContentTests()
    {
        // Starts at a port taken from the process id, so 12345 gives 22345, and goes up by one
        // until the listener runs. Test processes side by side thus seldom try the same port
        // first.
        for (var port = 20000 + Environment.ProcessId % 10000; !_host.IsListening; port++)
        {
            _host.Prefixes.Clear();
            _host.Prefixes.Add($"http://127.0.0.1:{port}/");
            try { _host.Start(); }
            catch (HttpListenerException) { continue; } // somebody has that one
            CDN.BaseURI = new($"http://127.0.0.1:{port}/v1.0");
        }
        // Runs in the background for the whole test, so that the test can wait for downloads that
        // this same process answers.
        Task.Run(Serve);
        Start();
    }

    public void Dispose()
    {
        // Closing also ends Serve, whose wait for the next call then throws.
        _host.Close();
        CDN.BaseURI = _hostBefore;
        CDN.ForceCatalogTag = null;
        DownloadedContent.Instance = null!;
        GameContent.Library = null!;
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task ItIsBoughtAndWorn()
    {
        Pack("1");
        await Follow("1");
        Assert.False(GameContent.Library.Has(Outfit)); // not while somebody plays
        Start();

        using var household = new Household();
        var stage = new Stage();
        Household.Profile.Wallet.SetCurrency(CurrencyType.Coins, 11000);
        // The character is bought before its outfit, and each purchase has to report success
        // before the next begins. The coins set above have to cover both.
        foreach (var id in (string[])["basil", "basil_festival"])
        {
            var status = PurchaseStatus.None;
            AppManagers.Shop.TryPurchaseProduct(GameDataManager.Instance.Products!.GetProduct(id), bought => status = bought.Status);
            Patience.Until(() => status == PurchaseStatus.Success, () => stage.RunFrame(0.1f));
        }
        AppManagers.Characters.SelectCharacter("basil", "festival");
        Assert.Equal("festival", AppManagers.Characters.SelectedCharacter.Outfit);

        var courier = GameContent.Library.Get<SceneObject>("characters/on_screen").Copy().Get<MenuCharacter>()!;
        var isShown = false;
        courier.LoadAndShowCharacter("basil", "festival", OutfitVisualMode.Menu, true, () => isShown = true);
        // Loading needs the asset manager and the stage to move on together; the callback comes
        // only once the character is shown.
        Patience.Until(() => isShown, () =>
        {
            AssetManager.Instance.Update();
            stage.RunFrame(0.1f);
        });
        stage.Dispose();
    }

    [Fact]
    public async Task WhatIsWrongWithLaterVersionsChangesNothing()
    {
        Pack("1");
        await Follow("1");
        // Each fault is also the name of its version, which is how Spoil finds the folder and
        // picks the damage. "no-host" has to be last, as it stops the listener for good.
        foreach (var fault in (string[])["cut", "false", "outside", "too-long", "no-host"])
        {
            Pack(fault, " <!-- newer -->");
            Spoil(fault);
            await Follow(fault);
            Assert.False(DownloadedContent.Instance.Knows(fault), fault);
        }
        Start();
        // After a new start the outfit is still the one of version 1, without the comment that
        // Pack added to the later ones.
        Assert.DoesNotContain("newer", Encoding.UTF8.GetString(DownloadedContent.Instance.Find(OutfitFile)!));
        // Looks through the whole temporary folder, not just the player's part, since the spoiled
        // name climbs one folder up.
        Assert.Empty(Directory.GetFiles(_folder, Path.GetFileName(SameLengthOutside), SearchOption.AllDirectories));
    }

    [Fact]
    public async Task AVersionThatTheGameDoesntGetHomeWithIsGivenUp()
    {
        Pack("1");
        await Follow("1");
        Start();
        // Marks version 1 as one that works, so there is something to go back to when version 2 is
        // never proven.
        DownloadedContent.Instance.Prove();
        Pack("2", " <!-- newer -->");
        await Follow("2");
        var newer = new List<bool>();
        // Nobody calls Prove for version 2. It is used for two starts, and the third goes back to
        // version 1. Fetching it again after that doesn't bring it back, so the fourth start stays
        // with version 1 as well.
        for (var i = 0; i < 4; i++)
        {
            Start();
            newer.Add(Encoding.UTF8.GetString(DownloadedContent.Instance.Find(OutfitFile)!).Contains("newer"));
            if (i == 2) await Follow("2");
        }
        Assert.Equal([true, true, false, false], newer);
    }

    [Fact]
    public async Task TheNextStartUsesWhatTheHostNamedLast()
    {
        Pack("1");
        await Follow("1");
        Start();
        DownloadedContent.Instance.Prove();
        Pack("2", " <!-- newer -->");
        await Follow("2");
        // Version 1 is already on the disk, but naming it again makes it the choice for the next
        // start, though version 2 was fetched in between.
        await Follow("1");
        Start();
        Assert.DoesNotContain("newer", Encoding.UTF8.GetString(DownloadedContent.Instance.Find(OutfitFile)!));
    }

    private string FolderOf(string kind, string version) => Path.Combine(_folder, "site", "v1.0", "vantor", "content", kind, version);

    /// <summary>
    /// Does what the game does with a manifest from the backend: the entry whose build identifier
    /// is that of this build names the version to fetch.
    /// </summary>
    private static Task Follow(string version) => Catalogs.Follow(new ClientManifest { KeyedAssets = [new() { BuildIdentifier = Details.Instance.BuildIdentifier, ContentTag = version }] }, Log.Null, CancellationToken.None);

    private void Start()
    {
        _ = GameContent.Library;
        DownloadedContent.Instance = new(Path.Combine(_folder, "player"), GameContent.Folder);
        DownloadedContent.Instance.LayOver(GameContent.Open(GameContent.Folder));
    }

    /// <summary>The wedding outfit under another name, and the game data that sells it.</summary>
    private void Pack(string version, string more = "")
    {
        // The addition goes behind the root element as an XML comment, so the file stays valid
        // while its bytes, and with them its hash, differ from version to version.
        foreach (var part in (string[])["", "_idle", "_menu", "_run"]) Write($"outfits/basil_wedding{part}.xml", text => text.Replace("basil_wedding", "basil_festival") + more);
        var models = Directory.CreateDirectory(Path.Combine(_folder, "content", "models")).FullName;
        File.Copy(Path.Combine(GameContent.Folder, "models/atlas_basil_wedding.png"), Path.Combine(models, "atlas_basil_festival.png"), overwrite: true);
        // Finds the wedding entry and writes it twice, the second time as festival. The comma is
        // cut from the first copy and put between the two, so the last one ends with a comma only
        // if the entry had one, and the JSON stays valid.
        foreach (var data in (string[])["characters", "products"])
            Write($"data/gamedata/{data}.json", text => Regex.Replace(text, data == "products" ? "\"basil_wedding\": .*" : @"\{ ""id"": ""wedding"".*?\},?", entry => $"{entry.Value.TrimEnd(',')}, {entry.Value.Replace("wedding", "festival")}"));
        // The script takes the site folder, the version and the content to pack, in this order. It
        // needs python3 on the path, and an exit code other than 0 fails the test.
        string[] arguments = [Path.Combine(GameContent.Folder, "..", "scripts", "pack"), Path.Combine(_folder, "site"), version, Path.Combine(_folder, "content")];
        using var packing = Process.Start(new ProcessStartInfo("python3", arguments) { RedirectStandardOutput = true })!;
        packing.WaitForExit();
        Assert.Equal(0, packing.ExitCode);
    }

    private void Write(string path, Func<string, string> change)
    {
        // Only the target is renamed; the text is read from the shipped file under its old name.
        // Game data files have no "wedding" in their path and keep theirs.
        var target = Path.Combine(_folder, "content", path.Replace("wedding", "festival"));
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        File.WriteAllText(target, change(File.ReadAllText(Path.Combine(GameContent.Folder, path))));
    }

    /// <summary>
    /// Damages a packed version in one way. The catalog's hash file is written anew at the end, so
    /// the catalog itself passes as genuine and the fault has to be noticed further on.
    /// </summary>
    private void Spoil(string version)
    {
        var (bundle, catalog) = (Path.Combine(FolderOf("bundle", version), "outfits-basil.zip"), Path.Combine(FolderOf("catalog", version), "catalog.json"));
        var (bytes, text) = (File.ReadAllBytes(bundle), File.ReadAllText(catalog));
        switch (version)
        {
            case "cut": File.WriteAllBytes(bundle, bytes[..(bytes.Length / 2)]); break;
            // The length stays the same and only the last byte differs, so comparing sizes
            // wouldn't show it; the catalog still holds the hash of the true bundle.
            case "false": File.WriteAllBytes(bundle, [.. bytes[..^1], 1]); break;
            case "outside":
                // Latin1 turns each byte into one character and back, so the zip survives being
                // handled as text. The bundle's new hash goes into the catalog too, which leaves
                // the path as the only thing wrong.
                var led = Encoding.Latin1.GetBytes(Encoding.Latin1.GetString(bytes).Replace(OutfitFile, SameLengthOutside));
                File.WriteAllBytes(bundle, led);
                text = text.Replace(OutfitFile, SameLengthOutside).Replace(ContentHost.HashOf(bytes), ContentHost.HashOf(led));
                break;
            // The catalog now promises one byte for this file, and its true size moves to a field
            // called "was", so what comes out of the bundle is longer than announced.
            case "too-long": text = text.Replace($"\"{OutfitFile}\",\"size\":", $"\"{OutfitFile}\",\"size\":1,\"was\":"); break;
            case "no-host": _host.Stop(); break;
        }
        File.WriteAllText(catalog, text);
        File.WriteAllText(Path.ChangeExtension(catalog, ".hash"), ContentHost.HashOf(Encoding.UTF8.GetBytes(text)));
    }

    /// <summary>
    /// Answers one call after another with files below the site folder: /v1.0/x is read from
    /// site/v1.0/x. A path without a file gets a 404.
    /// </summary>
    private async Task Serve()
    {
        while (_host.IsListening)
        {
            HttpListenerContext call;
            try { call = await _host.GetContextAsync(); }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { return; }
            var file = _folder + "/site" + call.Request.Url!.AbsolutePath;
            if (File.Exists(file)) call.Response.Close(File.ReadAllBytes(file), willBlock: true);
            else
            {
                call.Response.StatusCode = 404;
                call.Response.Close();
            }
        }
    }
}
