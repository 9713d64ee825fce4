#include "features/growth/screens/MixRandomTapPanel.h"

#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialManager.h"

namespace gh {
namespace {
namespace mixrandom {

constexpr std::string_view kSlots[] = {"01Target/Material_Button"};
constexpr GrowthSubTabPanel::Kind kKind{.help = HelpPopupState::MenuIndex::Hero_Evolve,
                                        .tip = "HeroPubUIPopupState_Tip_HeroFusionRandom",
                                        .growButton = "03Mix/Mix_Button",
                                        .materialSlots = kSlots,
                                        .asTarget = &QFUnitInstance::canMixRandom,
                                        .withMaterial = &QFUnitInstance::canMixRandomWith};

// By then the tutorial has chosen the heroes, and waits for the button.
bool IsSettledByTutorial() {
    const auto* tutorial = TutorialManager::PlayingProcess(TutorialType::UnitMixRandom);
    return tutorial && (tutorial->Step == 9 || tutorial->Step == 10);
}

}  // namespace mixrandom
}  // namespace

MixRandomTapPanel::MixRandomTapPanel()
    : MixTabPanel(mixrandom::kKind, {GachaType::RandomMix, HeroLoss::DestroyType::Unit_Mix_Random}) {}

void MixRandomTapPanel::Choose(const Hero& hero) {
    const bool isChosen = hero && (hero == TargetUnit() || hero == Material());
    if (!isChosen || !mixrandom::IsSettledByTutorial()) MixTabPanel::Choose(hero);
}

// The material must be like the target, so its grade is known from the start.
MixTabPanel::Grades MixRandomTapPanel::CurrentGrades() const {
    if (!TargetUnit()) return {};
    const int32_t grade = TargetUnit()->quality_now;
    return {grade, grade, grade + 1};
}

int32_t MixRandomTapPanel::Cost() const {
    return TargetUnit() ? GeneralData::GetUnitEvolutionRandomCost(TargetUnit()->quality_now) : 0;
}

std::vector<GrowthSubTabPanel::Hero> MixRandomTapPanel::UsedUp() const {
    return {TargetUnit(), Material()};
}

void MixRandomTapPanel::AskToGrow() {
    TutorialManager::IsTutorialPlaying() ? Execute() : MixTabPanel::AskToGrow();
}

}  // namespace gh
