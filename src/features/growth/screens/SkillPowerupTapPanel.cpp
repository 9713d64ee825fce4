/*
 * Awakens a hero's skill or takes the awakening back, in both cases by using up another hero and
 * paying gold. The hall's switch selects the direction, and candidates, price, texts, warning and
 * request all ask IsCancelling for it. Apart from that, readsAwakened_ records which of the two
 * forms the player is reading, and this affects only the marks and the skill page. The base class
 * holds target and material, and Execute follows once the warning is answered.
 */
#include "features/growth/screens/SkillPowerupTapPanel.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/SkillIcon.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/words/Says.h"
#include "features/growth/requests/QFReqUnitAwaken.h"
#include "features/growth/screens/SkillUpgradeDisplayPopupState.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "net/QFNetwork.h"
#include "ui/QFSound.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace awakentab {

constexpr std::string_view kSlots[] = {"01Target/Material_Button"};
constexpr std::string_view kButton = "03Powerup/Powerup_Button";
// These two tests cover awakening only. IsCandidate puts others in their place while the switch
// stands on cancelling.
constexpr GrowthSubTabPanel::Kind kKind{.help = HelpPopupState::MenuIndex::Skill_Awaken,
                                        .tip = "HeroPubUIPopupState_Tip_AdvancedSkill",
                                        .growButton = kButton,
                                        .materialSlots = kSlots,
                                        .asTarget = &QFUnitInstance::canSkillPowerup,
                                        .withMaterial = &QFUnitInstance::canSkillPowerupWith,
                                        .hasSwitch = true};

// The two forms keep their rows in both directions, and only the arrow between them turns.
constexpr std::string_view kNatural = "02Info/Skill_1", kAwakened = "02Info/Skill_2";
constexpr float kIconSize = 118;

}  // namespace awakentab
}  // namespace

SkillPowerupTapPanel::SkillPowerupTapPanel() : GrowthSubTabPanel(awakentab::kKind) {}

void SkillPowerupTapPanel::init(AbstractTabPanel& owner) {
    GrowthSubTabPanel::init(owner);
    page_.Bind(Get("InfoBox"), {.jewels = {250, -120, -5}, .onlyEnhanceable = true});
    BindClick(awakentab::kNatural, [this] { Read(false); });
    BindClick(awakentab::kAwakened, [this] { Read(true); });
}

void SkillPowerupTapPanel::destroy() {
    // The page was bound to an object of this tab in init, so it lets go before the base class is
    // torn down.
    page_.Release();
    GrowthSubTabPanel::destroy();
}

bool SkillPowerupTapPanel::IsCancelling() const {
    // The switch is read from the hall on each call and not stored, so there is no copy here to
    // keep in step.
    return !Hall().bSkillPowerUpSwitchOn;
}

bool SkillPowerupTapPanel::IsCandidate(const QFUnitInstance& hero, const QFUnitInstance* target, bool tellsWhy) const {
    if (!IsCancelling()) return GrowthSubTabPanel::IsCandidate(hero, target, tellsWhy);
    // Without a target the hero is judged as a target itself. With one, the target is asked
    // whether it can use this hero as material.
    return target ? target->canSkillPowerupCancelWith(hero, tellsWhy) : hero.canSkillPowerupCancel(tellsWhy);
}

int32_t SkillPowerupTapPanel::Cost() const {
    const GeneralProtocol& general = *Game::RSC().general;
    // Without a target the price is 0, whichever way the switch stands.
    if (!TargetUnit()) return 0;
    return IsCancelling() ? general.unit_advanced_skill_cancel_cost : general.unit_advanced_skill_cost;
}

// What the hero does not have yet is the more interesting one.
void SkillPowerupTapPanel::TakeTarget(const Hero& hero) {
    // This is set before the base class takes the hero, so that anything drawn from there on
    // already has the right form. A hero that is already awakened starts with its natural form.
    readsAwakened_ = !hero->IsAdvanced();
    GrowthSubTabPanel::TakeTarget(hero);
}

void SkillPowerupTapPanel::Read(bool awakened) {
    if (!TargetUnit()) return;
    readsAwakened_ = awakened;
    // Reading the other form changes neither price nor titles, so the forms alone are redrawn.
    ShowForms();
}

// --- What it shows

void SkillPowerupTapPanel::ShowInfo() {
    const bool isBack = IsCancelling();
    SetTextById("00Title/01Text",
                isBack ? "SkillPowerupTapPanel_SkillPowerUpCancel" : "SkillPowerupTapPanel_SkillPowerUp");
    SetTextById("Text_Empty",
                isBack ? "SkillPowerupTapPanel_SelectAdvanceCancelHero" : "SkillPowerupTapPanel_SelectAdvanceHero");
    SetTextById(std::string(awakentab::kButton) + "/Text", isBack ? "Common_AdvanceCancel" : "Common_Advance");
    SetText("02Info/Arrow", isBack ? "◀" : "▶");
    Says::On(Get("02Info/Arrow"), isBack ? "comes back from" : "becomes");
    Get<CurrencyText>(std::string(awakentab::kButton) + "/CurrencyText").SetCost(QFGoodsType::Type::GOLD, Cost());

    SetText("Text_UsedUp",
            Material() ? LocalizedText::Get("SkillPowerupTapPanel_UsedUp", Material()->RSC()->field_name) : "");

    const bool hasHero = TargetUnit() != nullptr;
    SetActive("Text_Empty", !hasHero);
    SetActive("02Info", hasHero);
    SetActive("InfoBox", hasHero);
    // ShowForms dereferences the target. Without one, the page is cleared so that the last hero's
    // skill does not linger.
    hasHero ? ShowForms() : page_.Clear();
}

void SkillPowerupTapPanel::ShowForms() const {
    const QFUnitInstance& hero = *TargetUnit();
    const auto show = [&](std::string_view slot, bool awakened) {
        auto& icon = Get(slot).GetOrAddComponent<SkillIcon>();
        SkillForm::Of(hero, awakened).ShowOn(icon, hero, awakentab::kIconSize);
        icon.MarkAwaken(awakened);
        // Exactly one of the two icons is marked as selected: with readsAwakened_ true, it is the
        // second.
        icon.MarkSelect(awakened == readsAwakened_);
    };
    show(awakentab::kNatural, false);
    show(awakentab::kAwakened, true);
    const SkillForm form = SkillForm::Of(hero, readsAwakened_);
    // A form can hold an active or a passive skill, and each kind is shown only if it is there.
    if (form.active) page_.Show(*form.active, hero);
    if (form.passive) page_.Show(*form.passive, hero);
}

// --- Awakening it, or taking that back

void SkillPowerupTapPanel::AskToGrow() {
    using enum HeroLoss::DestroyType;
    // The kind of loss follows the switch, so the warning fits the direction. No second popup
    // comes after it: its callback goes straight to Execute.
    UnitDestroyPopupState::AskIfNeeded({.items = {Material()},
                                        .tType = IsCancelling() ? Unit_AdvanceCancel : Unit_Advance,
                                        .nValue = Cost(),
                                        .onCallBack = [tab = Ref(this)] {
                                            if (tab) tab->Execute();
                                        }});
}

QFNetResultPtr SkillPowerupTapPanel::SendRequest() {
    // The switch is read once more at sending, and its position at that moment picks the request.
    return IsCancelling() ? QFNetwork::RequestPacket<QFReqUnitAwakenCancel>(TargetUnit()->id, Material()->id)
                          : QFNetwork::RequestPacket<QFReqUnitAwaken>(TargetUnit()->id, Material()->id);
}

void SkillPowerupTapPanel::ShowResult(const std::any& result) {
    // Both requests have to answer with a Hero, or the cast throws. The popup works out the
    // direction from the hero's new state.
    Game::Push<SkillUpgradeDisplayPopupState>({std::any_cast<const Hero&>(result)});
    QFSound::PlaySE("request05");
}

}  // namespace gh
