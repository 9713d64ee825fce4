#include "features/cards/QFCardInstance.h"

#include "battle/hero/QFUnitInstance.h"

namespace gh {

QFCardInstance::CARD_RARITY QFCardInstance::RarityByValue(int32_t rarity) {
    if (rarity < 1 || rarity > 6) return CARD_RARITY::NONE;
    return static_cast<CARD_RARITY>((rarity + 1) / 2);
}

void QFCardInstance::SetSkillRSCID(int32_t skillRscId) {
    m_skillRscId = skillRscId;
    CardRarity = RarityByValue(Rarity);
}

void QFCardInstance::Equip(const std::shared_ptr<QFUnitInstance>& unit) {
    parentUnit = unit;
    isMounted = true;
    if (unit) unit->UpdateAwakendSkill();
}

void QFCardInstance::Copy(const QFCardInstance& card) {
    *this = card;
    CardRarity = RarityByValue(Rarity);
}

}  // namespace gh
