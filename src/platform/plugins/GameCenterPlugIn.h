/*
 * Declares a component that passes the game's calls on to a Java helper object and turns its
 * numbers into typed states. Init has to come first, as it fetches the helper. Orders go through
 * Tell and questions through Ask; both cope with a missing helper, so callers need no check of
 * their own. Answers that come later reach the stored callbacks by their code.
 */
#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <utility>

#include "engine/io/Android.h"
#include "engine/scene/Component.h"

namespace gh {

// The calls and answers of the phone's game service. On a phone without one, nobody is signed in and nothing is found.
class GameCenterPlugIn : public Component {
public:
    using Id = std::string_view;
    using processCallBack = std::function<void(int32_t code)>;
    using questCompetedCallBack = std::function<void(Id quest)>;

    // One entry point receives the codes of set-up, login, achievements and quests, so the groups
    // must not share a number: they start at 0, 10, 30 and 40.
    static constexpr int32_t PGS_INIT_CODE_SUCCESS = 0, PGS_INIT_CODE_ERROR = 1, PGS_INIT_CODE_UPDATE_REQUIRE = 2;
    static constexpr int32_t PGS_LOGIN_SUCCESS = 10, PGS_LOGIN_FAIL = 11;
    static constexpr int32_t PGS_LOAD_ACH_SUCCESS = 30, PGS_LOAD_ACH_FAIL = 31, PGS_ACH_NOT_FOUND = 32;
    static constexpr int32_t PGS_LOAD_QUEST_SUCCESS = 40, PGS_LOAD_QUEST_FAIL = 41, PGS_QUEST_NOT_FOUND = 42;

    // The first three count from 0, and 32 repeats the class's constant, which keeps "not found"
    // apart from the real states.
    enum class ACH_STATE : int32_t { STATE_UNLOCKED, STATE_REVEALED, STATE_HIDDEN, PGS_ACH_NOT_FOUND = 32 };
    enum class ACH_TYPE : int32_t { TYPE_STANDARD, TYPE_INCREMENTAL, PGS_ACH_NOT_FOUND = 32 };
    enum class QUEST_STATE : int32_t {
        STATE_UPCOMING = 1,
        STATE_OPEN,
        STATE_ACCEPTED,
        STATE_COMPLETED,
        STATE_EXPIRED,
        STATE_FAILED,
        PGS_QUEST_NOT_FOUND = 42
    };
    enum class MILESTONE_STATE : int32_t {
        STATE_NOT_STARTED = 1,
        STATE_NOT_COMPLETED,
        STATE_COMPLETED_NOT_CLAIMED,
        STATE_CLAIMED,
        PGS_QUEST_NOT_FOUND = 42
    };

    // Any callback may be empty. The set-up's runs before the call returns.
    void Init(processCallBack setup, processCallBack login, processCallBack loadAch, processCallBack loadQuest,
              questCompetedCallBack questCompleted, bool isDebug);

    // --- Signing in

    bool IsAuth() const { return _gameCenterHelper && _gameCenterHelper.Call<bool>("IsSign"); }
    // Replaces the login callback alone. It may be called from within that callback, since Route
    // runs a copy.
    void SetLoginCallback(processCallBack callback) { _loginCallback = std::move(callback); }
    void LogIn() const { Tell("OnSignIn"); }
    void LogOut() const { Tell("OnSignOut"); }
    void LoadPGSData() const;

    // --- The leaderboard

    void ShowLeaderBoard(Id board) const { Tell("ShowLeaderBoard", board); }
    void ReportToLeaderBoard(Id board, int64_t score) const { Tell("ReportToLeaderBoard", board, score); }

    // --- Achievements

    void ShowAchievement() const { Tell("ShowAchievement"); }
    ACH_STATE GetAchState(Id id) const { return Ask("GetAchievementState", id, ACH_STATE::PGS_ACH_NOT_FOUND); }
    ACH_TYPE GetAchType(Id id) const { return Ask("GetAchievementType", id, ACH_TYPE::PGS_ACH_NOT_FOUND); }
    // Without a helper this is 0, so a 0 does not tell a missing service from an answer of 0.
    int32_t GetAchTotalStep(Id id) const { return Ask("GetAchievementTotalStep", id, 0); }
    void SetStepAch(Id id, int32_t step) const { Tell("SetStepAchievement", id, step); }
    void UnlockAch(Id id) const { Tell("UnlockAchievement", id); }

    // --- Quests

    void ShowQuests() const { Tell("ShowQuests"); }
    QUEST_STATE GetQuestsState(Id id) const { return Ask("GetQuestState", id, QUEST_STATE::PGS_QUEST_NOT_FOUND); }
    MILESTONE_STATE GetMileStoneState(Id id) const {
        return Ask("GetQuestMilestoneState", id, MILESTONE_STATE::PGS_QUEST_NOT_FOUND);
    }
    void IncrementQuest(Id id, int32_t count) const { Tell("IncrementQuest", id, count); }
    void RequestCliamed(Id id) const { Tell("RequestClaimed", id); }

    void Methods(MethodList& method) override;

private:
    // Without a helper the call is dropped, and the caller learns nothing of it.
    void Tell(std::string_view method, const auto&... arguments) const {
        if (_gameCenterHelper) _gameCenterHelper.Call(method, arguments...);
    }
    template <class Result>
    Result Ask(std::string_view method, Id id, Result absent) const {
        // The braces turn the int32_t into Result, which works for the enums because they name
        // int32_t as their underlying type; a number outside their list stays as it is.
        return _gameCenterHelper ? Result{_gameCenterHelper.Call<int32_t>(method, id)} : absent;
    }

    void GameCenterPlugInCallBack(std::string_view answer);
    void GameCenterQuestCompletedCallBack(Id quest);
    void Route(int32_t code) const;
    processCallBack CallbackFor(int32_t code) const;

    // Empty until Init, and afterwards too on a phone without the service; IsAuth, Tell and Ask
    // test it first.
    AndroidObject _gameCenterHelper;
    processCallBack _setupCallback, _loginCallback, _loadAchCallback, _loadQuestCallback;
    questCompetedCallBack _questCompletedCallBack;
};

}  // namespace gh
