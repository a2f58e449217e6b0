namespace MAVRO.App.Scenes;

/// <summary>A service of the scene that is loaded. Others find it by its interface.</summary>
public interface IGenericSystem
{
    /// <summary>Takes its settings. Other systems may not be there yet.</summary>
    void InitializeData(SystemDataContainer container);

    /// <summary>Connects to other systems.</summary>
    void Setup();

    /// <summary>The type under which others ask for it.</summary>
    Type Interface { get; }

    /// <summary>Called once, when it is no longer to be found.</summary>
    void Destroy();
}
