namespace MAVRO.Engine;

/// <summary>A component that plays and comes to an end by itself, like a sound source or a particle system.</summary>
public interface IPlayable
{
    bool IsPlaying { get; }
    void Play();
    void Stop();
}
