using MAVRO.App;
using MAVRO.Content;
using MAVRO.Economy.Characters;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;

namespace MAVRO.Run.Results;

/// <summary>Whoever has just run, in the outfit of the run.</summary>
public sealed class RunnerPicture : Component
{
    private const string Folder = "pictures/icons/", Ending = "_full.png";

    [Authored] private Image _image;

    public void Show() => _image.Sprite = Find(AppManagers.Characters.SelectedCharacter) ?? _image.Sprite;

    private static Sprite? Find(CharacterOutfitIdentifier runner)
    {
        var plain = Folder + runner.Character + Ending;
        var dressed = runner.IsDefault ? plain : $"{Folder}{runner.Character}_{runner.Outfit}{Ending}";
        return GameContent.Library.Has(dressed) ? GameContent.Library.Get<Sprite>(dressed) : GameContent.Library.Has(plain) ? GameContent.Library.Get<Sprite>(plain) : null;
    }
}
