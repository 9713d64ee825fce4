#pragma once

// Where the client finds its counterparts on the phone's Java side.
namespace gh::JavaNames {

// The application's own classes.
inline constexpr char kApplication[] = "com.quillfen.glimmerhold";
inline constexpr char kMainActivity[] = "com.quillfen.glimmerhold.MainActivity";
inline constexpr char kKeyboard[] = "com.quillfen.glimmerhold.AndroidKeyboard";
inline constexpr char kWebView[] = "com.quillfen.glimmerhold.QFWebView";

// Static fields of the main activity.
inline constexpr char kAccountField[] = "mVane";
inline constexpr char kGameServiceField[] = "mPGSHelper";

// The publisher's modules.
inline constexpr char kActiveUser[] = "com.velmora.module.activeuser.plugin.ActiveUserPlugin";
inline constexpr char kServerState[] = "com.velmora.module.manager.ModuleManager$SERVER_STATE";
inline constexpr char kPush[] = "com.velmora.module.push.Push";
inline constexpr char kPromotion[] = "com.velmora.module.cinnabar.tesselplugin.CinnabarTesselPlugin";
inline constexpr char kOfferwall[] = "com.velmora.module.offerwall.OfferwallPlugin";

// The marketing services' classes.
inline constexpr char kAttribution[] = "com.quillfen.glimmerhold.Attribution";
inline constexpr char kAdTrack[] = "com.quillfen.glimmerhold.AdTrack";

}  // namespace gh::JavaNames
