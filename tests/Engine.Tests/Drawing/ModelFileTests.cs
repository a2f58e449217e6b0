using MAVRO.Engine.Drawing;

namespace MAVRO.Engine.Tests.Drawing;

public sealed class ModelFileTests
{
    /// <summary>As on a worn disk. What is refused has a substitute. What is taken is simplified beside the game, where a corner that doesn't exist would end it.</summary>
    [Fact]
    public void A_model_with_turned_bits_is_refused_or_can_be_drawn()
    {
        var (whole, chance, refused) = (File.ReadAllBytes("models/tram.glb"), new Random(7), 0);
        for (var i = 0; i < 300; i++)
        {
            var bytes = (byte[])whole.Clone();
            for (var k = 0; k <= i % 20; k++) bytes[chance.Next(bytes.Length)] ^= (byte)(1 << chance.Next(8));
            try
            {
                var model = ModelFile.Read("tram", bytes);
                foreach (var mesh in model.PartNames.Select(model.Part).OfType<Mesh>()) Assert.InRange(mesh.Triangles.Max(part => part.Max()), 0, mesh.Positions.Length - 1);
            }
            catch (InvalidDataException) { refused++; }
        }
        Assert.InRange(refused, 1, 299);
    }
}
