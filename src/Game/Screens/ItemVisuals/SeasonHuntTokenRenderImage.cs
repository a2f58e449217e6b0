using MAVRO.Content.Visuals;
using MAVRO.Engine.Drawing;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>The token of the season, in the round, in a picture of the UI.</summary>
public sealed class SeasonHuntTokenRenderImage : Component, IContentRenderImage
{
    [Authored] private RenderImage _renderImage;
    [Authored] private SeasonHuntTokenLoader _tokenLoader;

    public void SetRenderElements(Camera renderCamera, SceneObject modelRoot) => (_renderImage.Camera, _renderImage.Target) = (renderCamera, modelRoot);
    public void LoadToken() => _tokenLoader.LoadToken();

    protected override void OnCreated() => _tokenLoader.OnTokenLoaded += _ => _renderImage.Target = _tokenLoader.SceneObject;
}
