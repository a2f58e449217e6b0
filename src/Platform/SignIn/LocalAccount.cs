using MAVRO.Engine;
using MAVRO.Engine.Device;
using MAVRO.Platform.Overlay;

namespace MAVRO.Platform.SignIn;

/// <summary>An account that lives on this computer only, in place of one elsewhere. The player is asked, and told so.</summary>
internal sealed class LocalAccount
{
    private readonly string _key, _name;
    private readonly Preferences _memory;
    private readonly LocalOverlay _overlay;
    private readonly Queue<Action> _notices = [];

    public LocalAccount(Stage stage, string name)
    {
        (_name, _key) = (name, $"LocalAccount.{name}");
        (_memory, _overlay) = (stage.Part<Preferences>(), stage.Part<LocalOverlay>());
        stage.Join(FrameStep.Updates, Run);
    }

    /// <summary>Empty while signed out.</summary>
    public string UserId => _memory.GetText(_key);
    public bool IsSignedIn => UserId != "";

    /// <summary>Answers in a later frame, as a service elsewhere would.</summary>
    public void Later(Action answer) => _notices.Enqueue(answer);

    public async void SignIn(Action<bool> done)
    {
        var answer = await _overlay.Ask(_name, "This is a stand-in: the account is kept on this computer, and nothing is sent anywhere.", "Sign in", "Cancel");
        if (answer == 0)
        {
            // The same player comes back after signing out, as with a real account.
            _memory.Set(_key, $"local-{Machine.Current.UniqueId[..Math.Min(12, Machine.Current.UniqueId.Length)]}");
            _memory.Save();
        }
        Later(() => done(answer == 0));
    }

    public void SignOut()
    {
        _memory.Delete(_key);
        _memory.Save();
    }

    /// <summary>What a backend on this computer takes for a proof.</summary>
    public string MakeToken() => $"{UserId}.{Guid.NewGuid():N}";

    private void Run()
    {
        if (_notices.TryDequeue(out var notice)) notice();
    }
}
