/*
 * Gathers the names and ids by which code reaches the layers, states and parameters of character
 * animators. Layer and state names are kept as text; parameter names are turned into ids once, by
 * Animator.IdOf when the class is initialised, so callers need not convert the text again. The
 * quoted text is what has to agree with a graph: a field can be renamed in code alone, its text
 * cannot.
 */
using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Animation;

/// <summary>The words in which code talks to the animators of characters. Each graph declares those it knows; the rest is passed over.</summary>
public static class CharacterAnimatorConstants
{
    /// <summary>
    /// A layer can be reached by this text or by its number in the Layer enum, where Hoverboard is
    /// 4. Renaming the layer in the graph touches the text, moving it touches the number.
    /// </summary>
    public const string Layer_Hoverboard = "Hoverboard";
    public const string State_HoverboardPreviewIntro = "HoverboardPreviewIntro";
    public const string State_HoverboardPreviewIdle = "HoverboardPreviewIdle";
    public const string State_HoverboardUnlockIntro = "HoverboardUnlockIntro";

    /// <summary>
    /// The ids are plain ints, so the compiler can't tell a trigger from a bool or a float. The
    /// prefix of the field is the hint in code to which setter belongs to it.
    /// </summary>
    public static readonly int ParamTrigger_RunStart = Animator.IdOf("RunStart");
    public static readonly int ParamTrigger_Reset = Animator.IdOf("Reset");
    public static readonly int ParamTrigger_Roll = Animator.IdOf("Roll");
    public static readonly int ParamTrigger_Jump = Animator.IdOf("Jump");
    /// <summary>
    /// A bool holds until it is written again, so whoever sets it must also clear it.
    /// </summary>
    public static readonly int ParamBool_Jumping = Animator.IdOf("Jumping");
    public static readonly int ParamBool_Falling = Animator.IdOf("Falling");
    public static readonly int ParamBool_SkipFall = Animator.IdOf("SkipFall");
    public static readonly int ParamFloat_LandSpeed = Animator.IdOf("LandSpeed");
    public static readonly int ParamTrigger_DoubleJump = Animator.IdOf("DoubleJump");
    public static readonly int ParamTrigger_LaneChangeLeft = Animator.IdOf("LaneChangeLeft");
    public static readonly int ParamTrigger_LaneChangeRight = Animator.IdOf("LaneChangeRight");
    public static readonly int ParamBool_HasHoverboard = Animator.IdOf("HasHoverboard");
    public static readonly int ParamTrigger_GetOnBoard = Animator.IdOf("GetOnBoard");
    public static readonly int ParamBool_Grinding = Animator.IdOf("Grinding");
    /// <summary>
    /// The text differs from the field's name here: the parameter is called RunSpeedMultiplier.
    /// </summary>
    public static readonly int ParamFloat_SpeedMultiplier = Animator.IdOf("RunSpeedMultiplier");
    public static readonly int ParamBool_HasMagnet = Animator.IdOf("HasMagnet");
    public static readonly int ParamBool_Gliding = Animator.IdOf("Gliding");
    public static readonly int ParamBool_Hanging = Animator.IdOf("Hanging");
    public static readonly int ParamTrigger_ForceRun = Animator.IdOf("ForceRun");
    public static readonly int ParamTrigger_Stumble = Animator.IdOf("Stumble");
    public static readonly int ParamInt_StumbleType = Animator.IdOf("StumbleType");
    /// <summary>
    /// Here, too, look for the text and not the field's name: StumbleHorizontalHit, and
    /// StumbleVerticalHit for the one after it.
    /// </summary>
    public static readonly int ParamInt_HorizontalHit = Animator.IdOf("StumbleHorizontalHit");
    public static readonly int ParamInt_VerticalHit = Animator.IdOf("StumbleVerticalHit");
    public static readonly int ParamTrigger_Die = Animator.IdOf("Die");
    public static readonly int ParamTrigger_HitMovingTrain = Animator.IdOf("HitByMovingTrain");
    public static readonly int ParamTrigger_StumbleDeath = Animator.IdOf("StumbleDeath");

    public static readonly int ParamTrigger_ScrollPose = Animator.IdOf("ScrollPose");
    public static readonly int ParamTrigger_EventScreenPose = Animator.IdOf("EventScreenPose");
    public static readonly int ParamTrigger_OutfitChanged = Animator.IdOf("OutfitChanged");
    public static readonly int ParamInt_OutfitIndex = Animator.IdOf("OutfitIndex");
    public static readonly int ParamTrigger_EventBreath = Animator.IdOf("EventBreath");
    public static readonly int ParamTrigger_PlayHoverboardPreview = Animator.IdOf("PlayHoverboardPreview");
    public static readonly int ParamTrigger_PlayHoverboardUnlock = Animator.IdOf("PlayHoverboardUnlock");
    public static readonly int ParamTrigger_CelebrationAnimation = Animator.IdOf("Celebrate");
    public static readonly int ParamTrigger_UnlockOutfit = Animator.IdOf("UnlockOutfit");
    /// <summary>
    /// IdOf is handed the text exactly as it stands, underscore and small letters included, so a
    /// graph should spell it the same way.
    /// </summary>
    public static readonly int ParamTrigger_HighscoreRunMain = Animator.IdOf("HighscoreRun_main");

    /// <summary>Layers of the run graph, by their place in it.</summary>
    public enum Layer { Base, Pogostick, Jetpack, SpringShoes, Hoverboard }
}
