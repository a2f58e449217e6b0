using MAVRO.Engine;
using MAVRO.Engine.Input;

namespace MAVRO.Platform.Overlay;

/// <summary>Where the local services speak to the player: cards above everything else, each labelled for what it is. The game below runs on, but hears no pointer and no key.</summary>
public sealed class LocalOverlay : StagePart
{
    private readonly Queue<Action> _waiting = [];
    private InputEvents _input = null!;
    private LocalCard? _card;

    /// <summary>Puts the services' English texts into the player's language.</summary>
    public Func<string, string> Translate { get; set; } = static text => text;

    /// <summary>The card that is open now, or none.</summary>
    public LocalCard? Card => _card is { IsOpen: true } ? _card : null;

    /// <summary>Asks the player, after what was asked before. The result is the index of the answer, the last one for the back key.</summary>
    public Task<int> Ask(string title, string text, params string[] answers)
    {
        var answer = new TaskCompletionSource<int>();
        _waiting.Enqueue(() =>
        {
            _card = new(Translate(title), Translate(text));
            for (var i = 0; i < answers.Length; i++)
            {
                var index = i;
                _card.AddButton(Translate(answers[i]), isMain: i == 0, () =>
                {
                    _card.Close();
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

    /// <summary>Opens a card of one's own, which closes itself.</summary>
    internal void Open(Func<LocalCard> make) => _waiting.Enqueue(() => _card = make());

    private void Run()
    {
        if (Card is { } open)
        {
            foreach (var key in _input.Keys)
                if (key is { Key: Key.Back, IsDown: true, IsRepeat: false }) open.GoBack();
            _input.UseUpKeys();
        }
        else if (_waiting.TryDequeue(out var next))
        {
            next();
        }
    }
}
