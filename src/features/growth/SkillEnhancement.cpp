#include "features/growth/SkillEnhancement.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/runes/ArtifactInfo.h"
#include "ui/LocalizedText.h"

namespace gh::SkillEnhancement {

int32_t MostGain(const QFUnitInstance& hero, const QFUnitInstance* material, int32_t order) {
    return std::min(QFUnitInstance::MaxInhanceRate(&hero, material), kFull - hero.enhancedActiveSkill.GetValue(order));
}

int32_t PriceOf(int32_t points) {
    const int32_t price = points * Game::RSC().general->skill_enhancement_revision_gold_cost;
    return price - Game::artifact().ShareOf(Artifact::ArtifactType::SkillEnhanceCostReduce, price);
}

std::string ChanceText(const QFUnitInstance& hero, const QFUnitInstance* material, int32_t order) {
    const int32_t rate = hero.enhancedActiveSkill.GetValue(order);
    if (rate >= kFull) return LocalizedText::Get("Common_SkillEnhance_Max", rate);
    const std::string chance = LocalizedText::Get("Common_EnhanceRate", rate);
    const int32_t gain = MostGain(hero, material, order);
    return gain > 0 ? chance + LocalizedText::Get("SkillEnhancement_MostGain", gain) : chance;
}

}  // namespace gh::SkillEnhancement
