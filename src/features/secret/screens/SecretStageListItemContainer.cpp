#include "features/secret/screens/SecretStageListItemContainer.h"

#include "battle/hero/QFUnitInstance.h"
#include "core/UtilTimeText.h"
#include "engine/words/Says.h"
#include "features/heroes/UnitIcon.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretBoss.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"

namespace gh {

namespace {

constexpr std::string_view kConditionMarks[] = {"01ready",   "02success", "03failure",  "04completed",
                                                "Icon_User", "Icon_Gold", "Icon_Clear", "Text_Clear_vorad",
                                                "05Event",   "Icon_Event"};

std::string_view FrameOf(const QFUnitInstance& boss) {
    using enum Unit::PurposeType;
    if (boss.Purpose() == HERO_GOD) return "DungeonList/DungeonList_myth";
    return boss.Purpose() == HERO_LEGEND ? "DungeonList/DungeonList_legend" : "DungeonList/DungeonList_normal";
}

}  // namespace

void SecretStageListItemContainer::Clear() {
    m_data = nullptr;
}

void SecretStageListItemContainer::Show(const Dungeon& dungeon) {
    m_data = dungeon;
    SetText("Text_DungeonName", dungeon->owner_name);
    ShowBoss();
    for (const std::string_view mark : kConditionMarks) SetActive(Format("Condition/{0}", mark), false);
    SetActive("AttackCount", false);
    const auto* event = dynamic_cast<const EventSecretDungeonInfo*>(dungeon.get());
    SetText("AttackCount/Text_AttackCount", Format("{0}/{1}", dungeon->myInfo->AttackCount(), dungeon->MostAttacks()));
    Says::On(Get("AttackCount"), Format("{0} {1}/{2}", LocalizedText::Get("SecretDungeonBattlePopupState_AttacksMade"),
                                        dungeon->myInfo->AttackCount(), dungeon->MostAttacks()));
    event ? ShowEventState(*event) : ShowState();
    UpdateTimer();
}

void SecretStageListItemContainer::ShowBoss() const {
    const auto boss = SecretBoss::Hero(m_data->boss_rsc_id);
    Get<UnitIcon>("Icon_Hero").SetUnit(boss);
    for (const std::string_view frame : {"DungeonList_normal", "DungeonList_legend", "DungeonList_myth"})
        SetActive(Format("DungeonList/{0}", frame), false);
    SetActive(FrameOf(*boss), true);
}

void SecretStageListItemContainer::ShowCleared() const {
    SetActive(QFServerManager::IsChinaServerAndLanguage() ? "Condition/Text_Clear_vorad" : "Condition/Icon_Clear",
              true);
}

void SecretStageListItemContainer::ShowState() const {
    SetActive("Condition/Icon_Gold", m_data->IsRewardable());
    SetActive("Condition/Icon_User", m_data->IsMine());
    const bool hasAttacks = m_data->AttacksLeft() > 0;
    if (m_data->IsEnterable()) {
        SetActive("AttackCount", true);
        SetActive("Condition/01ready", true);
    } else if (m_data->IsCleared()) {
        SetActive("Condition/02success", true);
        ShowCleared();
    } else if (m_data->IsExpired() || hasAttacks) {
        SetActive("Condition/03failure", true);
    } else {
        SetActive("AttackCount", true);
        SetActive("Condition/04completed", true);
    }
}

void SecretStageListItemContainer::ShowEventState(const EventSecretDungeonInfo& event) const {
    constexpr std::string_view kState = "Condition/05Event/Text";
    SetActive("Condition/05Event", true);
    SetActive("Condition/Icon_Event", true);
    if (event.IsEnterable()) {
        SetActive("AttackCount", true);
        SetTextById(kState, "SecretStageListItemContainer_ReadyForTurnCount", event.turn);
    } else if (event.IsCleared()) {
        SetTextById(kState, "SecretStageListItemContainer_SuccessClear");
        ShowCleared();
    } else if (event.IsExpired() || event.myInfo->current_turn_attack_count < 1) {
        SetTextById(kState, "SecretStageListItemContainer_FailClear");
    } else {
        SetActive("AttackCount", true);
        SetTextById(kState, "SecretStageListItemContainer_ChallengeCompletedForTurnCount", event.turn);
    }
}

// Until it closes, or until its reward is lost.
void SecretStageListItemContainer::UpdateTimer() const {
    constexpr int32_t kShortTime = 600;
    if (!m_data) return;
    const bool isExpired = m_data->IsExpired();
    if (isExpired && !m_data->IsRewardable()) return SetText("Time/Text_RemainTime", "--:--:--");
    const int64_t end = isExpired ? m_data->reward_limit_time : m_data->close_time;
    SetText("Time/Text_RemainTime", Util::TimeStampToFullyTimeStringOver24Hours(
                                        end - QFNetwork::EstimatedCurrentServerTime(), kShortTime, "[#f00000]"));
}

}  // namespace gh
