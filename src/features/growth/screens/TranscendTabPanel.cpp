/*
 * Lets a hero transcend by using up another, and shows beforehand what that changes. Preview
 * computes the step from the chosen pair, and the price, the rows, the question and the extra
 * warning are all drawn from it. After the yes in TranscendPopupState, Execute may ask a second
 * time before the base class goes on.
 */
#include "features/growth/screens/TranscendTabPanel.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/growth/requests/QFReqUnitBreakout.h"
#include "features/growth/screens/EvolutionUIPopupState.h"
#include "features/growth/screens/TranscendPopupState.h"
#include "features/heroes/screens/sheet/GrowthTexts.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace transcendtab {

constexpr std::string_view kSlots[] = {"01Target/Material_Button"};
constexpr GrowthSubTabPanel::Kind kKind{.help = HelpPopupState::MenuIndex::Hero_Trance,
                                        .tip = "HeroPubUIPopupState_Tip_HeroBreakOut",
                                        .growButton = "03Transcend/Transcend_Button",
                                        .materialSlots = kSlots,
                                        .asTarget = &QFUnitInstance::canTranscend,
                                        .withMaterial = &QFUnitInstance::canTranscendWith};

// Pairs a row with the getter for its value, so that one loop can read the same stat from the hero
// and from the preview.
struct Stat {
    std::string_view row;
    int32_t (BaseAbility::*value)() const;
};
constexpr Stat kStats[] = {{"01ATT", &BaseAbility::ATK_UI},
                           {"02DEF", &BaseAbility::DEF_UI},
                           {"03HP", &BaseAbility::FULL_HP_UI},
                           {"04Speed", &BaseAbility::ATB_SPEED}};

}  // namespace transcendtab
}  // namespace

TranscendTabPanel::TranscendTabPanel() : GrowthSubTabPanel(transcendtab::kKind) {}

std::optional<Transcendence> TranscendTabPanel::Preview() const {
    // The step needs both heroes and is computed anew on each call, so it cannot lag behind a
    // changed choice.
    if (!TargetUnit() || !Material()) return {};
    return Transcendence::Of(TargetUnit(), Material());
}

int32_t TranscendTabPanel::Cost() const {
    const auto preview = Preview();
    return preview ? preview->cost : 0;
}

// --- What it shows

// Until the material is chosen, only what its kind of step can change is there.
void TranscendTabPanel::ShowInfo() {
    const Hero& hero = TargetUnit();
    const auto preview = Preview();
    Get<CurrencyText>("03Transcend/Transcend_Button/CurrencyText").SetCost(QFGoodsType::Type::GOLD, Cost());
    SetActive("02Info/Text_Empty", !hero);
    SetActive("02Info/Changes", hero != nullptr);
    if (!hero) return;

    // The right-hand column shows "-" until there is a result to read from.
    const auto next = [&](const auto& text) { return preview ? text(*preview->result) : std::string("-"); };
    // This decides the rows only while no material is chosen. If the maximum is 5, a hero with 4
    // breakouts shows the level row and one with 5 shows the stat rows. With a preview, the step
    // itself decides.
    const bool hasAllLevels = hero->Breakout_Cnt() >= Game::RSC().general->max_breakout_cnt;
    // The hero's present level stands on both sides, and only the limit comes from the grown hero:
    // 40/60 might become 40/65.
    const auto level = [&](const QFUnitInstance& grown) { return Format("{0}/{1}", hero->lv, grown.max_lv); };
    ShowChange("Transcend", true, GrowthTexts::Transcendence(*hero), next(GrowthTexts::Transcendence));
    ShowChange("Level", preview ? preview->AddsLevels() : !hasAllLevels, level(*hero), next(level));
    for (const transcendtab::Stat& stat : transcendtab::kStats) {
        const auto value = [&](const QFUnitInstance& grown) {
            // The stat is a pointer to a member function, so it is called on the base ability of
            // whichever hero is passed in.
            return Format("{0}", (grown.ability.baseAbility.*stat.value)());
        };
        ShowChange(stat.row, preview ? preview->AddsStats() : hasAllLevels, value(*hero), next(value));
    }
}

void TranscendTabPanel::ShowChange(std::string_view row, bool isShown, std::string_view now,
                                   std::string_view next) const {
    const std::string path = Format("02Info/Changes/{0}", row);
    SetActive(path, isShown);
    SetText(path + "/Now", now);
    SetText(path + "/Next", next);
}

// --- Transcending

void TranscendTabPanel::AskToGrow() {
    // The preview is dereferenced unchecked, so target and material must both be chosen before
    // this is called.
    Game::Push<TranscendPopupState>({.step = *Preview(), .m_yesCallback = [tab = Ref(this)] {
                                         if (tab) tab->Execute();
                                     }});
}

void TranscendTabPanel::Execute() {
    // The callback of the first popup arrives here. An ordinary step goes straight on to the base
    // class, while one marked as over-transcending needs another yes.
    if (!Preview()->isOverTranscend) return GrowthSubTabPanel::Execute();
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "TranscendTabPanel_NoticeOverTranscend", "Common_No",
                                                "Common_Yes", GameUI::Final([tab = Ref(this)] {
                                                    // The base version is named outright. A plain
                                                    // Execute would come back to this override and ask
                                                    // the same question again.
                                                    if (tab) tab->GrowthSubTabPanel::Execute();
                                                }));
}

QFNetResultPtr TranscendTabPanel::SendRequest() {
    return QFNetwork::RequestPacket<QFReqUnitBreakout>(TargetUnit()->id, Material()->id);
}

void TranscendTabPanel::ShowResult(const std::any& result) {
    // The cast throws unless the result holds a TranscendedHero.
    Game::Push<EvolutionUIPopupState>(std::any_cast<const TranscendedHero&>(result));
    QFSound::PlaySE("request06");
}

}  // namespace gh
