using MAVRO.Engine;
using MAVRO.Engine.Input;

namespace MAVRO.Platform.Overlay;

/// <summary>What lies over the game and hears the keys instead of it.</summary>
public interface IOverlay
{
    bool IsOpen { get; }
    void Press(Key key);
}

/// <summary>Where the local services speak to the player: cards above everything else, each labelled for what it is. The game below runs on, but hears no pointer and no key.</summary>
public sealed class LocalOverlay : StagePart
{
    private readonly Queue<Action> _waiting = [];
    private InputEvents _input = null!;
    private IOverlay? _open;

    /// <summary>Puts the services' English texts into the player's language.</summary>
    public Func<string, string> Translate { get; set; } = static text => text;

    /// <summary>The card that is open now, or none.</summary>
    public LocalCard? Card => _open is LocalCard { IsOpen: true } card ? card : null;

    /// <summary>Asks the player, after what was asked before. The result is the index of the answer, the last one for the back key.</summary>
    public Task<int> Ask(string title, string text, params string[] answers)
    {
        var answer = new TaskCompletionSource<int>();
        _waiting.Enqueue(() =>
        {
            var card = new LocalCard(Translate(title), Translate(text));
            _open = card;
            for (var i = 0; i < answers.Length; i++)
            {
                var index = i;
                card.AddButton(Translate(answers[i]), isMain: i == 0, () =>
                {
                    card.Close();
                    answer.TrySetResult(index);
                });
            }
        });
        return answer.Task;
    }

    protected override void Attach(Stage stage)
    {
        _input = stage.Part<InputEvents>();
        stage.Join(FrameStep.Input, Run);
    }

    /// <summary>Opens something of one's own, which closes itself, after what was asked before.</summary>
    internal void Open(Func<IOverlay?> make) => _waiting.Enqueue(() => _open = make());

    private void Run()
    {
        if (_open is { IsOpen: true } open)
        {
            foreach (var key in _input.Keys)
                if (key is { IsDown: true, IsRepeat: false }) open.Press(key.Key);
            _input.UseUpKeys();
        }
        else if (_waiting.TryDequeue(out var next))
        {
            next();
        }
    }
}
