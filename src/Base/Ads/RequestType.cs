namespace MAVRO.Base.Ads;

/// <summary>Whether one attempt is enough.</summary>
public enum RequestType { Single, Multiple }
