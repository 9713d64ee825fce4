#include "features/growth/requests/QFReqUnitBreakout.h"

#include <array>

#include "battle/hero/QFUnitInstance.h"
#include "features/chat/QFChatUI.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/growth/requests/GrowthReports.h"
#include "features/growth/screens/EvolutionUIPopupState.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/items/GearReplies.h"
#include "net/replies/GoodsState.h"

namespace gh {
namespace {
namespace breakout {

// What the reply leaves out stays as it is.

void GainSteps(QFUnitInstance& hero, JSONRef grown, StatGains& gains) {
    const int32_t steps = grown["breakout_cnt"].Int32Or(hero.Breakout_Cnt());
    const JSONRef level = grown["level_max"];
    if (steps != hero.Breakout_Cnt() && !level.IsNull()) {
        gains["lv"] = static_cast<float>(level.Int32() - hero.max_lv);
        hero.max_lv = level.Int32();
    }
    hero.SetBreakout_Cnt(steps);
}

void GainBlessings(QFUnitInstance& hero, JSONRef grown, StatGains& gains) {
    const int32_t slots = grown["bless"].Int32Or(hero.Bless_Cnt());
    const int32_t filled = grown["bless_active"].Int32Or(hero.Bless_Active_Cnt());
    if (slots != hero.Bless_Cnt()) gains["bless"] = static_cast<float>(slots - hero.Bless_Cnt());
    hero.SetBless_Cnt(slots);
    if (filled == hero.Bless_Active_Cnt()) return;

    const auto stats = [&] {
        const BaseAbility& base = hero.ability.baseAbility;
        return std::array{base.ATK(), base.DEF(), base.FULL_HP(), base.ATB_SPEED()};
    };
    gains["bless_active"] = static_cast<float>(filled - hero.Bless_Active_Cnt());
    const auto before = stats();
    hero.SetBless_Active_Cnt(filled);
    const auto after = stats();
    constexpr std::string_view kNames[] = {"atk", "def", "hp", "speed"};
    for (size_t stat = 0; stat < std::size(kNames); ++stat)
        gains[std::string(kNames[stat])] = static_cast<float>(after[stat] - before[stat]);
}

void Report(const std::shared_ptr<QFUnitInstance>& hero, bool isBlessed) {
    using enum Unit::PurposeType;
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GET_HERO_TRANSCEND);
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::UNIT_TRANSCEND, 1);
    const bool isRare = hero->Purpose() == HERO_LEGEND || hero->Purpose() == HERO_GOD;
    if (QFChatUI* chat = isBlessed || isRare ? QFChatUI::Instance() : nullptr)
        chat->SendNotify(hero,
                         isBlessed ? QFChatUI::GotType::TranscendBlessActive : QFChatUI::GotType::TranscendLegend);
}

}  // namespace breakout
}  // namespace

void QFReqUnitBreakout::MakePacket(JSONObject& json, int64_t target, int64_t material) {
    json.AddField("original_unit_id", target);
    json.AddField("material_unit_id", material);
}

void QFReqUnitBreakout::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    UsedUpHeroes::Remove({json["material_unit_id"].Int64()}, json);
    const auto hero = GearReplies::OwnHero(json["original_unit_id"].Int64());
    StatGains gains;
    if (const JSONRef grown = json["breakout_unit"]; hero && !grown.IsNull()) {
        breakout::GainSteps(*hero, grown, gains);
        breakout::GainBlessings(*hero, grown, gains);
    }
    CommonPacket::ReadGoodsState(json);
    GrowthReports::ReadEvents(json, netResult);
    GearReplies::RunHallAction(hero ? std::any(TranscendedHero{hero, gains}) : std::any());
    if (hero) breakout::Report(hero, gains.contains("bless_active"));
}

}  // namespace gh
