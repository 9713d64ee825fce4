#include "features/exploration/ExploreDeck.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/SaturatingCast.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/heroes/UnitManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {

int32_t ExploreDeck::NeedAttributeType(int32_t position) const {
    const Explore& area = targetExplore;
    const std::array asked = {area.unit_1_attribute, area.unit_2_attribute, area.unit_3_attribute};
    return position >= 0 && position < memberMax ? asked[position] : 0;
}

int32_t ExploreDeck::NeedQuality(int32_t position) const {
    const Explore& area = targetExplore;
    const std::array asked = {area.unit_1_quality, area.unit_2_quality, area.unit_3_quality};
    return position >= 0 && position < memberMax ? asked[position] : 0;
}

int32_t ExploreDeck::GetRequireMemberCount() const {
    int32_t count = 0;
    for (int32_t position = 0; position < memberMax; ++position) count += NeedQuality(position) > 0 ? 1 : 0;
    return count;
}

// --- Who stands there

ExploreDeck::Hero ExploreDeck::GetMember(int32_t position) const {
    const int64_t id = members.at(position);
    return id == 0 ? nullptr : UnitManager::GetUnit(id, UserStat::MyStat().Userid);
}

int32_t ExploreDeck::PlaceOf(int64_t unitId) const {
    const auto place = std::ranges::find(members, unitId);
    return unitId == 0 || place == members.end() ? -1 : static_cast<int32_t>(place - members.begin());
}

bool ExploreDeck::IsValidAll() const {
    for (int32_t position = 0; position < GetRequireMemberCount(); ++position) {
        if (!GetMember(position)) return false;
    }
    return true;
}

bool ExploreDeck::Suits(int32_t position, const QFUnitInstance& hero) const {
    const int32_t attribute = NeedAttributeType(position), quality = NeedQuality(position);
    return attribute != 0 && quality != 0 && hero.RSC() && hero.RSC()->attribute == attribute &&
           hero.quality_now >= quality;
}

bool ExploreDeck::Wants(const QFUnitInstance& hero) const {
    return Suits(0, hero) || Suits(1, hero) || Suits(2, hero);
}

int32_t ExploreDeck::FreePlaceFor(const QFUnitInstance& hero) const {
    for (int32_t position = 0; position < memberMax; ++position) {
        if (!GetMember(position) && Suits(position, hero)) return position;
    }
    return -1;
}

void ExploreDeck::AddMemeber(int32_t position, int64_t unitId) {
    RemoveMember(position);
    const Hero hero = unitId == 0 ? nullptr : UnitManager::GetUnit(unitId, UserStat::MyStat().Userid);
    if (hero && !IsMember(unitId) && Suits(position, *hero) && !hero->IsPartyMember()) members.at(position) = unitId;
}

void ExploreDeck::RemoveMemberUnitID(int64_t unitId) {
    std::ranges::replace(members, unitId, int64_t{0});
}

bool ExploreDeck::DeckSettingRemoveUnit(int64_t unitId) {
    if (!IsMember(unitId) || targetExplore.state != Explore::State::Ready) return false;
    RemoveMemberUnitID(unitId);
    return true;
}

void ExploreDeck::TellThatLeaves(int64_t unitId) const {
    if (const Hero hero = UnitManager::GetUnit(unitId, UserStat::MyStat().Userid))
        GameUI::ToastPopupMessege(LocalizedText::Get("ExploreDeck_Leaves", hero->GetName(), targetExplore.field_name));
}

// --- Their luck

int32_t ExploreDeck::EfficiencyOf(const GeneralProtocol& general, int32_t grade, int32_t powerup, int32_t level) {
    const auto real = [](int32_t number) { return static_cast<float>(number); };
    const float byGrade = real(grade - 1) * real(general.explore_quality);
    const float byPowerup = real(powerup) * real(general.explore_powerup_lv);
    const float growth = real(general.explore_lv_B) / (real(general.explore_lv_B) + real(level) / -5);
    return SaturatingCast(byGrade + byPowerup + (growth - 1) * real(general.explore_lv_A));
}

int32_t ExploreDeck::LuckOf(int32_t efficiency) {
    constexpr int32_t kPerLevel = 300'000;
    return efficiency / kPerLevel + 1;
}

int32_t ExploreDeck::GetEfficiencyValue(const QFUnitInstance& hero) {
    return EfficiencyOf(*Game::RSC().general, hero.quality_now, hero.powerup_lv, hero.lv);
}

int32_t ExploreDeck::GetTotalEfficiencyValue() const {
    int32_t total = 0;
    for (int32_t position = 0; position < GetRequireMemberCount(); ++position) {
        if (const Hero hero = GetMember(position)) total += GetEfficiencyValue(*hero);
    }
    return total;
}

}  // namespace gh
