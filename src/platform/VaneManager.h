#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/IModuleManager.h"

namespace gh {

// The account platform: who the player is, as a guest or as a member. An operation sends one request; what the game
// makes of its answer is a class in answers/. Without a network it offers to try again instead.
class VaneManager : public IModuleManager {
public:
    // Requests, which are also the "type" of their answers.
    static constexpr std::string_view TYPE_DEVICE_REGISTERED = "device/registered";
    static constexpr std::string_view TYPE_AUTH = "auth";
    static constexpr std::string_view TYPE_USER_ME = "user/me";
    static constexpr std::string_view TYPE_USERS = "users";
    static constexpr std::string_view TYPE_LOGOUT = "logout";
    static constexpr std::string_view TYPE_GUEST_CREATE = "guest/create";
    static constexpr std::string_view TYPE_GUEST_AUTH = "guest/auth";
    static constexpr std::string_view TYPE_GUEST_ACQUIRE_UID = "guest/acquire_uid";
    static constexpr std::string_view TYPE_GUEST_BIND = "guest/bind";
    static constexpr std::string_view TYPE_FRIENDS_GAME = "friends/game";
    static constexpr std::string_view TYPE_FB_FRIENDS_GAME = "me/friends";
    static constexpr std::string_view TYPE_FB_USER_ME = "social/request_user_profile";

    // Dialogs. All their answers have the type TYPE_DIALOG.
    static constexpr std::string_view TYPE_DIALOG = "dialog";
    static constexpr std::string_view TYPE_EDIT_PROFILE_PICTURE = "edit/profile/picture";
    static constexpr std::string_view TYPE_HOME = "home";
    static constexpr std::string_view TYPE_EDIT_FACEBOOK = "edit/facebook";
    static constexpr std::string_view TYPE_GAME = "game";
    static constexpr std::string_view TYPE_INQUIRY = "inquiry";

    // Where the answers arrive.
    static constexpr std::string_view callbackMethodName = "VaneJSONCallback";
    static constexpr std::string_view vaneDialogCallback = "VaneDialogCallback";
    static constexpr std::string_view dummyCallback = "DummyCallback";

    static inline bool isInitialized = false;
    static inline bool isDeviceRegistered = false;  // The platform has started and knows the device.
    static inline std::string VANE_DIALOG_TYPE;     // The last dialog that may have changed the profile.
    // The platform is down: the login uses the stored session, and callers refuse the platform's buttons with a toast.
    static inline bool IsEmergencyMode = false;
    static inline bool IsEmergencyLoginTry = false;  // Without a stored session the login may try it all the same.

    // --- Logging in and out

    static void DeviceRegistered();
    static void OfferToStartAgain();  // Tells the player that the platform has not started.
    static void Auth();
    static void UserMe();  // A guest has no profile to ask for.
    static void Logout();

    // --- Guests

    static void GuestCreate();
    static void GuestAuth();
    static void GuestAcquireUID();  // Lets the guest choose the member account to join.
    static void GuestBind();

    // --- Other players

    // Their profile photos. A guest passes PlayerInfo::guest_uid and DeviceInfo::vid, a member 0.
    static void Users(const std::vector<int64_t>& uidArray, int64_t guest_uid, int64_t did);
    static void Friends(int32_t page);
    static void FBReceivedList();
    static void GetFBAppScopeID();
    static void FBInvitation();

    // --- The platform's dialogs. The chat button is locked while one is open.

    static void VaneHome();
    static void MoreGames();
    static void FacebookLogin();
    static void OneOnOneInquiry();
    static void ChangeProfilePicture();

    void startModule() override;
    void destroyModule() override;

    void Start() override { isInitialized = true; }
    void Methods(MethodList& method) override;

private:
    void VaneJSONCallback(std::string_view text);
    void VaneDialogCallback(std::string_view text);
    void DummyCallback(std::string_view text);
};

}  // namespace gh
