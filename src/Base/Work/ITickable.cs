namespace MAVRO.Base.Work;

/// <summary>Something that wants a call in every frame without being a component.</summary>
public interface ITickable
{
    bool IsTickable { get; }

    /// <param name="unscaledDeltaTimeWhilePlaying">The frame's time without slow motion, but 0 while the game stands still.</param>
    void OnTick(bool isApplicationFocused, bool isApplicationPaused, float deltaTime, float unscaledDeltaTime, float unscaledDeltaTimeWhilePlaying);
}
