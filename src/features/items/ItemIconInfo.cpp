#include "features/items/ItemIconInfo.h"

#include <utility>

#include "battle/hero/QFUnitInstance.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemIcon.h"
#include "features/items/ItemLooks.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"

namespace gh {

void ItemIconInfo::Init() {
    m_item = nullptr;
    iconSize = ItemIcon::kBaseSize;
    n_EquipPowerup = n_EquipTranscend = n_EquipSocketCount = n_JewelLv = n_RuneLv = 0;
    n_EquipSocketArrayState = {};
    bAdd = b_JewelLegend = bHologramCommon = bEquipHero = false;
    bCardUnit = bCardSkill = bCardStat = bCardSelect = bCardUnitBlind = false;
}

void ItemIconInfo::SetItem(std::shared_ptr<QFElementSO> item) {
    m_item = std::move(item);
    if (const auto* piece = dynamic_cast<const QFEquipmentInstance*>(m_item.get())) {
        SetEquipment(*piece);
    } else if (const auto* jewel = dynamic_cast<const QFJewelInstance*>(m_item.get())) {
        bJewelLv = true;
        n_JewelLv = jewel->powerup_lv;
        b_JewelLegend = jewel->IsLegend();
        bJewelOption = jewel->IsExistExtraOption();
        bJewelOptionInSlot = false;
    } else if (const auto* rune = dynamic_cast<const QFRuneInstance*>(m_item.get())) {
        bRuneLv = true;
        n_RuneLv = rune->powerup_lv;
    } else if (const auto* card = dynamic_cast<const QFCardInstance*>(m_item.get())) {
        bCardStat = true;
        if (card->CardType != QFCardInstance::CARD_TYPE::CARD) return;
        bCardUnit = bCardSkill = true;
        bCardUnitBlind = card->IsNeedRepair();
    } else {
        const bool hasStars = ItemLooks::StarsOfTicket(m_item.get()).has_value();
        const bool hasLevels = ItemLooks::LevelsOfTicket(m_item.get()).has_value();
        if (!hasStars && !hasLevels) return;
        bScrollQuality = hasStars;
        bScrollLv = hasLevels;
    }
}

void ItemIconInfo::SetEquipment(const QFEquipmentInstance& piece) {
    bSocket = bPowerup = bEquipmentQuality = bEquipmentType = true;
    bHologramCommon = ItemLooks::HasHologram(piece);
    n_EquipPowerup = piece.powerup_lv;
    n_EquipTranscend = piece.transcend_count;
    n_EquipSocketCount = piece.SocketCount();
    for (int32_t socket = 0; socket < std::ssize(n_EquipSocketArrayState); ++socket) {
        const auto jewel = piece.GetJewel(socket);
        n_EquipSocketArrayState[socket] = jewel ? jewel->GetImgID() : 0;
    }
    if (const auto wearer = piece.parentUnit.lock(); wearer && piece.IsMounted()) equipHeroImgId = wearer->ImgId();
}

bool ItemIconInfo::CompareTo(const ItemIconInfo& other) const {
    if (!ItemIconLook::operator==(other)) return false;
    if (!m_item || !other.m_item) return m_item == other.m_item;
    return m_item->id == other.m_item->id && m_item->rsc_id == other.m_item->rsc_id;
}

void ItemIconInfo::Dispose() {
    m_item = nullptr;
    Icon = nullptr;
}

}  // namespace gh
