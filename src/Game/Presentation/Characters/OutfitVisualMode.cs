/*
 * Tells the variants of an outfit apart; the member's name ends the config id.
 */
namespace MAVRO.Presentation.Characters;

public enum OutfitVisualMode { Run, Menu, Idle }
