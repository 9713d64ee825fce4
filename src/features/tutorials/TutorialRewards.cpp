// The things that tutorials have given the player.

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/QuestRows.h"
#include "data/schema/RuneRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/tutorials/TutorialInstance.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

// A thing that is given is described by a row of its own, which names its kind.
struct GivenKind {
    QFGoodsType::Type goods, provision;
    int32_t (*kindOf)(int32_t provisionId);
    std::shared_ptr<QFElementSO> (*find)(int64_t id, int64_t userId);
};

template <auto table, auto kind>
int32_t KindIn(int32_t id) {
    const auto* row = (Game::RSC().*table)->tDic.Find(id);
    return row ? row->*kind : 0;
}

template <auto get>
std::shared_ptr<QFElementSO> Owned(int64_t id, int64_t userId) {
    return get(id, userId);
}

constexpr GivenKind kGivenKinds[] = {
    {UNIT_APPOINT, UNIT_APPOINT_FIXED, KindIn<&GhRSC::fixed_unit_info, &FixedUnitInfo::unit_rsc_id>,
     [](int64_t id, int64_t userId) -> std::shared_ptr<QFElementSO> { return UnitManager::GetUnit(id, userId); }},
    {EQUIPMENT_APPOINT, EQUIPMENT_APPOINT_FIXED,
     KindIn<&GhRSC::fixed_equipment_info, &FixedEquipmentInfo::equipment_rsc_id>,
     Owned<EquipmentManager::GetEquipment>},
    {JEWEL_APPOINT, JEWEL_APPOINT_FIXED, KindIn<&GhRSC::fixed_jewel_info, &FixedJewelInfo::jewel_rsc_id>,
     Owned<JewelManager::GetJewel>},
    {RUNE_APPOINT, RUNE_FIXED, KindIn<&GhRSC::fixed_rune_info, &FixedRuneInfo::rune_rsc_id>,
     Owned<RuneManager::GetRune>},
};

}  // namespace

const Tutorial* TutorialInstance::RSC() const {
    return Game::RSC().tutorial->dic.Find(rsc_id);
}

std::vector<std::shared_ptr<TutorialInstance>> TutorialManager::GetTutorialByItemRSCID(QFGoodsType::Type type,
                                                                                       int32_t rscId) {
    std::vector<std::shared_ptr<TutorialInstance>> givers;
    const auto kind = std::ranges::find(kGivenKinds, type, &GivenKind::goods);
    if (kind == std::end(kGivenKinds)) return givers;
    for (const auto& [id, record] : Game::tutorialInstanceDic()) {
        const Tutorial* row = record->RSC();
        if (row && row->provision_type == static_cast<int32_t>(kind->provision) &&
            kind->kindOf(row->provision_id) == rscId)
            givers.push_back(record);
    }
    return givers;
}

std::shared_ptr<QFElementSO> TutorialManager::GetTutorialRewardItem(TutorialType type) {
    const auto* record = Game::tutorialInstanceDic().Find(static_cast<int64_t>(type));
    const Tutorial* row = record && (*record)->reward_id != 0 ? (*record)->RSC() : nullptr;
    if (!row) return nullptr;
    const auto kind = std::ranges::find(kGivenKinds, QFGoodsType::Type{row->provision_type}, &GivenKind::provision);
    return kind == std::end(kGivenKinds) ? nullptr : kind->find((*record)->reward_id, UserStat::MyStat().Userid);
}

}  // namespace gh
