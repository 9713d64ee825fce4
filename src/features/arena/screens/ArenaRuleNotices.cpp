// What the arena's screen tells of the rule events.

#include "app/Game.h"
#include "core/UtilTime.h"
#include "data/GeneralData.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "engine/text/Strings.h"
#include "features/arena/ArenaDefence.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqRankRewardPVP.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {
namespace rules {

using enum ArenaInfo::RuleEventType;

const ArenaInfo& Rules() {
    return GeneralData::GetGeneralData().arenaInfo;
}

bool IsConfirmed() {
    return UserDataManager::CurrentUserData()->ArenaEventRuleConfirm();
}

std::string NamesOf(const std::vector<int32_t>& kinds) {
    std::vector<std::string> names;
    for (const int32_t kind : kinds) {
        if (const Unit* row = Game::RSC().unit->dic.Find(kind)) names.push_back(row->field_name);
    }
    return Strings::Join(names, ", ");
}

std::string GradeName(int32_t grade) {
    constexpr int32_t kLegend = 101, kMyth = 102;
    if (grade == kLegend) return LocalizedText::Get("Common_HeroRarityLEGEND");
    if (grade == kMyth) return LocalizedText::Get("Common_HeroRarityMYTH");
    return LocalizedText::Get("Common_Grade", grade);
}

std::string GradesOf(const std::vector<int32_t>& grades) {
    std::vector<std::string> names;
    for (const int32_t grade : grades) names.push_back(GradeName(grade));
    return Strings::Join(names, ", ");
}

std::string TextOf(const ArenaInfo& rules) {
    const auto dateOf = [](int64_t stamp) { return Util::StringFromDateTime(Util::OnLocalServerClock(stamp)); };
    const std::string start = dateOf(rules.current_rule_event_start_time),
                      end = dateOf(rules.current_rule_event_end_time);
    switch (rules.current_event_type) {
        case GodUnitLimit:
            return LocalizedText::Get("ArenaUIPopupState_ArenaLimitRule", rules.LimitGodUnitCount(), start, end);
        case BanUnit:
            return LocalizedText::Get("ArenaUIPopupState_ArenaLimitRule_BanUnit", NamesOf(rules.currentBanUnitList),
                                      start, end);
        case QualityLimit:
            return LocalizedText::Get("ArenaUIPopupState_ArenaLimitRule_QualityLimit",
                                      GradesOf(rules.currentQualityLimitList), start, end);
        default: return "";
    }
}

// There is nothing to tell of a rule whose kind this client does not know.
bool AreTold() {
    return Rules().IsRuleEventTime() && !TextOf(Rules()).empty();
}

}  // namespace rules
}  // namespace

void ArenaUIPopupState::ShowRuleButton() const {
    auto& isConfirmed = UserDataManager::CurrentUserData()->ArenaEventRuleConfirm;
    const bool hasToldRules = RankData::Instance().IsbExist(RankData::SubDB::State);
    if (hasToldRules && !rules::AreTold() && isConfirmed()) isConfirmed.Set(false);  // For the next rule.
    SetActive("ArenaUI/05Bottom_Info/LimitRule_Button", rules::AreTold());
}

void ArenaUIPopupState::OpenLimitRulePopup() const {
    ShowRuleButton();  // The rule may have ended meanwhile.
    if (!rules::AreTold()) return;
    GameUI::OpenMessagePopup(LocalizedText::Get("Common_Notice"), rules::TextOf(rules::Rules()),
                             [] { UserDataManager::CurrentUserData()->ArenaEventRuleConfirm.Set(true); });
}

// Nothing else is shown, and the last league has been paid. A player without defenders is not asked for the state.
bool ArenaUIPopupState::IsFreeToTalk() const {
    const RankData& arena = RankData::Instance();
    const bool isKnown = arena.IsbExist(RankData::SubDB::State) || ArenaDefence::IsDeserted();
    return IsTop() && isKnown && arena.arenaLastRewareded;
}

// A new rule is told once, a moment after the arena has opened.
Routine ArenaUIPopupState::TellRule() {
    constexpr float kPause = 1;
    co_await Seconds(kPause);
    const bool hasNobody = ArenaDefence::IsDeserted();
    if (hasNobody && !RankData::Instance().arenaLastRewareded) QFNetwork::RequestPacket<QFReqRankRewardPVP>();
    co_await Until([this] { return rules::AreTold() && IsFreeToTalk(); });
    if (!rules::IsConfirmed()) OpenLimitRulePopup();
    if (!hasNobody) co_return;
    co_await Until([this] { return rules::IsConfirmed() && IsFreeToTalk(); });
    GameUI::OpenMessagePopupWithTextID("Common_Notice", "ArenaUIPopupState_ArenaLimitRule_EmptyDefenceDeck", [this] {
        if (IsOpen()) Close();
    });
}

Routine ArenaUIPopupState::TellForcedChange() {
    constexpr float kPause = 0.5f;
    do {
        co_await Until([this] {
            return isForceChangedDefenceParty && IsFreeToTalk() && (rules::IsConfirmed() || !rules::AreTold());
        });
        co_await Seconds(kPause);
    } while (!IsFreeToTalk());  // Meanwhile the player may have gone on to an opponent.
    isForceChangedDefenceParty = false;
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice",
                                                "ArenaUIPopupState_NotifyForceChangedDefencePartyForArenaRule",
                                                "Common_No", "Common_Yes", [this] {
                                                    if (IsOpen()) UpdateTab(TAB_PANEL_TYPE::DEFENCE_PARTY_PANEL);
                                                });
}

}  // namespace gh
