using MAVRO.Track.Trains;

namespace MAVRO.Presentation.Audio;

/// <summary>Lets the trams that come towards the character be heard, the nearest ones first.</summary>
public interface TrainAudioSystem
{
    void RegisterMovingTrain(MovingTrain train);
    void UnregisterMovingTrain(MovingTrain train);

    /// <summary>Called once a frame of a run.</summary>
    void Update();
}
