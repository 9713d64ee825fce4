#include "features/growth/screens/MixTabPanel.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/exploration/ExploreDB.h"
#include "features/growth/GrowthPreview.h"
#include "features/growth/requests/QFReqUnitEvolution.h"
#include "features/heroes/UnitIcon.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "net/QFNetwork.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace mixtab {

constexpr std::string_view kSlots[] = {"01Target/Material_Button"};
constexpr GrowthSubTabPanel::Kind kKind{.help = HelpPopupState::MenuIndex::Hero_Evolve,
                                        .tip = "HeroPubUIPopupState_Tip_HeroFusion",
                                        .growButton = "03Mix/Mix_Button",
                                        .materialSlots = kSlots,
                                        .asTarget = &QFUnitInstance::canMix,
                                        .withMaterial = &QFUnitInstance::canMixWith,
                                        .sortsByPowerUp = true};

constexpr int32_t kLevelByMonster = 30;

std::string GradeText(int32_t grade) {
    return grade > 0 ? LocalizedText::Get("Common_HeroGrade", grade) : LocalizedText::Get("Common_HeroGrade", "?");
}

}  // namespace mixtab
}  // namespace

MixTabPanel::MixTabPanel() : MixTabPanel(mixtab::kKind, {GachaType::Mix, HeroLoss::DestroyType::Unit_Mix_Fix}) {}

MixTabPanel::MixTabPanel(const Kind& kind, Way way) : GrowthSubTabPanel(kind), way_(way) {}

// --- What it shows

bool MixTabPanel::IsByMonster() const {
    return Material() && Material()->Purpose() == Unit::PurposeType::EVOLUTION_MONSTER;
}

MixTabPanel::Grades MixTabPanel::CurrentGrades() const {
    if (!TargetUnit()) return {};
    const int32_t grade = TargetUnit()->quality_now;
    if (!Material()) return {grade};
    return {grade, Material()->quality_now, IsByMonster() ? Game::RSC().general->unit_quality_limit : grade + 1};
}

int32_t MixTabPanel::Cost() const {
    return Material() ? GeneralData::GetUnitEvolutionFixCost(CurrentGrades().result - 1) : 0;
}

void MixTabPanel::ShowInfo() {
    const Grades grades = CurrentGrades();
    SetText("01Target/Target_Button/Title/Text", mixtab::GradeText(grades.target));
    SetText("01Target/Material_Button/Title/Text", mixtab::GradeText(grades.material));
    SetText("02NewHero/Title/Text", mixtab::GradeText(grades.result));
    Get<CurrencyText>("03Mix/Mix_Button/CurrencyText").SetCost(QFGoodsType::Type::GOLD, Cost());
    ShowNewHero();
}

void MixTabPanel::ShowNewHero() const {
    if (way_.type != GachaType::Mix) return;  // Nobody knows yet.
    auto& icon = Get<UnitIcon>("02NewHero/New_Hero/Icon");
    if (!Material()) return icon.SetUnit(nullptr);
    const auto hero = GrowthPreview::Of(*TargetUnit());
    hero->quality_now = CurrentGrades().result;
    hero->lv = IsByMonster() ? mixtab::kLevelByMonster : 1;
    hero->powerup_lv = 0;
    hero->SetBreakout_Cnt(0);
    icon.SetUnit(hero);
}

// --- Mixing

void MixTabPanel::AskToGrow() {
    Game::Push<UnitDestroyPopupState>(
        {.items = UsedUp(), .tType = way_.loss, .nValue = Cost(), .onCallBack = [tab = Ref(this)] {
             if (tab) tab->LeaveExploration();
         }});
}

// A hero who starts over at level 1 does not stay in an exploration. Where one may not leave it now, the server
// decides.
void MixTabPanel::LeaveExploration() {
    if (!TargetUnit()->IsExplore()) return Execute();
    ExploreDB::Instance().exploreSet.SendDecksSettingRemoveUnit(TargetUnit()->id, [tab = Ref(this)] {
        if (tab) tab->Execute();
    });
}

QFNetResultPtr MixTabPanel::SendRequest() {
    return QFNetwork::RequestPacket<QFReqUnitEvolution>(way_.type, CurrentGrades().result, TargetUnit()->id,
                                                        Material()->id);
}

void MixTabPanel::ShowResult(const std::any& result) {
    ClassUpUIPopupState::PlayGachaSuccess({.m_resultUnit = std::any_cast<const Hero&>(result),
                                           .gachaType = way_.type,
                                           .bEvolutionMonsterIsMaterial = IsByMonster()});
}

}  // namespace gh
