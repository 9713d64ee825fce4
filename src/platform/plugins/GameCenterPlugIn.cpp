/*
 * Connects the game to the Java helper of the phone's game service and sorts its answers. Init
 * stores the callbacks and starts the helper, which is given this scene object's name and two
 * method names to answer to. Codes, whether returned at once or sent later as text, pass through
 * Route, which picks the callback by number; completed quests take a path of their own.
 */
#include "platform/plugins/GameCenterPlugIn.h"

#include "engine/scene/MethodList.h"
#include "platform/ModuleSupport.h"
#include "platform/plugins/JavaNames.h"

namespace gh {
namespace {

constexpr std::string_view kCodeMethod = "GameCenterPlugInCallBack";
constexpr std::string_view kQuestMethod = "GameCenterQuestCompletedCallBack";

}  // namespace

void GameCenterPlugIn::Init(processCallBack setup, processCallBack login, processCallBack loadAch,
                            processCallBack loadQuest, questCompetedCallBack questCompleted, bool isDebug) {
    _gameCenterHelper = Android::Class(JavaNames::kMainActivity).Field<AndroidObject>(JavaNames::kGameServiceField);
    _setupCallback = std::move(setup);
    _loginCallback = std::move(login);
    _loadAchCallback = std::move(loadAch);
    _loadQuestCallback = std::move(loadQuest);
    _questCompletedCallBack = std::move(questCompleted);
    // The callbacks are stored by now, since the set-up code is routed before Init returns: a 0
    // calls setup with 0. Without a helper Init ends here and calls none.
    if (!_gameCenterHelper) return;
    Route(_gameCenterHelper.Call<int32_t>("InitGooglePlayGameService", Object().name, kCodeMethod, kQuestMethod,
                                          isDebug));
}

void GameCenterPlugIn::LoadPGSData() const {
    if (IsAuth()) Tell("onLoadPGSData");
}

void GameCenterPlugIn::Methods(MethodList& method) {
    method(kCodeMethod, &GameCenterPlugIn::GameCenterPlugInCallBack);
    method(kQuestMethod, &GameCenterPlugIn::GameCenterQuestCompletedCallBack);
}

void GameCenterPlugIn::GameCenterPlugInCallBack(std::string_view answer) {
    if (!_gameCenterHelper) return;
    if (const auto code = ModuleSupport::CodeOf(kCodeMethod, answer)) Route(*code);
}

void GameCenterPlugIn::GameCenterQuestCompletedCallBack(Id quest) {
    if (_questCompletedCallBack) _questCompletedCallBack(quest);
}

// A copy runs, since a callback may replace itself.
void GameCenterPlugIn::Route(int32_t code) const {
    if (const processCallBack callback = CallbackFor(code)) callback(code);
}

GameCenterPlugIn::processCallBack GameCenterPlugIn::CallbackFor(int32_t code) const {
    // Code 11 gives the login callback, which Route then calls with 11; 32 and 42 have no case and
    // end in an empty callback, which Route does not call.
    switch (code) {
        case PGS_INIT_CODE_SUCCESS:
        case PGS_INIT_CODE_ERROR:
        case PGS_INIT_CODE_UPDATE_REQUIRE: return _setupCallback;
        case PGS_LOGIN_SUCCESS:
        case PGS_LOGIN_FAIL: return _loginCallback;
        case PGS_LOAD_ACH_SUCCESS:
        case PGS_LOAD_ACH_FAIL: return _loadAchCallback;
        case PGS_LOAD_QUEST_SUCCESS:
        case PGS_LOAD_QUEST_FAIL: return _loadQuestCallback;
        default: return {};
    }
}

}  // namespace gh
