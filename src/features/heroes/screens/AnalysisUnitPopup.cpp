/*
 * Shows how the chosen hero's stats would change with another piece of equipment or another jewel.
 * Each StatsWith puts the candidate on the real hero, reads the totals and undoes every step
 * before it returns. Both ShowPopup overloads start with Open, which drops the previous candidate.
 * Only the one for equipment then keeps a new candidate, which LateUpdate compares again whenever
 * the hero's card changes.
 */
#include "features/heroes/screens/AnalysisUnitPopup.h"

#include <utility>

#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

const TemplateComponent<AnalysisUnitPopup> registered("AnalysisUnitPopup");

}  // namespace

QFUnitInstance* AnalysisUnitPopup::Hero() const {
    return parentTab ? parentTab->SelectedUnit().get() : nullptr;
}

// --- The comparison

StatSheet::Values AnalysisUnitPopup::StatsWith(QFUnitInstance& hero, const Piece& candidate) {
    // Without its data row the candidate has no type to look up a slot by, so the totals come back
    // unchanged.
    if (!candidate->RSC()) return StatSheet::TotalsOf(hero);
    const Piece worn = hero.GetEquipment(RowOf(*candidate).Type());
    // The worn piece comes off before the candidate goes on, and the undoing runs in reverse, so
    // the slot ends up with what it held.
    if (worn) hero.SetEquipment(worn, false);
    hero.SetEquipment(candidate, true);
    const StatSheet::Values values = StatSheet::TotalsOf(hero);
    hero.SetEquipment(candidate, false);
    if (worn) hero.SetEquipment(worn, true);
    return values;
}

StatSheet::Values AnalysisUnitPopup::StatsWith(QFUnitInstance& hero, Equipment::EQUIPMENT_TYPE type,
                                               const Jewel& candidate) {
    const Piece piece = hero.GetEquipment(type);
    const int32_t socket = piece ? piece->GetAvailableSocketIndex(*candidate) : QFEquipmentInstance::NotAvailableSocket;
    if (socket == QFEquipmentInstance::NotAvailableSocket) return StatSheet::TotalsOf(hero);
    // Read before any jewel is moved: the shape as it was decides at the end whether the socket
    // has to be reverted to rainbow.
    const auto shape = piece->GetSocketShape(socket);
    const Jewel old = piece->GetJewel(socket);
    if (old) piece->UnEquipJewel(socket);
    piece->EquipJewel(candidate);
    const StatSheet::Values values = StatSheet::TotalsOf(hero);
    piece->UnEquipJewel(candidate.get());
    if (old) piece->EquipJewel(old);
    if (shape == gh::Jewel::JEWEL_SHAPE::RAINBOW) piece->RevertRainbowSocket(socket);
    return values;
}

// --- The popup

void AnalysisUnitPopup::Open(HeroManageTabPanel& owner, std::function<void()> onClosed) {
    parentTab = owner;
    m_closeCallback = std::move(onClosed);
    // Stays null for a jewel, which keeps LateUpdate from comparing.
    m_targetEquip = nullptr;
    Object().SetActive(true);
    BindClick("closeButton", &AnalysisUnitPopup::OnCloseButton);
    if (Hero()) SetUnit(*Hero());
}

void AnalysisUnitPopup::ShowPopup(HeroManageTabPanel& owner, const Piece& candidate, std::function<void()> onClosed) {
    Open(owner, std::move(onClosed));
    m_targetEquip = std::make_shared<QFEquipmentInstance>();
    m_targetEquip->Copy(*candidate);
    ComparePiece();
}

void AnalysisUnitPopup::ShowPopup(HeroManageTabPanel& owner, const Jewel& candidate, Equipment::EQUIPMENT_TYPE type,
                                  std::function<void()> onClosed) {
    Open(owner, std::move(onClosed));
    if (QFUnitInstance* hero = Hero()) SetUI(StatSheet::TotalsOf(*hero), StatsWith(*hero, type, candidate));
}

void AnalysisUnitPopup::ComparePiece() {
    if (QFUnitInstance* hero = Hero()) SetUI(StatSheet::TotalsOf(*hero), StatsWith(*hero, m_targetEquip));
}

void AnalysisUnitPopup::SetUnit(const QFUnitInstance& hero) const {
    const bool isBlessingSeen =
        UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::BLESS_EFFECT_STOP_HERO_ICON);
    // The level is green while the hero has breakouts and is below max_lv: with one breakout, 30
    // of 40 is green and 40 of 40 is yellow.
    const bool hasMore = hero.Breakout_Cnt() > 0 && hero.lv != hero.max_lv;
    SetText("Text_HeroName", hero.GetName());
    SetText("HeroGrade", UnitIcon::QualityStr(hero, isBlessingSeen));
    SetText("Text_Level", Format("[#B4966EFF]{0} [{1}]{2}/{3}", LocalizedText::Get("Common_Level"),
                                 hasMore ? "#42FF16FF" : "#FFFF00FF", hero.lv, hero.UnitMaxLv()));
}

void AnalysisUnitPopup::SetUI(const StatSheet::Values& before, const StatSheet::Values& after) {
    card_.CatchUp(Hero());
    StatSheet(Get("Stats"), {}).ShowChange(before, after);
}

void AnalysisUnitPopup::LateUpdate() {
    if (!m_targetEquip || !card_.HasChanged(Hero())) return;
    // The card has changed, so the awakened skills are renewed before the totals are read.
    Hero()->UpdateAwakendSkill();
    ComparePiece();
}

// Does not run the close callback; that is left to the close button.
void AnalysisUnitPopup::HidePopup() {
    Object().SetActive(false);
    m_targetEquip = nullptr;
}

void AnalysisUnitPopup::OnCloseButton() {
    HidePopup();
    // The member is emptied before the call, so the callback runs at most once and may itself open
    // the popup with a new one.
    if (const auto onClosed = std::exchange(m_closeCallback, nullptr)) onClosed();
}

}  // namespace gh
