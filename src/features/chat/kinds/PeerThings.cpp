#include "features/chat/kinds/PeerThings.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/JewelRows.h"
#include "data/schema/PetRows.h"
#include "data/schema/RuneRows.h"
#include "features/cards/QFCardInstance.h"
#include "features/chat/FromPeer.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/QFPetInstance.h"
#include "features/runes/QFRuneInstance.h"

namespace gh::PeerThings {
namespace {

constexpr float kHighestOption = 99999;
constexpr int32_t kHighestCardRarity = 6;
constexpr size_t kCardOptions = 3;

void Hold(auto& number, auto most) {
    number = std::clamp<std::decay_t<decltype(number)>>(number, 0, std::max<int32_t>(most, 0));
}

void HoldOption(CommonChat::EquipmentOption& option) {
    option.v = std::clamp(option.v, 0.0f, kHighestOption);
}

template <class Thing, class Data>
std::shared_ptr<Thing> Filled(const Data& data) {
    auto thing = std::make_shared<Thing>();
    thing->SetChat(data);
    return thing;
}

}  // namespace

std::shared_ptr<QFUnitInstance> Make(CommonChat::UnitData data) {
    return FromPeer::Hero(data) ? Filled<QFUnitInstance>(data) : nullptr;
}

std::shared_ptr<QFEquipmentInstance> Make(CommonChat::EquipmentData data,
                                          std::span<const CommonChat::JewelData> jewels) {
    const auto& general = *Game::RSC().general;
    if (!Game::RSC().equipment->dic.Find(data.rsc)) return nullptr;
    Hold(data.lv, general.equip_powerup_limit);
    Hold(data.trans_cnt, general.equipment_transcend_limit);
    for (auto* option :
         {&data._base, &data.op1, &data.op2, &data.eop1, &data.eop2, &data.eop3, &data.top1, &data.top2}) {
        HoldOption(*option);
    }
    for (auto* socket : {&data.so1, &data.so2, &data.so3, &data.so4})
        Hold(socket->shape, static_cast<int32_t>(Jewel::JEWEL_SHAPE::RAINBOW));

    auto piece = std::make_shared<QFEquipmentInstance>();
    piece->SetChat(data, nullptr);
    for (const CommonChat::JewelData& jewel : jewels) {
        if (jewel.id > 0) piece->EquipJewel(Make(jewel));
    }
    return piece;
}

std::shared_ptr<QFJewelInstance> Make(CommonChat::JewelData data) {
    if (!Game::RSC().jewel->dic.Find(data.rsc)) return nullptr;
    Hold(data.lv, GeneralData::jewel_powerup_lv_max);
    HoldOption(data.op1);
    return Filled<QFJewelInstance>(data);
}

std::shared_ptr<QFRuneInstance> Make(CommonChat::RuneData data) {
    if (!Game::RSC().rune->dic.Find(data.rsc_id)) return nullptr;
    Hold(data.quality, static_cast<int32_t>(Rune::RUNE_RARITY::GOD));
    Hold(data.powerup_lv, Game::RSC().rune_powerup_level->maxLevel);
    auto rune = Filled<QFRuneInstance>(data);
    Hold(rune->blessing_lv, rune->BlessSkillMaxLevel());
    Hold(rune->curse_lv, rune->CurseSkillMaxLevel());
    return rune;
}

std::shared_ptr<QFCardInstance> Make(CommonChat::CardData data) {
    if (!Game::RSC().unit->dic.Find(data.unit_rsc_id)) return nullptr;
    data.rarity = std::clamp(data.rarity, 1, kHighestCardRarity);
    data.stat_rarity = std::clamp(data.stat_rarity, 1, static_cast<int32_t>(kCardOptions));
    data.stat_list.resize(std::min(data.stat_list.size(), kCardOptions));
    std::ranges::for_each(data.stat_list, HoldOption);
    return Filled<QFCardInstance>(data);
}

std::shared_ptr<QFPetInstance> Make(CommonChat::PetData data) {
    if (!Game::RSC().pet_info->dic.Find(data.pet_rsc_id)) return nullptr;
    const auto pet = QFPetInstance::OfKind(data.pet_rsc_id, 1);
    pet->SetChatData(data.pet_rsc_id, std::clamp(data.pet_lv, 1, std::max(pet->MaxLV(), 1)), std::max(data.pet_exp, 0));
    return pet;
}

}  // namespace gh::PeerThings
