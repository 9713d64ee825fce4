#include "platform/VaneManager.h"

#include <utility>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "engine/base/PerRun.h"
#include "engine/scene/MethodList.h"
#include "features/social/QFSocial.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "platform/ModuleBuilder.h"
#include "platform/ModuleSupport.h"
#include "platform/answers/VaneAnswers.h"
#include "platform/plugins/VlmVane2PluginAndroid.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using ModuleSupport::RequireNetwork;

constexpr std::string_view MAX_FB_RECEIVED_LIST_LIMIT_COUNT = "1";
constexpr std::string_view kMethod = VaneManager::callbackMethodName;

const ResetAtRunEnd resetVaneManager(VaneManager::isInitialized, VaneManager::isDeviceRegistered,
                                     VaneManager::IsEmergencyMode, VaneManager::IsEmergencyLoginTry);
const AtLogout forgetDialog(VaneManager::VANE_DIALOG_TYPE);

IVlmVane2Plugin& Plugin() {
    return VlmVane::plugin();
}

const GameObject& Receiver() {
    return ModuleBuilder::instance()->Object();
}

std::string Parameter(std::initializer_list<std::pair<std::string_view, JSONObject>> fields) {
    return JSONObject::Object(fields).Print();
}

void Request(std::string_view type, std::string_view parameter = {}) {
    VaneAnswers::Await(type, Plugin().AsyncRequest(type, parameter, Receiver(), kMethod));
}

void AskFacebook(std::string_view type, std::string_view parameter = {}) {
    VaneAnswers::Await(type, Plugin().SocialRequest(SocialService::Facebook, type, parameter, Receiver(), kMethod));
}

// No answer would unlock the chat button after a dialog that has not opened.
void ShowDialog(std::string_view path) {
    if (Plugin().ShowDialog(path, Receiver(), VaneManager::vaneDialogCallback) == ErrorCode::SUCCESS)
        GameUI::TopChattingButtonLock = true;
}

void ShowRememberedDialog(std::string_view path) {
    VaneManager::VANE_DIALOG_TYPE = path;
    ShowDialog(path);
}

}  // namespace

void VaneManager::DeviceRegistered() {
    if (RequireNetwork(DeviceRegistered)) Request(TYPE_DEVICE_REGISTERED);
}

void VaneManager::OfferToStartAgain() {
    NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_error", "txt_module_start_failed", "txt_module_retry", [] {
        auto* manager = ModuleBuilder::ManagerOf<VaneManager>();
        if (manager && !isDeviceRegistered) manager->startModule();  // A late answer may have come meanwhile.
    });
}

void VaneManager::Auth() {
    if (RequireNetwork(Auth)) VaneAnswers::Await(TYPE_AUTH, Plugin().Auth(Receiver(), kMethod));
}

void VaneManager::UserMe() {
    if (RequireNetwork(UserMe) && !PlayerInfo::isGuestPlay) Request(TYPE_USER_ME);
}

void VaneManager::Logout() {
    if (!RequireNetwork(Logout)) return;
    Game::Logout_Seq = Game::LOGOUT_SEQ_AMBREL;
    VaneAnswers::Await(TYPE_LOGOUT, Plugin().Logout(Receiver(), kMethod));
}

void VaneManager::GuestCreate() {
    if (RequireNetwork(GuestCreate)) Request(TYPE_GUEST_CREATE);
}

void VaneManager::GuestAuth() {
    if (PlayerInfo::guest_uid == 0 || !RequireNetwork(GuestAuth)) return;
    Request(TYPE_GUEST_AUTH, Parameter({{"guest_uid", PlayerInfo::guest_uid}}));
}

void VaneManager::GuestAcquireUID() {
    if (RequireNetwork(GuestAcquireUID))
        VaneAnswers::Await(TYPE_GUEST_ACQUIRE_UID, Plugin().GuestAcquireUid(Receiver(), kMethod));
}

void VaneManager::GuestBind() {
    if (PlayerInfo::guest_uid == 0 || PlayerInfo::candidate_uid == 0 || !RequireNetwork(GuestBind)) return;
    const std::string guest = std::to_string(PlayerInfo::guest_uid), member = std::to_string(PlayerInfo::candidate_uid);
    VaneAnswers::Await(TYPE_GUEST_BIND, Plugin().GuestBind(guest, member, Receiver(), kMethod));
}

void VaneManager::Users(const std::vector<int64_t>& uidArray, int64_t guest_uid, int64_t did) {
    if (!RequireNetwork([=] { Users(uidArray, guest_uid, did); })) return;
    if (uidArray.empty())
        QFSocial::Instance().bNeedRefreshFriendsThumbnail = false;
    else if (guest_uid == 0)
        Request(TYPE_USERS, Parameter({{"uid_list", uidArray}}));
    else
        Request(TYPE_USERS, Parameter({{"uid_list", uidArray}, {"guest_uid", guest_uid}, {"did", did}}));
}

void VaneManager::Friends(int32_t page) {
    if (RequireNetwork([page] { Friends(page); }))
        Request(TYPE_FRIENDS_GAME, Parameter({{"paging", JSONObject::Object({{"page", page}})}}));
}

void VaneManager::FBReceivedList() {
    if (RequireNetwork(FBReceivedList))
        AskFacebook(SocialRequestType::ReceivedInvite, Parameter({{"limit", MAX_FB_RECEIVED_LIST_LIMIT_COUNT}}));
}

void VaneManager::GetFBAppScopeID() {
    if (RequireNetwork(GetFBAppScopeID)) AskFacebook(TYPE_FB_USER_ME);
}

void VaneManager::FBInvitation() {
    if (!RequireNetwork(FBInvitation)) return;
    const std::string message = LocalizedText::Get("VaneManager_InviteGlimmerhold", PlayerInfo::username);
    AskFacebook(SocialRequestType::InviteDialog, Parameter({{"message", message}}));
}

void VaneManager::VaneHome() {
    if (RequireNetwork(VaneHome)) ShowDialog(TYPE_HOME);
}

void VaneManager::MoreGames() {
    if (RequireNetwork(MoreGames)) ShowDialog(TYPE_GAME);
}

void VaneManager::FacebookLogin() {
    if (RequireNetwork(FacebookLogin)) ShowRememberedDialog(TYPE_EDIT_FACEBOOK);
}

void VaneManager::OneOnOneInquiry() {
    if (RequireNetwork(OneOnOneInquiry)) ShowRememberedDialog(TYPE_INQUIRY);
}

void VaneManager::ChangeProfilePicture() {
    ShowRememberedDialog(TYPE_EDIT_PROFILE_PICTURE);
}

void VaneManager::startModule() {
    Plugin().InitializeEx() == ErrorCode::SUCCESS ? DeviceRegistered() : OfferToStartAgain();
}

void VaneManager::destroyModule() {
    isInitialized = false;
    Plugin().Uninitialize();
    DestroyComponent();
}

void VaneManager::Methods(MethodList& method) {
    method(callbackMethodName, &VaneManager::VaneJSONCallback);
    method(vaneDialogCallback, &VaneManager::VaneDialogCallback);
    method(dummyCallback, &VaneManager::DummyCallback);
}

void VaneManager::VaneJSONCallback(std::string_view text) {
    if (const auto answer = VaneAnswers::Read(text)) VaneAnswers::Dispatch(*answer);
}

void VaneManager::VaneDialogCallback(std::string_view text) {
    if (const auto answer = VaneAnswers::Read(text)) VaneAnswers::DispatchDialog(*answer);
}

// For requests whose outcome is of no interest.
void VaneManager::DummyCallback(std::string_view text) {
    VaneAnswers::Read(text);
}

}  // namespace gh
