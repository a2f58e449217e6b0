using MAVRO.Base.Components;

namespace MAVRO.Screens.Shop;

/// <summary>What lays cards out, by the name that the game data uses.</summary>
public sealed class ShopLayoutGroupCollection : EngineCollection<SceneObject>;

/// <summary>What can stand in the shop, by the name that the game data uses.</summary>
public sealed class ShopWidgetCollection : EngineCollection<ShopWidget>;
