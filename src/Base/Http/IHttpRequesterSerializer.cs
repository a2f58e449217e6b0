/*
 * Lets WriteJson and ReadJson work without knowing the JSON library.
 */
namespace MAVRO.Base.Http;

public interface IHttpRequesterSerializer
{
    string Serialize<T>(T value);
}

public interface IHttpRequesterDeserializer
{
    T? Deserialize<T>(string text);
}
