#include "platform/answers/AbstractVaneCallback.h"

#include <utility>

#include "app/Game.h"
#include "app/SceneLoadState.h"
#include "engine/text/Parse.h"
#include "features/social/QFSocial.h"
#include "features/social/screens/SearchFriendTabPanel.h"
#include "features/social/screens/SocialPopupState.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetwork.h"
#include "platform/DeviceInfo.h"
#include "platform/ModuleSupport.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

// The answer may have sent the player to the title, and a scene load closes all dialogs.
void TellAfterSceneLoad(std::string_view textKey, GameUI::Action confirm = {}) {
    const auto tell = [textKey, confirm] { GameUI::OpenMessagePopupWithTextID("Common_Error", textKey, confirm); };
    if (SceneLoadState::IsLoading())
        GameUI::ConditionDelayedAction(tell, [] { return !SceneLoadState::IsLoading(); });
    else
        tell();
}

}  // namespace

bool AbstractVaneCallback::process(const Quillfen::JSONObject& answer) {
    rootObject = answer;
    type = Field("type").str();
    errorCode = ErrorCode{Field("error_code").i()};

    if (errorCode != ErrorCode::SUCCESS) {
        OnError();
        TellCommonError();
    } else if (IsComplete()) {
        OnSuccess();
    } else {
        ModuleSupport::DropAnswer(type, "a field is missing");
        return false;
    }
    destroy();
    return true;
}

void AbstractVaneCallback::TellCommonError() const {
    if (errorCode == ErrorCode::SOCIAL_AUTH_CANCEL || errorCode == ErrorCode::SOCIAL_AUTH_FAIL) {
        TellAfterSceneLoad("Common_FailFacebookAutth");
        if (IsSearchingFriends()) QFSocial::Instance().networkCallback(false);
    } else if (errorCode == ErrorCode::AUTH_FAIL) {
        TellAfterSceneLoad("Common_FailVaneAuth", [] { QFNetwork::BreakOffAndLogout(true, false); });
    }
}

int64_t AbstractVaneCallback::IdIn(const Quillfen::JSONObject& field) {
    return TryParseNumber<int64_t>(field.str()).value_or(0);
}

bool AbstractVaneCallback::IsTruthValue(const Quillfen::JSONObject& field) {
    const std::string text = field.str();
    return text == "true" || text == "false" || text == "1" || text == "0";
}

// The first one counts for the whole run.
void AbstractVaneCallback::TakeDeviceId() const {
    if (DeviceInfo::vid == 0) DeviceInfo::vid = IdIn(Field("did"));
}

void AbstractVaneCallback::GiveUp(std::string_view reasonKey) const {
    Game::GoToTitle();
    if (errorCode != ErrorCode::AUTH_FAIL)  // That has a notice of its own.
        NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_error", reasonKey, "txt_confirm");
}

void AbstractVaneCallback::TellUnreachable(std::function<void()> confirm) {
    GameUI::OpenMessagePopup(TitleText::Get("txt_notice"), TitleText::Get("txt_module_network_unreachable"),
                             std::move(confirm));
}

void AbstractVaneCallback::TellDenied(std::string_view message, std::function<void()> confirm) {
    GameUI::OpenMessagePopup(LocalizedText::Get("Common_Notice"), message, std::move(confirm));
}

bool AbstractVaneCallback::IsSearchingFriends() {
    return dynamic_cast<SearchFriendTabPanel*>(Game::Popup<SocialPopupState>().CurrentTabPanel()) != nullptr;
}

}  // namespace gh
