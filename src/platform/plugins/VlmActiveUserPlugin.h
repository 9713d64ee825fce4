/*
 * Wraps the active-user module on the Java side in thin calls. Answers that come later do not pass
 * through this class: callers name a scene object and one of its methods, and these names are
 * handed to the module. Values that Java takes in another form, such as the server or the
 * permission switch, are converted on the way.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/io/Android.h"
#include "platform/plugins/JavaNames.h"
#include "platform/plugins/VlmCommonPluginInterface.h"

namespace gh {

// The codes of the active-user module.
class VlmActiveUserPluginInterface : public VlmCommonPluginInterface {
public:
    // The lists share the numbers 0 and 1, so a code has a meaning only together with the call it
    // answers.
    static constexpr int32_t USER_AGREE_SUCCESS = 0, USER_AGREE_TERMS_CLOSE = 1;
    static constexpr int32_t ACTIVE_USER_GETDID_SUCCESS = 0, ACTIVE_USER_GETDID_FAIL = 1;
    static constexpr int32_t USER_AGREE_COLOR_TYPE_WHITE = 0, USER_AGREE_COLOR_TYPE_BLACK = 1;
    // The game's own numbering. ServerState maps it by name, so 1 gives the field STAGING_SERVER,
    // whatever that constant's position in Java.
    static constexpr int32_t LIVE_SERVER = 0, STAGING_SERVER = 1, SANDBOX_SERVER = 2;
    static constexpr int32_t POPUP_SHOW = 0, POPUP_NOTSHOW = 1;
};

// The calls of the active-user module. It answers to the `method` of the scene object named `object`.
class VlmActiveUserPlugin : public VlmActiveUserPluginInterface {
public:
    using Text = std::string_view;

    // --- Starting

    void useTestServer() const { activeUser.Call("useTestServer"); }
    void start() const { activeUser.Call("start"); }
    // Calls the same Java method as start, told apart by its arguments.
    void startEx(int32_t serverState) const { activeUser.Call("start", ServerState(serverState)); }
    // The flag reaches the module as it is given; the method itself does not turn the notice off.
    void startWithoutNotice(int32_t serverState, bool showNoticePopup) const {
        activeUser.Call("start", ServerState(serverState), showNoticePopup);
    }
    void setLogged(bool isLogged) const { activeUser.Call("setLogged", isLogged); }
    void setServerId(Text serverId) const { activeUser.Call("setServerId", serverId); }
    void setGameLanguage(Text gameLanguage) const { activeUser.Call("setGameLanguage", gameLanguage); }
    void setNetworkTimeoutSeconds(int32_t seconds) const { activeUser.Call("setNetworkTimeoutSeconds", seconds); }
    void setActiveUserCallback(Text object, Text method) const {
        activeUser.Call("setTesselActiveUserCallback", object, method);
    }
    // Resuming and pausing the game are told to the module as the activity's start and stop.
    void onApplicationResumed() const { activeUser.Call("onActivityStarted"); }
    void onApplicationPaused() const { activeUser.Call("onActivityStopped"); }

    std::string getVersion() const { return activeUser.Call<std::string>("getVersion"); }
    // Asked of the Java class, not of the module object that the other calls use.
    std::string getDID() const { return Android::Class(JavaNames::kActiveUser).Call<std::string>("getDID"); }
    void sendFunnelsLogs(Text funnelsTrack, Text optionTag) const {
        activeUser.Call("sendFunnelsLogs", funnelsTrack, optionTag);
    }

    // --- The terms and the notice

    void setUserAgreeCallback(Text object, Text method) const {
        activeUser.Call("setTesselUserAgreeCallback", object, method);
    }
    void setEnableUserAgreeUI() const { activeUser.Call("setEnableUserAgreeUI"); }
    void setEnableUserAgreeUI(int32_t colorType) const { activeUser.Call("setEnableUserAgreeUI", colorType); }
    void showUserAgreeTerms() const { activeUser.Call("showUserAgreeTerms"); }
    void showUserAgreeTerms(Text url) const { activeUser.Call("showUserAgreeTerms", url); }
    void resetUserAgree() const { activeUser.Call("resetUserAgree"); }
    void showNotice(Text object, Text method) const { activeUser.Call("showTesselNoticePopup", object, method); }
    void getNoticePopupInfo(Text object, Text method) const {
        activeUser.Call("getTesselNoticePopupInfo", object, method);
    }

    // --- Permissions

    void setEnableRequestStoragePermission() const { activeUser.Call("setEnableRequestStoragePermission"); }
    // Java takes a bool here: 1 becomes true, and any other number, such as 0 or 2, becomes false.
    void setPermissionViewState(int32_t isOn) const { activeUser.Call("setIsShowPermissionView", isOn == 1); }
    void requestPermissionViewData(Text object, Text method) const {
        activeUser.Call("getTesselPermissionViewData", object, method);
    }
    void requestUserPermissions(Text requests, Text object, Text method) const {
        activeUser.Call("getTesselRequestUserPermissions", requests, object, method);
    }

private:
    static AndroidObject ServerState(int32_t serverState);

    // Made along with this object, so no separate step has to come before the calls.
    AndroidObject activeUser = NewModule(JavaNames::kActiveUser);
};

}  // namespace gh
