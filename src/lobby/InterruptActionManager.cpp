#include "lobby/InterruptActionManager.h"

#include <array>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "app/GameStateObject.h"
#include "core/PriorityQueue.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/controls/UIManager.h"
#include "features/events/AttendanceDB.h"
#include "features/packages/PackageInstance.h"
#include "features/social/QFSocial.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialManager.h"
#include "player/PlayerInfo.h"
#include "player/ShowOnTodayController.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {

bool InterruptActionManager::IsFirstLogin = true, InterruptActionManager::mayGreet = true;

namespace {

const ResetAtRunEnd resetInterruptActionManager(InterruptActionManager::IsFirstLogin);
const AtLogout registered([] { InterruptActionManager::CleanQueue(); }, InterruptActionManager::mayGreet);

struct Interruption {
    InterruptActionManager::ShowType show{};
    int32_t argument = 0;
    InterruptActionManager::Action action;

    void Run() const {
        if (!action) return;
        InterruptActionManager::NoteGreeting();
        action(argument);
    }
};
using Interruptions = PriorityQueue<int32_t, Interruption>;

Interruptions& QueueOf(InterruptActionManager::QueueType type) {
    return PerRun<std::array<Interruptions, 2>>()[static_cast<size_t>(type)];
}

bool MayInterrupt() {
    return !PlayerInfo::isTutorial() && !TutorialManager::IsTutorialPlaying() && QFSocial::isHome;
}

// One offer serves for all levels that were reached since the last.
bool TakeLevelUp() {
    bool isReached = false;
    for (bool* flag : {&Game::isFirstReachLevel10, &Game::isFirstReachLevel3_20, &Game::isFirstReachLevel20_40,
                       &Game::isFirstReachLevel40_80}) {
        isReached |= std::exchange(*flag, false);
    }
    return isReached;
}

bool TakeToday(int32_t id) {
    const UserData* account = UserDataManager::CurrentUserData();
    if (!account || account->showOnToday->IsToday(id)) return false;
    account->showOnToday->SetByID(id, ShowOnTodayController::Today());
    return true;
}

// Answers whether its occasion has come, and uses that up.
bool TakeOccasion(const Interruption& entry) {
    switch (entry.show) {
        case InterruptActionManager::FirstLogin:
            return InterruptActionManager::IsFirstLogin && Game::attendanceDB().IsShowOnVillage();
        case InterruptActionManager::FirstOnVillageAfterLevelUp: return TakeLevelUp();
        case InterruptActionManager::FirstOnVillageToday: return TakeToday(entry.argument);
        default: return false;
    }
}

bool IsVillageQuiet() {
    return Game::CountSubGameStateStack() == 0 && !Game::isFirstLoading &&
           Game::GetGSO(Game::PLAY_STATE)->State() != GameStateObject::GS_State::LOADING;
}

// These lead over the map, and an offer would cover what their arrows point at.
bool IsQuestOfMap(const AbstractTutorialProcess& quest) {
    using enum TutorialType;
    const TutorialType type = quest.TutorialType();
    return type == HardMode || type == RuneDungeon || type == AdvanceDungeon;
}

bool IsMapQuiet() {
    if (Game::TopSubGameState() != Game::WORLD_MAP_UI_POPUP_STATE || !Game::isFirstNormalDungeonCleared) return false;
    const AbstractTutorialProcess* quest = TutorialManager::CurrentQuest();
    return !quest || !IsQuestOfMap(*quest);
}

bool IsSoldOut(int32_t packageId) {
    const auto* package = UserStat::MyStat().packageDic.Find(packageId);
    return package && (*package)->RSC() && (*package)->purchase_count >= (*package)->RSC()->purchase_limit;
}

}  // namespace

void InterruptActionManager::NoteGreeting() {
    constexpr double kSecondsToNotice = 0.5;
    UIManager::Instance().deafUntil = Time::ExactRealtime() + kSecondsToNotice;
    mayGreet = Game::PrevGameState != Game::BATTLE_STATE;
}

void InterruptActionManager::EnqueueAction(QueueType queue, ShowType show, int32_t priority, Action action,
                                           int32_t argument) {
    QueueOf(queue).Enqueue(priority, {show, argument, std::move(action)});
    // A login is greeted only once, by the most urgent.
    while (GetActionCount(FirstLogin) > 1)
        QueueOf(OnVillage).DequeueAtRearAndMatchedCondition(
            [](const Interruption& entry) { return entry.show == FirstLogin; });
}

void InterruptActionManager::UpdateManager() {
    Interruptions &village = QueueOf(OnVillage), &map = QueueOf(OnWorldmap);
    if (village.Count() + map.Count() == 0 || Game::GameState != Game::PLAY_STATE || !mayGreet || !MayInterrupt())
        return;
    if (village.Count() > 0 && IsVillageQuiet()) {
        const Interruption due = village.DequeueAtMatchedCondition(TakeOccasion);
        if (GetActionCount(FirstLogin) + GetActionCount(FirstLoginAllowOverlap) == 0) IsFirstLogin = false;
        due.Run();
    }
    if (map.Count() > 0 && IsMapQuiet()) map.Dequeue().Run();
}

int32_t InterruptActionManager::GetActionCount(ShowType show) {
    const Interruptions& village = QueueOf(OnVillage);
    int32_t count = 0;
    for (int32_t i = 0; i < village.Count(); ++i) count += village.Get(i).show == show;
    return count;
}

void InterruptActionManager::CleanQueue(QueueType queue) {
    QueueOf(queue).Clear();
}

void InterruptActionManager::CleanQueue() {
    CleanQueue(OnVillage);
    CleanQueue(OnWorldmap);
}

void InterruptActionManager::ExcuteManagerVisitShop() {
    constexpr std::array kFeatured{3500, 600, 3300, 3200, 270, 2900, 3400};
    UserData* account = UserDataManager::CurrentUserData();
    if (!account || !MayInterrupt() || Game::IsStackedSubGameState(Game::EXPLAIN_POPUP)) return;
    size_t index = static_cast<size_t>(ShowOnTodayController::Today()) % kFeatured.size();
    for (size_t tried = 1; tried < kFeatured.size() && IsSoldOut(kFeatured[index]); ++tried)
        index = (index + 1) % kFeatured.size();
    account->today_shop_package.Set(static_cast<UserData::ShopPackageType>(index));
}

}  // namespace gh
