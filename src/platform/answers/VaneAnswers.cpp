#include "platform/answers/VaneAnswers.h"

#include <algorithm>
#include <map>
#include <string>

#include "engine/base/PerRun.h"
#include "engine/text/JSONObject.h"
#include "engine/text/Parse.h"
#include "platform/ModuleSupport.h"
#include "platform/VaneManager.h"
#include "platform/answers/GuestAnswers.h"
#include "platform/answers/MemberAnswers.h"
#include "platform/answers/SocialAnswers.h"
#include "ui/GameUI.h"

namespace gh::VaneAnswers {
namespace {

constexpr std::string_view kReceiver = "the account platform";

enum class Counts {
    Once,        // However often it was asked for: it moves the login on, and a second would start a second login.
    PerRequest,  // It may move the login on, but a later one brings news.
    Always,
};

struct AnswerKind {
    std::string_view type;
    bool (*process)(const Quillfen::JSONObject& answer);
    Counts counts;
};

template <class Answer>
bool Process(const Quillfen::JSONObject& answer) {
    return Answer().process(answer);
}

constexpr AnswerKind kKinds[] = {
    {VaneManager::TYPE_DEVICE_REGISTERED, Process<VaneRegistered>, Counts::Once},
    {VaneManager::TYPE_AUTH, Process<VaneAuth>, Counts::Once},
    {VaneManager::TYPE_USER_ME, Process<VaneUserMe>, Counts::PerRequest},
    {VaneManager::TYPE_USERS, Process<VaneUsers>, Counts::Always},
    {VaneManager::TYPE_LOGOUT, Process<VaneLogout>, Counts::Once},
    {VaneManager::TYPE_GUEST_CREATE, Process<VaneGuestCreate>, Counts::Once},
    {VaneManager::TYPE_GUEST_AUTH, Process<VaneGuestAuth>, Counts::Once},
    {VaneManager::TYPE_GUEST_ACQUIRE_UID, Process<VaneGuestAcquireUID>, Counts::Once},
    {VaneManager::TYPE_GUEST_BIND, Process<VaneGuestBind>, Counts::Once},
    {VaneManager::TYPE_FRIENDS_GAME, Process<VaneFriends>, Counts::Always},
    {SocialRequestType::InviteDialog, Process<VaneFBInvitation>, Counts::Always},
    {SocialRequestType::ReceivedInvite, Process<VaneFBReceivedInvite>, Counts::Always},
    {VaneManager::TYPE_FB_USER_ME, Process<VaneFBUserMe>, Counts::Always},
};

std::map<std::string, int> awaited;  // The requests of each type that have no answer yet.
const ResetAtRunEnd resetVaneAnswers(awaited);

ErrorCode ErrorOf(const Quillfen::JSONObject& answer) {
    return ErrorCode{answer["error_code"].i()};
}

}  // namespace

void Await(std::string_view type, ErrorCode result) {
    int& open = awaited[std::string(type)];
    // While the platform is in use, the answer to the earlier request serves for both.
    open = result == ErrorCode::INUSE ? std::max(open, 1) : open + 1;
    if (result == ErrorCode::SUCCESS || result == ErrorCode::INUSE) return;
    Dispatch(Quillfen::JSONObject(JSONObject::Object({{"type", type}, {"error_code", result}}).Print()));
}

std::optional<Quillfen::JSONObject> Read(std::string_view text) {
    // The forgiving reader would make a partial tree of broken text, and take a missing code for a success.
    if (JSONObject::Parse(text).IsObject()) {
        Quillfen::JSONObject answer(text);
        if (answer.IsExists("type") && TryParseNumber<int32_t>(answer["error_code"].str())) return answer;
    }
    ModuleSupport::DropAnswer(kReceiver, "it cannot be read");
    return {};
}

void Dispatch(const Quillfen::JSONObject& answer) {
    const std::string type = answer["type"].str();
    const auto* kind = std::ranges::find(kKinds, type, &AnswerKind::type);
    if (kind == std::end(kKinds)) return ModuleSupport::DropAnswer(kReceiver, "its type is unknown");

    const int open = awaited[type];
    if (open == 0 && kind->counts != Counts::Always) return ModuleSupport::DropAnswer(type, "nobody waits for it");
    awaited[type] = kind->counts == Counts::PerRequest ? open - 1 : 0;  // First, since the answer may ask again.
    if (!kind->process(answer)) awaited[type] = open;
}

void DispatchDialog(const Quillfen::JSONObject& answer) {
    if (answer["type"].str() != VaneManager::TYPE_DIALOG)
        return ModuleSupport::DropAnswer(kReceiver, "it is no dialog's");
    GameUI::TopChattingButtonLock = false;

    if (VaneManager::VANE_DIALOG_TYPE == VaneManager::TYPE_EDIT_PROFILE_PICTURE) {
        Process<VaneEditProfilePicture>(answer);
    } else if (VaneManager::VANE_DIALOG_TYPE == VaneManager::TYPE_EDIT_FACEBOOK) {
        // A success brings the profile along; a dialog that was closed may have changed it all the same.
        ErrorOf(answer) == ErrorCode::SUCCESS ? Process<VaneUserMe>(answer) : Process<VaneEditFB>(answer);
    }
}

}  // namespace gh::VaneAnswers
