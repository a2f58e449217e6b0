namespace MAVRO.Base.Ads;

/// <summary>Whether a request is tried once or several times.</summary>
public enum RequestType { Single, Multiple }
