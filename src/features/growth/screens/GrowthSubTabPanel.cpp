#include "features/growth/screens/GrowthSubTabPanel.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/Control.h"
#include "features/growth/HeroPowerUpTabStateInfo.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/TakingOff.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

constexpr std::string_view kTargetSlot = "01Target/Target_Button";

}  // namespace

GrowthSubTabPanel::GrowthSubTabPanel(const Kind& kind) : kind(kind), m_materialUnit(kind.materialSlots.size()) {}

// --- Its life

void GrowthSubTabPanel::init(AbstractTabPanel& owner) {
    AbstractTabPanel::init(owner);
    HelpPopupState::SetHelpBtn(&Object(), "00Title/HelpButton", kind.help, "00Title/01Text");
    BindTap(kTargetSlot, [this] {
        if (status != Status::ChoiceTarget) ToInitState();
    });
    for (size_t slot = 0; slot < m_materialUnit.size(); ++slot)
        BindTap(kind.materialSlots[slot], [this, slot] { OnMaterialSlot(slot); });
    BindTap(kind.growButton, [this] { Grow(); }, kChoose);
}

void GrowthSubTabPanel::open() {
    AbstractTabPanel::open();
    ToInitState();
}

void GrowthSubTabPanel::hide() {
    if (UnitScrollList* list = UnitList()) list->StopDelegateRoutine();
    AbstractTabPanel::hide();
}

void GrowthSubTabPanel::ToInitState() {
    m_targetUnit = nullptr;
    RemoveMaterials();
    status = Status::ChoiceTarget;
    update();
}

HeroPubUIPopupState& GrowthSubTabPanel::Hall() const {
    return Game::Popup<HeroPubUIPopupState>();
}

UnitScrollList* GrowthSubTabPanel::UnitList() const {
    return Hall().UnitList();
}

std::string GrowthSubTabPanel::Tip() const {
    return LocalizedText::Get(kind.tip);
}

bool GrowthSubTabPanel::IsFilterOn() const {
    return UserDataManager::CurrentUserData()->heroPowerUpTabState_info->GetbFilterOn(subTab);
}

// --- Drawing

void GrowthSubTabPanel::update() {
    ShowSlots();
    Hall().UpdateList();
    if (UnitScrollList* list = UnitList()) {
        list->SetIconInfoTapDelegate({this, &GrowthSubTabPanel::OnHero});
        list->ResetIconInfoFilterDelegate({this, &GrowthSubTabPanel::Mark});
    }
    ShowControls();
    ShowInfo();
}

void GrowthSubTabPanel::ShowHero(const ScreenPart& slot, std::string_view icon, const Hero& hero) {
    slot.Get<UnitIcon>(icon).SetUnit(hero);
    slot.SetActive("Text", !hero);
}

void GrowthSubTabPanel::ShowSlots() const {
    ShowHero(ObjectPart(Get(kTargetSlot)), "Target_Hero", m_targetUnit);
    const std::string_view freeSlot = FreeSlotKey();
    for (size_t slot = 0; slot < m_materialUnit.size(); ++slot) {
        const ObjectPart frame(Get(kind.materialSlots[slot]));
        ShowHero(frame, "Material_Hero", m_materialUnit[slot]);
        frame.SetTextById("Text", freeSlot);
    }
}

// Whom the target lacks is told before the player looks for them among the dimmed heroes.
bool GrowthSubTabPanel::IsSomebodyLacking() const {
    if (status != Status::ChoiceMaterial) return false;
    const auto* heroes = UnitManager::GetUnitDic(UserStat::MyStat().Userid);
    return !heroes || std::ranges::none_of(heroes->Values(),
                                           [this](const Hero& hero) { return Accepts(*hero, /*tellsWhy=*/false); });
}

std::string_view GrowthSubTabPanel::FreeSlotKey() const {
    return IsSomebodyLacking() ? "GrowthSubTabPanel_NoMaterial" : "Common_SelectMaterial";
}

// The slot that the next hero goes to is lit.
void GrowthSubTabPanel::ShowControls() const {
    using enum Status;
    const auto show = [this](std::string_view slot, bool isEnabled, bool isLit) {
        Get<Control>(slot).SetControlIsEnabled(isEnabled);
        SetActive(std::string(slot) + "/Light", isLit);
    };
    const bool choosesMaterial = status == ChoiceMaterial || status == After_ChooseMaterial;
    show(kTargetSlot, status != Growing, status == ChoiceTarget);
    const auto free = std::ranges::find(m_materialUnit, nullptr) - m_materialUnit.begin();
    for (size_t slot = 0; slot < m_materialUnit.size(); ++slot)
        show(kind.materialSlots[slot], choosesMaterial, choosesMaterial && std::cmp_equal(slot, free));
    CloseFor(kind.growButton, status == ChoiceTarget     ? LocalizedText::Get("GrowthSubTabPanel_ChooseTarget")
                              : IsSomebodyLacking()      ? LocalizedText::Get("GrowthSubTabPanel_NobodyFits")
                              : status == ChoiceMaterial ? LocalizedText::Get("GrowthSubTabPanel_ChooseMaterial")
                                                         : "");
}

// After the hall's own marks.
void GrowthSubTabPanel::Mark(UnitIconInfo& entry) const {
    const Hero& hero = entry.m_unit;
    if (!hero) return;
    entry.bSelect = false;
    entry.bTarget = hero == m_targetUnit;
    entry.bMaterial = std::ranges::count(m_materialUnit, hero) > 0;
    entry.bLock = hero->isLock;
    entry.bBlind = status != Status::Growing && !Accepts(*hero, /*tellsWhy=*/false);
    const auto worn = hero->WornPieces();
    entry.SetEquip(std::ranges::any_of(worn, [](const auto* piece) { return piece != nullptr; }));
}

// --- Choosing

bool GrowthSubTabPanel::IsCandidate(const QFUnitInstance& hero, const QFUnitInstance* target, bool tellsWhy) const {
    return target ? (target->*kind.withMaterial)(hero, tellsWhy) : (hero.*kind.asTarget)(tellsWhy);
}

// Where nobody is used up for the target, the next choice takes its place.
bool GrowthSubTabPanel::Accepts(const QFUnitInstance& hero, bool tellsWhy) const {
    return IsCandidate(hero, m_materialUnit.empty() ? nullptr : m_targetUnit.get(), tellsWhy);
}

bool GrowthSubTabPanel::IsMaterialExist() const {
    return m_materialUnit.empty() ? m_targetUnit != nullptr : m_materialUnit.front() != nullptr;
}

void GrowthSubTabPanel::Choose(const Hero& hero) {
    if (!hero || status == Status::Growing) return;
    if (hero == m_targetUnit) return ToInitState();
    const auto chosen = std::ranges::find(m_materialUnit, hero);
    if (chosen != m_materialUnit.end()) return OnMaterialSlot(chosen - m_materialUnit.begin());

    if (!Accepts(*hero, /*tellsWhy=*/true)) return;
    status == Status::ChoiceTarget || m_materialUnit.empty() ? TakeTarget(hero) : TakeMaterial(hero);
}

void GrowthSubTabPanel::TakeTarget(const Hero& hero) {
    m_targetUnit = hero;
    status = m_materialUnit.empty() ? Status::After_ChooseMaterial : Status::ChoiceMaterial;
    QFSound::PlaySE(kClick);
    std::erase(UnitDB::Instance().newUnitSet, hero);
    TellOfParty(*hero);
    update();
}

void GrowthSubTabPanel::AddMaterial(const Hero& hero) {
    const auto free = std::ranges::find(m_materialUnit, nullptr);
    if (free != m_materialUnit.end()) {
        *free = hero;
    } else if (m_materialUnit.size() == 1) {
        m_materialUnit.front() = hero;
    }
    status = Status::After_ChooseMaterial;
    QFSound::PlaySE(kClick);
    std::erase(UnitDB::Instance().newUnitSet, hero);
    TellOfParty(*hero);
    update();
}

void GrowthSubTabPanel::TellOfParty(const QFUnitInstance& hero) const {
    if (std::ranges::count(UsedUp(), &hero, &Hero::get) > 0) UsedUpHeroes::TellOfParty(hero);
}

void GrowthSubTabPanel::RemoveMaterials() {
    std::ranges::fill(m_materialUnit, nullptr);
}

// The later ones move up.
void GrowthSubTabPanel::OnMaterialSlot(size_t slot) {
    if (!m_materialUnit[slot]) return;
    m_materialUnit.erase(m_materialUnit.begin() + static_cast<ptrdiff_t>(slot));
    m_materialUnit.emplace_back();
    status = IsMaterialExist() ? Status::After_ChooseMaterial : Status::ChoiceMaterial;
    QFSound::PlaySE(kClick);
    update();
}

// --- Growing

bool GrowthSubTabPanel::Grow() {
    if (!TakingOff::HasGold(Cost())) return false;
    if (UnitScrollList* list = UnitList()) list->PrevScrollPosition = list->scrollList().ScrollPosition2();
    AskToGrow();
    return true;
}

std::vector<GrowthSubTabPanel::Hero> GrowthSubTabPanel::UsedUp() const {
    if (m_materialUnit.empty()) return {m_targetUnit};
    std::vector<Hero> heroes = m_materialUnit;
    std::erase(heroes, nullptr);
    return heroes;
}

void GrowthSubTabPanel::Execute() {
    if (!Hall().IsOpen()) return;
    const auto again = [tab = Ref(this)] {
        if (tab) tab->Execute();
    };
    if (!HeroPubUIPopupState::DestroyUnitExcludeParty(UsedUp(), again)) return;

    Hall().callbackAction = [tab = Ref(this)](const std::any& result) {
        if (tab) tab->OnReply(result);
    };
    SendRequest()->delSuccessCallback = [](QFNetResult& result) {
        if (result.isSucces) return;
        Game::Popup<HeroPubUIPopupState>().callbackAction = nullptr;  // It must not run after a later request.
        Game::PopSubGameState(HeroPubUIPopupState::kId, false);
    };
    status = Status::Growing;
    update();
}

// Without a result there is nothing to show: the player no longer has the hero whom the reply tells of.
void GrowthSubTabPanel::OnReply(const std::any& result) {
    if (result.has_value()) {
        ShowResult(result);
        GoOn();
    } else {
        ToInitState();
    }
    Hall().SetUnitListReflesh();
}

}  // namespace gh
