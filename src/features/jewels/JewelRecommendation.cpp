#include "features/jewels/JewelRecommendation.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/RecommendItemManager.h"
#include "features/items/ItemFilters.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using Shape = Jewel::JEWEL_SHAPE;

constexpr int32_t kNone = QFEquipmentInstance::NotAvailableSocket;

bool Suits(ItemFilterEnum filter, EquipmentOption::OPTION_FUNCTION_TYPE type) {
    const bool isShare = type == EquipmentOption::OPTION_FUNCTION_TYPE::ATK_PER;
    return filter <= ItemFilterEnum::HEALLING_OVER_TURN && !isShare && ItemFilters::Accepts(filter, type);
}

Jewel::JEWEL_COLOR ColorFor(const QFUnitInstance& hero) {
    using enum Unit::ClassType;
    const Unit::ClassType type = hero.RSC()->CLASS();
    return type == ATTACKER   ? Jewel::JEWEL_COLOR::RUBY
           : type == DEFENDER ? Jewel::JEWEL_COLOR::SAPPHIRE
                              : Jewel::JEWEL_COLOR::EMERALD;
}

bool IsOf(const QFJewelInstance& jewel, Shape shape, int32_t level) {
    return jewel.Shape() == shape && jewel.powerup_lv >= level;
}

}  // namespace

JewelRecommendation::JewelRecommendation(std::shared_ptr<QFEquipmentInstance> piece,
                                         std::shared_ptr<QFUnitInstance> hero)
    : m_equip(std::move(piece)), m_unit(std::move(hero)) {
    using enum Jewel::JEWEL_SHAPE;
    const Jewels candidates = GetRecommendJewelList();
    if (candidates.empty()) return;
    m_recommendType = GetRecommendType(candidates);
    if (m_recommendType == RECOMMEND_TYPE::AWAKEND_ITEM_AND_ACTIVE) {
        SetAwakendRecommendJewel(candidates);
        m_awakendRecommnedJewel = m_recommendJewel;
    }
    const Jewels others = GetRecommendJewelList();
    for (const Jewel::JEWEL_SHAPE shape : {CIRCLE, HEART, MARQUISE, SQUARE, TRIANGLE}) SetPriorityJewel(others, shape);
}

const AwakenedSkill* JewelRecommendation::GetAwakenedSkill() const {
    return m_unit->GetAwakenedSkillByEquipmentType(RowOf(*m_equip).Type());
}

std::vector<int32_t> JewelRecommendation::ChangedSockets() const {
    std::vector<int32_t> sockets;
    for (const auto& [socket, id] : m_recommendJewel) {
        const auto held = m_equip->GetJewel(socket - 1);
        if (!held || held->id != id) sockets.push_back(socket);
    }
    return sockets;
}

// --- The candidates

// The loose ones and those that the piece holds. Without any loose one there is nothing to propose.
JewelRecommendation::Jewels JewelRecommendation::GetRecommendJewelList() const {
    const auto* owned = JewelManager::GetJewelDic(UserStat::MyStat().Userid);
    const auto isLoose = [](const SharedJewel& jewel) { return !jewel->IsMounted(); };
    Jewels jewels = owned ? owned->Values() : Jewels();
    if (std::ranges::none_of(jewels, isLoose)) return {};
    std::erase_if(jewels, [&](const SharedJewel& jewel) {
        return (!isLoose(jewel) && m_equip->GetIndexOfJewel(jewel.get()) == kNone) ||
               m_recommendJewel.ContainsValue(jewel->id);
    });
    return jewels;
}

JewelRecommendation::RECOMMEND_TYPE JewelRecommendation::GetRecommendType(Jewels candidates) const {
    using enum RECOMMEND_TYPE;
    if (!m_unit->IsbPossibleEquipment(m_equip.get())) return NOT_AWAKEND_ITEM;
    const AwakenedSkill& skill = *GetAwakenedSkill();
    const auto hasJewel = [&](const auto& condition) {
        return TakeBest(candidates, condition.shape, skill.condition_lv) != nullptr;
    };
    return std::ranges::all_of(skill.awakeningJewelCondition, hasJewel) ? AWAKEND_ITEM_AND_ACTIVE
                                                                        : AWAKEND_ITEM_AND_NOT_ACITVE;
}

void JewelRecommendation::SetAwakendRecommendJewel(Jewels candidates) {
    const AwakenedSkill& skill = *GetAwakenedSkill();
    Jewels picks;
    for (const auto& condition : skill.awakeningJewelCondition)
        picks.push_back(TakeBest(candidates, condition.shape, skill.condition_lv));
    Place(std::move(picks));
}

// As many as there are sockets of just this shape.
void JewelRecommendation::SetPriorityJewel(const Jewels& candidates, Jewel::JEWEL_SHAPE shape) {
    Jewels left = candidates, picks;
    for (int32_t socket = 0; socket < m_equip->SocketCount(); ++socket) {
        if (m_equip->GetSocketShape(socket) != shape || m_recommendJewel.ContainsKey(socket + 1)) continue;
        if (const SharedJewel best = TakeBest(left, shape, 0)) picks.push_back(best);
    }
    Place(std::move(picks));
}

// --- Which is the best

bool JewelRecommendation::IsFilterOptionByJewel(const EquipmentOption& option) const {
    return std::ranges::any_of(RecommendItemManager::FiltersOf(m_unit.get()),
                               [&option](ItemFilterEnum filter) { return Suits(filter, option.type); });
}

int32_t JewelRecommendation::GetWeightOption(const QFJewelInstance& jewel) const {
    int32_t weight = 0;
    for (const ItemFilterEnum filter : RecommendItemManager::FiltersOf(m_unit.get())) {
        weight += Suits(filter, jewel.extra_option.type);
        weight += Suits(filter, jewel.option().type);
    }
    return weight;
}

// Each value only decides between jewels that are equal in all before it.
JewelRecommendation::SharedJewel JewelRecommendation::TakeBest(Jewels& candidates, Jewel::JEWEL_SHAPE shape,
                                                               int32_t level) const {
    const auto rank = [this, shape, level, color = ColorFor(*m_unit)](const SharedJewel& jewel) {
        const Jewel::JEWEL_COLOR own = jewel->RSC() ? jewel->RSC()->Color() : Jewel::JEWEL_COLOR::EMPTY;
        return std::tuple(!IsOf(*jewel, shape, level), -GetWeightOption(*jewel), own != color, -jewel->powerup_lv,
                          !jewel->IsLegend(), !jewel->IsExistExtraOption(), own, jewel->id);
    };
    const auto best = std::ranges::min_element(candidates, {}, rank);
    if (best == candidates.end() || !IsOf(**best, shape, level)) return nullptr;
    SharedJewel jewel = *best;
    candidates.erase(best);
    return jewel;
}

// --- Where they go

// A jewel that is in the piece already stays where it is, and so does one that is as good as its successor.
void JewelRecommendation::Place(Jewels picks) {
    KeepHeld(picks, [](const QFJewelInstance& held, const QFJewelInstance& pick, Jewel::JEWEL_SHAPE) {
        return held.id == pick.id;
    });
    KeepHeld(picks, [](const QFJewelInstance& held, const QFJewelInstance& pick, Jewel::JEWEL_SHAPE socket) {
        return pick.Shape() == socket && pick.powerup_lv == held.powerup_lv && pick.RSC() && held.RSC() &&
               pick.RSC()->Color() == held.RSC()->Color() && pick.extra_option.type == held.extra_option.type;
    });
    for (const SharedJewel& pick : picks) {
        const int32_t socket = GetAvailableRecommendSocketIndex(*pick);
        if (socket != kNone) m_recommendJewel.Add(socket + 1, pick->id);
    }
}

void JewelRecommendation::KeepHeld(Jewels& picks, auto isKept) {
    for (int32_t socket = 0; socket < m_equip->SocketCount(); ++socket) {
        const SharedJewel held = m_equip->GetJewel(socket);
        if (!held || m_recommendJewel.ContainsKey(socket + 1)) continue;
        const auto kept = std::find_if(picks.rbegin(), picks.rend(), [&](const SharedJewel& pick) {
            return isKept(*held, *pick, m_equip->GetSocketShape(socket));
        });
        if (kept == picks.rend()) continue;
        m_recommendJewel.Add(socket + 1, held->id);
        picks.erase(std::next(kept).base());
    }
}

// An open one of its shape, else one whose jewel it replaces, else an open magic one.
int32_t JewelRecommendation::GetAvailableRecommendSocketIndex(const QFJewelInstance& jewel) const {
    const Jewel::JEWEL_SHAPE shape = jewel.Shape();
    int32_t found = FindFreeSocket([shape](const Socket& socket) { return !socket.jewel && socket.shape == shape; });
    if (found == kNone) found = FindFreeSocket([shape](const Socket& socket) { return socket.shape == shape; });
    if (found != kNone) return found;
    return FindFreeSocket(
        [](const Socket& socket) { return !socket.jewel && socket.shape == Jewel::JEWEL_SHAPE::RAINBOW; });
}

int32_t JewelRecommendation::FindFreeSocket(auto matches) const {
    for (int32_t socket = 0; socket < m_equip->SocketCount(); ++socket) {
        if (!m_recommendJewel.ContainsKey(socket + 1) && matches(*m_equip->GetSocketByIndex(socket))) return socket;
    }
    return kNone;
}

}  // namespace gh
