#include "features/growth/GrowthCandidates.h"

#include <algorithm>
#include <array>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/growth/GrowthSubTab.h"

namespace gh {
namespace {
namespace candidates {

using Hero = QFUnitInstance;
using Heroes = std::vector<std::shared_ptr<Hero>>;

struct Rule {
    bool (Hero::*asTarget)(bool) const;
    bool (Hero::*withMaterial)(const Hero&, bool) const;
};

// By sub tab, from the first.
constexpr std::array<Rule, 6> kRules = {{
    {&Hero::canPowerUp, &Hero::canPowerUpWith},
    {&Hero::canMix, &Hero::canMixWith},
    {&Hero::canMixRandom, &Hero::canMixRandomWith},
    {&Hero::canTranscend, &Hero::canTranscendWith},
    {&Hero::canSkillPowerup, &Hero::canSkillPowerupWith},
    {&Hero::canSkillEnhance, &Hero::canSkillEnhanceWith},
}};
constexpr Rule kCancelSkillPowerUp{&Hero::canSkillPowerupCancel, &Hero::canSkillPowerupCancelWith};

// Only a hero who leaves a strong twin behind may be sealed. One who is about to be sealed is no such twin.
Heroes Sealable(Heroes heroes, const Hero* target) {
    const GeneralProtocol& general = *Game::RSC().general;
    std::erase_if(heroes, [&](const auto& hero) {
        return hero.get() == target || hero->quality_now < general.unit_seal_condition_unit_quality;
    });
    Heroes strong = heroes;
    std::erase_if(strong, [&](const auto& hero) { return hero->lv < general.unit_seal_condition_unit_level; });
    std::erase_if(heroes, [&](const auto& hero) {
        const auto isTwin = [&](const auto& other) { return other->rsc_id == hero->rsc_id && other->id != hero->id; };
        return std::ranges::none_of(strong, isTwin) || !hero->canSeal(false);
    });
    return heroes;
}

}  // namespace candidates
}  // namespace

bool IsGrowthCandidate(const QFUnitInstance& hero, int32_t subTab, const QFUnitInstance* target, bool isCancelling,
                       bool tellsWhy) {
    using namespace candidates;
    const Rule& rule =
        subTab == GrowthSubTab::kSkillPowerUp && isCancelling ? kCancelSkillPowerUp : kRules.at(subTab - 1);
    return target ? (target->*rule.withMaterial)(hero, tellsWhy) : (hero.*rule.asTarget)(tellsWhy);
}

candidates::Heroes GrowthCandidates(candidates::Heroes heroes, int32_t subTab, const QFUnitInstance* target,
                                    bool isCancelling) {
    if (subTab == GrowthSubTab::kSeal) return candidates::Sealable(std::move(heroes), target);
    std::erase_if(heroes, [&](const auto& hero) {
        return !IsGrowthCandidate(*hero, subTab, target, isCancelling, /*tellsWhy=*/false);
    });
    return heroes;
}

}  // namespace gh
