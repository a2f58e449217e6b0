using System.Security.Cryptography;
using System.Text;

namespace MAVRO.Profile.Storage;

/// <summary>Tells whether two copies of a profile are the same: 40 small hexadecimal digits.</summary>
public sealed class ProfileHash
{
    public string CalculateHash(string text) => CalculateHash(Encoding.UTF8.GetBytes(text));
    public string CalculateHash(byte[] bytes) => Convert.ToHexStringLower(SHA1.HashData(bytes));
}
