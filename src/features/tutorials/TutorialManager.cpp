#include "features/tutorials/TutorialManager.h"

#include <algorithm>
#include <deque>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QuestRows.h"
#include "engine/base/PerRun.h"
#include "features/tutorials/Lesson.h"
#include "features/tutorials/TutorialInstance.h"
#include "features/tutorials/requests/QFReqTutorialAction.h"
#include "features/tutorials/requests/QFReqTutorialState.h"
#include "features/tutorials/requests/QFReqTutorialUpdate.h"
#include "lobby/PlayState.h"
#include "net/BackwardCompatibility.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using Process = std::shared_ptr<AbstractTutorialProcess>;

struct RunningTutorials {
    // What they hold is still there when they let go of it.
    RunningTutorials() {
        for (const auto drop :
             {TutorialManager::ClearProcessQueue, TutorialManager::ClearProcessList, TutorialManager::EndStory})
            BeforeRunEnd(drop);
    }

    std::deque<Process> forced;
    std::vector<Process> quests;
    Process quest, story;
};

RunningTutorials& Running() {
    return PerRun<RunningTutorials>();
}

bool IsAmong(const auto& processes, TutorialType type) {
    return std::ranges::any_of(processes, [=](const Process& process) { return process->TutorialType() == type; });
}

// A process whose step runs is kept alive by that call.
void RunStep(AbstractTutorialProcess* process) {
    if (process) process->Process(-1);
}

const std::shared_ptr<TutorialInstance>* RecordOf(TutorialType type) {
    return Game::tutorialInstanceDic().Find(static_cast<int64_t>(type));
}

// The record must be there by now; a tutorial that the server does not know stays open.
void ClearRecord(TutorialType type, const std::function<void()>& callback) {
    const auto* record = RecordOf(type);
    if (!record) return;
    if ((*record)->isDone == 1) {
        if (callback) callback();
        return;
    }
    QFNetwork::RequestPacket<QFReqTutorialAction>(static_cast<int32_t>(type))->delSuccessCallback =
        [callback](QFNetResult& result) {
            if (result.isSucces) {
                if (callback) callback();
            } else {
                // This kind of notice also outlasts a scene load.
                NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_notice", "txt_diff_restart_bit", "txt_confirm",
                                                                 [] { Game::LogoutSeq(true, false); });
            }
        };
}

const AtLogout registered(TutorialManager::ClearProcessQueue, TutorialManager::ClearProcessList,
                          TutorialManager::EndStory);

}  // namespace

// --- What the player has learnt

bool TutorialManager::IsTutorialCleared(TutorialType type) {
    const auto* record = RecordOf(type);
    return record && (*record)->isDone == 1;
}

bool TutorialManager::IsAhead(TutorialType type) {
    return RecordOf(type) && !IsTutorialCleared(type);
}

bool TutorialManager::IsDue(TutorialType type) {
    return IsAhead(type) && IsStartLevelReached(type);
}

int32_t TutorialManager::GetStartLevel(TutorialType type) {
    const Tutorial* row = Game::RSC().tutorial->dic.Find(static_cast<int32_t>(type));
    return row ? row->start_level : 0;
}

bool TutorialManager::IsStartLevelReached(TutorialType type) {
    return UserStat::MyStat().Level() >= GetStartLevel(type);
}

bool TutorialManager::IsExistNewTutorial() {
    if (Game::tutorialInstanceDic().Count() == 0) return false;
    const auto known = std::ranges::count_if(Game::RSC().tutorial->dic, [](const auto& row) {
        return row.value.ramify_bit <= Game::backwardCompatibility().ClientBits().ramify_bit;
    });
    return known != Game::tutorialInstanceDic().Count();
}

void TutorialManager::SetTutorialClear(TutorialType type, std::function<void()> callback) {
    if (RecordOf(type)) return ClearRecord(type, callback);
    QFNetwork::RequestPacket<QFReqTutorialUpdate>()->delSuccessCallback = [type, callback](QFNetResult& update) {
        if (!update.isSucces) return;
        QFNetwork::RequestPacket<QFReqTutorialState>()->delSuccessCallback = [type, callback](QFNetResult& state) {
            if (state.isSucces) ClearRecord(type, callback);
        };
    };
}

// --- Those that run

bool TutorialManager::IsTutorialPlaying() {
    return !Running().forced.empty();
}

AbstractTutorialProcess* TutorialManager::CurrentTutorialProcess() {
    return Running().forced.empty() ? nullptr : Running().forced.front().get();
}

AbstractTutorialProcess* TutorialManager::PlayingProcess(TutorialType type) {
    AbstractTutorialProcess* process = CurrentTutorialProcess();
    return process && process->TutorialType() == type ? process : nullptr;
}

AbstractTutorialProcess* TutorialManager::CurrentQuest() {
    return Running().quest.get();
}

AbstractTutorialProcess* TutorialManager::CurrentStoryProcess() {
    return Running().story.get();
}

bool TutorialManager::IsExistQuest(TutorialType type) {
    return IsAmong(Running().quests, type);
}

std::shared_ptr<AbstractTutorialProcess> TutorialManager::CreateProcessByType(TutorialType type) {
    if (IsAmong(Running().forced, type) || IsExistQuest(type)) return nullptr;
    return Lesson::Begin(type);
}

void TutorialManager::StartTutorial(TutorialType type) {
    const Process process = CreateProcessByType(type);
    if (!process) return;
    process->Init();
    switch (process->ProcessType()) {
        case TutorialProcessType::Forced: Running().forced.push_back(process); break;
        case TutorialProcessType::Non_Forced: Running().quests.push_back(process); break;
        case TutorialProcessType::Story: Running().story = process; break;
    }
}

void TutorialManager::RunCurrentTutorial() {
    RunStep(CurrentTutorialProcess());
}

void TutorialManager::StartWhenFree(TutorialType type) {
    GameUI::ConditionDelayedAction(
        [type] {
            StartTutorial(type);
            RunCurrentTutorial();
        },
        [] { return !IsTutorialPlaying(); });
}

void TutorialManager::EndTutorial(const AbstractTutorialProcess& ended) {
    const auto isIt = [&ended](const Process& process) { return process.get() == &ended; };
    const bool makesRoom = std::erase_if(Running().forced, isIt) > 0 && IsTutorialPlaying();
    std::erase_if(Running().quests, isIt);
    if (isIt(Running().quest)) PutDownQuest();
    if (isIt(Running().story)) EndStory();
    // The next one keeps the village's icons shut until it is over, and nobody else would begin it there.
    if (makesRoom)
        GameUI::ConditionDelayedAction(RunCurrentTutorial,
                                       [] { return PlayState::IsPlaying() && Game::CountSubGameStateStack() == 0; });
}

void TutorialManager::ClearProcessQueue() {
    Running().forced.clear();
}

void TutorialManager::SetQuest(TutorialType type) {
    const auto& quests = Running().quests;
    const auto quest = std::ranges::find(quests, type, [](const Process& process) { return process->TutorialType(); });
    if (quest != quests.end()) Running().quest = *quest;
}

bool TutorialManager::ContinueQuest(TutorialType quest, TutorialType untilCleared) {
    if (IsTutorialCleared(untilCleared)) return false;
    SetQuest(quest);
    if (!CurrentQuest()) return false;
    RunStep(CurrentQuest());
    return true;
}

void TutorialManager::PutDownQuest() {
    Running().quest = nullptr;
}

void TutorialManager::ClearProcessList() {
    Running().quests.clear();
    PutDownQuest();
}

void TutorialManager::EndStory() {
    Running().story = nullptr;
}

// --- Who gets an event

void TutorialManager::StepForPointer() {
    for (AbstractTutorialProcess* process : {CurrentTutorialProcess(), CurrentQuest(), CurrentStoryProcess()}) {
        if (process) return process->StepProcess();
    }
}

void TutorialManager::DungeonGuide_Step_Button() {
    if (Game::IsStackedSubGameState(Game::DUNGEON_GUIDE_POPUP)) Game::PopSubGameState(Game::DUNGEON_GUIDE_POPUP, false);
    for (AbstractTutorialProcess* process : {CurrentTutorialProcess(), CurrentQuest(), CurrentStoryProcess()}) {
        if (process) return process->Process(-1);
    }
}

}  // namespace gh
