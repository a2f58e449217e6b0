namespace MAVRO.Presentation.Characters;

/// <summary>All looks of one character in one place, for those who make them. The game itself loads single outfits.</summary>
public sealed class CharacterConfig : DataAsset
{
    [Authored] public string CharacterId { get; set; } = "";
    [Authored] public CharacterOutfit[] Outfits { get; set; } = [];
}

/// <summary>One outfit in every use.</summary>
[Authored]
public sealed class CharacterOutfit
{
    public string OutfitId = "";
    public OutfitBaseConfig? Run;
    public OutfitIdleConfig? Idle;
    public OutfitMenuConfig? Menu;

    public void ApplyToCharacter(ICharacterGraphics graphics, OutfitVisualMode mode, bool usePoseAnimator, bool spawnProps) => (mode switch
    {
        OutfitVisualMode.Run => Run,
        OutfitVisualMode.Menu => Menu,
        OutfitVisualMode.Idle => Idle,
        _ => null,
    })?.ApplyToCharacter(graphics, usePoseAnimator, spawnProps);
}
