/*
 * Lets a hero's first two active skills gain chance at the price of gold and a material hero. The
 * base class holds the chosen heroes and learns from kKind which ones fit, while this class draws
 * the chances and fills in the steps of the enhancement. AskToGrow puts the warning about the lost
 * hero before the confirmation popup, and a yes there leads to Execute. ShowResult then hands the
 * gain to the display popup.
 */
#include "features/growth/screens/SkillEnhanceTapPanel.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/targeting/SkillIcon.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/POINTER_INFO.h"
#include "features/growth/SkillEnhancement.h"
#include "features/growth/requests/QFReqUnitSkillPowerup.h"
#include "features/growth/screens/SkillEnhanceDisplayPopupState.h"
#include "features/growth/screens/SkillEnhancePopupState.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "net/QFNetwork.h"
#include "ui/QFSound.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace enhancetab {

constexpr std::string_view kSlots[] = {"01Target/Material_Button"};
constexpr std::string_view kButton = "03Powerup/Powerup_Button";
// The first test judges a hero alone as target, the second a target together with its material.
constexpr GrowthSubTabPanel::Kind kKind{.help = HelpPopupState::MenuIndex::Skill_enhancement,
                                        .tip = "HeroPubUIPopupState_Tip_EnhanceSkill",
                                        .growButton = kButton,
                                        .materialSlots = kSlots,
                                        .asTarget = &QFUnitInstance::canSkillEnhance,
                                        .withMaterial = &QFUnitInstance::canSkillEnhanceWith};
constexpr float kIconSize = 104;

// Rows count from 1, so order 1 gives "02Info/Skill_2".
std::string RowOf(int32_t order) {
    return Format("02Info/Skill_{0}", order + 1);
}

}  // namespace enhancetab
}  // namespace

SkillEnhanceTapPanel::SkillEnhanceTapPanel() : GrowthSubTabPanel(enhancetab::kKind) {}

void SkillEnhanceTapPanel::init(AbstractTabPanel& owner) {
    GrowthSubTabPanel::init(owner);
    skillInfo_ = SkillBox(Get("SkillInfoBox"));
    // The order is captured by value, because the input arrives long after the loop has ended.
    for (const int32_t order : {0, 1})
        BindInput(enhancetab::RowOf(order), [this, order](const POINTER_INFO& pointer) { OnSkill(order, pointer); });
}

int32_t SkillEnhanceTapPanel::Cost() const {
    return Game::RSC().general->skill_enhancement_gold_cost;
}

// --- What it shows

void SkillEnhanceTapPanel::ShowInfo() {
    const bool hasHero = TargetUnit() != nullptr;
    SetActive("Text_Empty", !hasHero);
    SetActive("02Info", hasHero);
    Get<CurrencyText>(std::string(enhancetab::kButton) + "/CurrencyText").SetCost(QFGoodsType::Type::GOLD, Cost());
    // The price and the empty notice are set even without a target. ShowSkill dereferences the
    // target, so this return must come before it.
    if (!hasHero) return;
    ShowSkill(0);
    ShowSkill(1);
}

void SkillEnhanceTapPanel::ShowSkill(int32_t order) const {
    const QFUnitInstance& hero = *TargetUnit();
    const ObjectPart row(Get(enhancetab::RowOf(order)));
    const ActiveSkill* skill = hero.GetRealActiveSkill(order, /*bSetCoolTime=*/true);
    // Without a skill, or without a row for its stronger form, the summary stays blank.
    const auto* enhanced = skill ? EnhancedActiveSkillSys::RSC(skill->active_skill_rsc_id) : nullptr;
    auto& icon = row.Get("EmptySkillFrame").GetOrAddComponent<SkillIcon>();
    icon.SetSkill(skill, &hero);
    icon.SetSize(enhancetab::kIconSize, enhancetab::kIconSize);
    row.SetText("Text_Skill", enhanced ? enhanced->field_summary : "");
    // The material can still be unchosen here, so it goes in as a pointer that may be null.
    row.SetText("Text2", SkillEnhancement::ChanceText(hero, Material().get(), order));
}

void SkillEnhanceTapPanel::OnSkill(int32_t order, const POINTER_INFO& pointer) {
    const ObjectPart row(Get(enhancetab::RowOf(order)));
    // The binding from init lasts whether or not a hero is chosen, so the target is tested before
    // it is dereferenced.
    if (!TargetUnit()) return;
    skillInfo_.OnIconInput(row.Get<SkillIcon>("EmptySkillFrame"), pointer, *TargetUnit());
}

// --- Enhancing

void SkillEnhanceTapPanel::AskToGrow() {
    // Both callbacks run after a popup has been answered, when the tab may be gone. That is why
    // each of them tests the reference anew.
    const auto ask = [tab = Ref(this)] {
        if (!tab) return;
        // The heroes are taken from the tab when this runs, not when the warning was opened. The
        // question shares ownership of them while its popup is up.
        Game::Push<SkillEnhancePopupState>(
            {.m_targetUnit = tab->TargetUnit(), .m_materialUnit = tab->Material(), .m_onCallback = [tab] {
                 if (tab) tab->Execute();
             }});
    };
    UnitDestroyPopupState::AskIfNeeded({.items = {Material()},
                                        .tType = HeroLoss::DestroyType::Unit_SkillEnhance,
                                        .nValue = Cost(),
                                        .onCallBack = ask});
}

QFNetResultPtr SkillEnhanceTapPanel::SendRequest() {
    return QFNetwork::RequestPacket<QFReqUnitSkillPowerup>(TargetUnit()->id, Material()->id);
}

void SkillEnhanceTapPanel::ShowResult(const std::any& result) {
    // The cast throws unless the result holds a SkillGain. Without a gain OpenPopup shows nothing,
    // but the sound plays all the same.
    SkillEnhanceDisplayPopupState::OpenPopup(std::any_cast<const SkillGain&>(result));
    QFSound::PlaySE("request05");
}

}  // namespace gh
