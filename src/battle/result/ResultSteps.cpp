// The steps through which a result runs: what each does as it is entered, and in every frame.

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/HudObjects.h"
#include "battle/result/BattleResult.h"
#include "battle/result/ReplayNeeds.h"
#include "battle/result/RewardReports.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/DungeonRows.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "features/chat/QFChatUI.h"
#include "features/collection/screens/MasterUnitRewardPopupState.h"
#include "features/guides/GuideQuestManager.h"
#include "features/heroes/UnitManager.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

namespace steps {

using State = BattleResult::RESULT_ANI_STATE;
using enum State;
using Bar = ResultButtonBar;

constexpr float resultAniChangeTime = 0.3333f;

bool IsStory() {
    return Battle::CurrentStage().DungeonCategory() == DUNGEON_CATEGORY::NORMAL;
}

bool IsTapped() {
    return Input::PrimaryWentUp() || Input::BackKeyWentDown();
}

template <State Next>
void GoOn(BattleResult& result) {
    result.SetAniState(Next);
}

template <State Next>
void AwaitTap(BattleResult& result) {
    if (IsTapped()) result.SetAniState(Next);
}

void AwaitClip(BattleResult& result, std::string_view clip, State next) {
    if (!result.panel.IsPlaying(clip)) result.SetAniState(next);
}

void LeaveOnTap(BattleResult&) {
    if (IsTapped()) Battlefield::Running().BattleEnd();
}

// The chat has kept quiet about the finds while the box was shut.
void AnnounceFinds() {
    if (QFChatUI* chat = QFChatUI::Instance()) chat->TriggerNotify(QFChatUI::GotType::DungeonReward);
}

// --- The story

template <int Number>
void LightStar(BattleResult& result) {
    if (Number == 1) result.gauges.Begin(result.reward, Battlefield::Running().heroSquad);
    if (!IsStory() || result.star < Number) return;
    const GameObject* star = result.panel.Find(Format("Star{0}", Number));
    Hud::Play(star);
    Hud::RestartParticles(star);
    QFSound::PlaySE("Battle_PopUp_StageClearStar");
}

template <int Number>
void FillGauges(BattleResult& result) {
    result.gauges.Fill(result.reward, Battlefield::Running().heroSquad);
    if (!IsStory() || result.TimeInState() <= resultAniChangeTime) return;
    if (Number < 3 && result.star > Number)
        result.SetAniState(Number == 1 ? STAR_2 : STAR_3);
    else if (result.gauges.isEndFillExp)
        result.SetAniState(STAR_POINT);
}

void AwaitItems(BattleResult& result) {
    if (result.TimeInState() > result.rewardRow.PopInTime() + resultAniChangeTime) result.SetAniState(REWARD);
}

void ShowNextMasterReward(BattleResult& result) {
    if (Game::IsStackedSubGameState(Game::MASTER_UNIT_REWARD_POPUP_STATE)) return;
    if (result.rewardReqQueue.empty()) return result.SetAniState(DUNGEON_TUTORIAL);

    const bool isFirst = std::ssize(result.rewardReqQueue) == result.rewardReqQueueCount;
    const MasterRewardInfo next = result.rewardReqQueue.front();
    result.rewardReqQueue.pop();
    MasterUnitRewardPopupState::OpenPopup(UnitManager::GetUnit(next.unit_id, UserStat::MyStat().Userid),
                                          next.reward_type, next.reward_quantity, !isFirst);
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::REWARD_FOR_UNIT_MASTER, 1);
}

void TellStory(BattleResult& result) {
    if (!IsStory() || !result.IsWon()) return result.SetAniState(END);
    TutorialManager::StoryCheckCondition();
}

void AwaitStory(BattleResult& result) {
    if (!TutorialManager::CurrentStoryProcess()) result.SetAniState(END);
}

// --- The world boss and the world raid

void OfferBossBox(BattleResult& result) {
    if (BattleSpeed::IsRepeating()) return result.SetAniState(WORLD_BOSS_REWARD_OPEN);
    result.panel.Loop("BossRaid_Result_Loop");
}

void OpenBossBox(BattleResult& result) {
    result.panel.Play("BossRaid_Result_Open");
    RewardReports::ReportWorldBossBox(result.reward.RewardItems());
}

void ForgetRecords(BattleResult&) {
    Battle& battle = Battlefield::Running();
    battle.isHighScoreRenew = battle.isBestHighScoreRenew = false;
}

void ShowButtons(const BattleResult& result) {
    result.panel.SetActive(Bar::kBar, true);
    result.panel.Enable(Bar::kExit, true);
    result.panel.Enable(Bar::kReplay, true);
    result.panel.CloseFor(Bar::kReplay, ReplayNeeds::WhyNoFight());
}

void EndBoss(BattleResult& result) {
    AnnounceFinds();
    ShowButtons(result);
    if (!BattleSpeed::IsRepeating()) return;
    result.buttons.ShowCountdownGroup(true);
    result.buttons.StartCountdown();
}

void KeepRaidBoxOpen(BattleResult& result) {
    result.panel.Loop("WorldRaid_Result_Open_Loop");
    result.SetAniState(WORLD_RAID_END);
}

// --- The farming dungeons and the tower

struct BoxClips {
    std::string_view loop, open;
};

BoxClips ClipsOfBox() {
    const UserStat& stat = UserStat::MyStat();
    if (Battle::Category() == DUNGEON_CATEGORY::RUNE) return {"Rune_Result_Loop", "Rune_Result_Open"};
    if (Battle::Category() == DUNGEON_CATEGORY::EQUIPMENT &&
        stat.MythorogyEfarmingP() >= stat.MythologyEfarmingPLimit())
        return {"EquipJewel_Result_MythFull_Loop", "EquipJewel_Result_MythFull_Open"};
    return {"EquipJewel_Result_Loop", "EquipJewel_Result_Open"};
}

void SetEffect(const BattleResult& result, std::string_view name, bool plays) {
    const GameObject* effect = result.panel.Find(Format("02EF/particle_center_{0}", name));
    plays ? Hud::RestartParticles(effect) : Hud::StopParticles(effect);
}

void AwaitFarmingBox(BattleResult& result) {
    constexpr std::string_view kOpenings[] = {"EquipJewel_Result", "EquipJewel_Result_MythFull", "Rune_Result"};
    if (std::ranges::none_of(kOpenings, [&](std::string_view clip) { return result.panel.IsPlaying(clip); }))
        result.SetAniState(EQUIPJEWEL_LOOP);
}

void OfferFarmingBox(BattleResult& result) {
    result.panel.Loop(ClipsOfBox().loop);
    if (BattleSpeed::IsRepeating()) result.SetAniState(EQUIPJEWEL_REWARD_OPEN);
}

void OpenFarmingBox(BattleResult& result) {
    result.panel.Play(ClipsOfBox().open);
    if (Battle::Category() == DUNGEON_CATEGORY::RUNE) {
        SetEffect(result, "once", true);
    } else {
        const bool hasTwoBoxes = result.reward.HaveBoosterReward();
        SetEffect(result, "once", !hasTwoBoxes);
        SetEffect(result, "once_L", hasTwoBoxes);
        SetEffect(result, "once_R", hasTwoBoxes);
    }
    RewardReports::ReportFarmingBox(result.reward.RewardItems());
}

void EndFarming(BattleResult& result) {
    AnnounceFinds();
    SetEffect(result, "once", false);
    if (Battle::Category() != DUNGEON_CATEGORY::RUNE) {
        SetEffect(result, "loop", !result.reward.HaveBoosterReward());
        SetEffect(result, "loop_2", result.reward.HaveBoosterReward());
    }
    result.panel.SetActive(Bar::kBar, true);
    result.buttons.ResultButtonControlIsEnabled(true);
    if (!BattleSpeed::IsRepeating()) return;
    result.panel.Enable(Bar::kReplay, false);
    result.buttons.StartCountdown();
}

void EndTower(BattleResult& result) {
    result.panel.SetActive(Bar::kBar, true);
    result.panel.SetActive(Bar::kManualGroup, false);
    result.buttons.ResultButtonControlIsEnabled(true);
    if (BattleSpeed::IsRepeating()) result.buttons.StartCountdown();
}

// --- The table

using Action = void (*)(BattleResult& result);
using Result = BattleResult&;

struct Row {
    State state;
    Action enter = nullptr, update = nullptr;
};
constexpr Row kRows[] = {
    {NONE},
    {BASE, nullptr, GoOn<STAR_1>},
    {STAR_1, LightStar<1>, FillGauges<1>},
    {STAR_2, LightStar<2>, FillGauges<2>},
    {STAR_3, LightStar<3>, FillGauges<3>},
    {STAR_POINT, nullptr, GoOn<ITEM>},
    {ITEM, [](Result r) { r.rewardRow.PopIn(); }, AwaitItems},
    {REWARD, nullptr, ShowNextMasterReward},
    {DUNGEON_TUTORIAL, TellStory, AwaitStory},
    {END, [](Result r) { r.BeginEnding(); }},

    {WORLD_BOSS_OPEN, nullptr, [](Result r) { AwaitClip(r, "BossRaid_Result", WORLD_BOSS_LOOP); }},
    {WORLD_BOSS_LOOP, OfferBossBox, AwaitTap<WORLD_BOSS_REWARD_OPEN>},
    {WORLD_BOSS_REWARD_OPEN, OpenBossBox,
     [](Result r) { AwaitClip(r, "BossRaid_Result_Open", WORLD_BOSS_REWARD_OPEN_LOOP); }},
    {WORLD_BOSS_REWARD_OPEN_LOOP, ForgetRecords, GoOn<WORLD_BOSS_END>},
    {WORLD_BOSS_END, EndBoss},

    {WORLD_RAID_OPEN, nullptr, [](Result r) { AwaitClip(r, "WorldRaid_Result", WORLD_RAID_LOOP); }},
    {WORLD_RAID_LOOP, [](Result r) { r.panel.Loop("WorldRaid_Result_Loop"); }, AwaitTap<WORLD_RAID_REWARD_OPEN>},
    {WORLD_RAID_REWARD_OPEN, [](Result r) { r.panel.Play("WorldRaid_Result_Open"); },
     [](Result r) { AwaitClip(r, "WorldRaid_Result_Open", WORLD_RAID_REWARD_OPEN_LOOP); }},
    {WORLD_RAID_REWARD_OPEN_LOOP, nullptr, KeepRaidBoxOpen},
    {WORLD_RAID_END, [](Result r) { ShowButtons(r); }},

    {PVP_END, nullptr, LeaveOnTap},

    {EQUIPJEWEL_OPEN, nullptr, AwaitFarmingBox},
    {EQUIPJEWEL_LOOP, OfferFarmingBox, AwaitTap<EQUIPJEWEL_REWARD_OPEN>},
    {EQUIPJEWEL_REWARD_OPEN, OpenFarmingBox, [](Result r) { AwaitClip(r, ClipsOfBox().open, EQUIPJEWEL_END); }},
    {EQUIPJEWEL_END, EndFarming},

    {TOWER_VICTORY_END, EndTower},

    {LOST, nullptr, [](Result r) { r.LeaveUnlessRepeated(); }},
};

const Row& Of(State state) {
    return *std::ranges::find(kRows, state, &Row::state);
}

}  // namespace steps

}  // namespace

void BattleResult::SetAniState(RESULT_ANI_STATE next) {
    ani_state = next;
    if (const steps::Action enter = steps::Of(next).enter) enter(*this);
    resultAniLoadTime = Time::ExactGameTime();
}

void BattleResult::AniUpdate() {
    if (const steps::Action update = steps::Of(ani_state).update) update(*this);
}

float BattleResult::TimeInState() const {
    return static_cast<float>(Time::ExactGameTime() - resultAniLoadTime);
}

}  // namespace gh
