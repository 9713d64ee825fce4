/*
 * Shows the chosen hero's portrait, growth, class and stats, and handles the buttons for
 * representing, locking, selling, reviewing, costumes and runes. The page keeps no hero of its
 * own: it asks the parent tab for the selection each time. Everything is redrawn through update,
 * which GameLoop calls when the card watch sees a change. The toggles act after a short delay, and
 * a sale reports back through a callback, so these paths hold weak references and check them
 * before touching the page.
 */
#include "features/heroes/screens/HeroInfoTabPanel.h"

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/UnitEffect.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/Toggle.h"
#include "engine/scene/Template.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/screens/HeroCostumePopupState.h"
#include "features/growth/screens/SalePopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/heroes/screens/sheet/GrowthTexts.h"
#include "features/heroes/screens/sheet/HeroDisplay.h"
#include "features/heroes/screens/sheet/SkillRows.h"
#include "features/reviews/screens/UnitReviewExtendPopupState.h"
#include "features/runes/screens/RuneFilterUnitSubPopup.h"
#include "features/social/QFSocial.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

constexpr std::string_view kInfoPortrait = "01HeroInfo/Hero_Icon", kStatList = "HeroInfo_ScrollList",
                           kModelView = "05Popup_UnitModel", kRepresentToggle = "01HeroInfo/Represent_Button",
                           kLockToggle = "04Right_Controls/Lock_Button",
                           kCostumeButton = "04Right_Controls/Costume_Button",
                           kRuneButton = "04Right_Controls/Rune_Button";

// The two strings of a pair differ by a trailing space, a missing prefix or a missing letter.
// Tidying them would change which objects are looked up.
constexpr StatSheet::OddPath kInfoOddPaths[] = {
    {"02SpecialInfo/00CriHitResistance", "02SpecialInfo/00CriHitResistance "},
    {"02SpecialInfo/04PenetrationResistance", "02SpecialInfo/PenetrationResistanc"},
    {"02SpecialInfo/04PenetrationResistance_Num", "02SpecialInfo/04PenetrationResistanc_Num"},
};

// A toggle switches itself after its handler has run, so what follows from the switch waits this long.
constexpr float kUntilSwitched = 0.1f;

HeroPubUIPopupState& HeroHall() {
    return Game::Popup<HeroPubUIPopupState>();
}

std::string Captioned(std::string_view key, std::string_view value) {
    return Format("[#C5966B]{0} {1}", LocalizedText::Get(key), value);
}

// The sale itself refuses more than this.
bool IsWorthKeeping(const QFUnitInstance& hero) {
    using enum Unit::PurposeType;
    const bool isRare =
        hero.Purpose() == HERO_LEGEND || hero.Purpose() == HERO_GOD || SkillRows::IsMaterialMonster(hero);
    const bool isOnDuty = hero.IsExploring() || hero.IsInGuildBattleDefenceParty() || hero.IsInGuildBattleSetParty() ||
                          hero.IsInArenaDefenceParty() || UnitManager::IsRepresentUnit(hero.id);
    // Any single reason in these groups is enough to count the hero as worth keeping.
    const bool hasValuables = hero.JewelLegendSkillCount() != 0 || hero.hasLockedequiped_weapon() ||
                              hero.hasLockedequiped_armor() || hero.hasLockedequiped_accessory();
    return isRare || isOnDuty || hero.isLock || hasValuables || hero.TotalBreakOutAcitveCount() > 0;
}

}  // namespace

// --- Its life

void HeroInfoTabPanel::init(AbstractTabPanel& owner) {
    AbstractTabPanel::init(owner);
    Get<UnitIcon>(kInfoPortrait).SetUseObjectPool(false);
    InitInfoList();
    BindTap("05Popup_UnitModel/02Cancel_Button", &HeroInfoTabPanel::CloseModelView);
    BindTap("01HeroInfo/HeroInfoFrame", &HeroInfoTabPanel::OnDetailButton);
    BindTap(kRepresentToggle, &HeroInfoTabPanel::OnRepresentButton);
    BindTap(kLockToggle, &HeroInfoTabPanel::OnLockButton);
    BindTap("04Right_Controls/Sell_Button", &HeroInfoTabPanel::OnSellButton);
    BindClick("04Right_Controls/Review_Button", &HeroInfoTabPanel::OnReviewButton);
    BindTap(kCostumeButton, &HeroInfoTabPanel::OnCostumeButton);
    BindTap(kRuneButton, &HeroInfoTabPanel::OnRuneButton);
    // The figure's view starts closed, whatever state its template was in.
    CloseModelView();
}

// Empties the list, adds one copy of the stat template and binds stats_ to it. The new copy is the
// last child of the list's mover, hence back(). If nothing could be added, stats_ is left as it
// was.
void HeroInfoTabPanel::InitInfoList() {
    ScrollList& list = Get<ScrollList>(kStatList);
    list.Clear(RemovedRow::Destroy);
    const auto sheet = ContentsManager::Load<Template>("Prefabs/ListItems/HeroPub_InfoListItemContainer");
    if (list.AppendNew(sheet.get())) stats_ = StatSheet(*list.Mover().Children().back(), kInfoOddPaths);
}

void HeroInfoTabPanel::open() {
    AbstractTabPanel::open();
    // On a visit to another player the controls that change a hero are hidden.
    SetActive("04Right_Controls", QFSocial::isHome);
    CloseFor(kRepresentToggle, QFSocial::isHome ? "" : LocalizedText::Get("HeroInfoTabPanel_OthersHero"));
    Get<ScrollList>(kStatList).SetScrollPosition(0);
    update();
    HeroHall().ResetDefaultTapDelegate();
}

// The update catches the watch up, so one change leads to one redraw and not to one on each pass.
void HeroInfoTabPanel::GameLoop() {
    if (cardWatch_.HasChanged(SelectedUnit().get())) update();
}

void HeroInfoTabPanel::hide() {
    AbstractTabPanel::hide();
    HideRuneFilter();
}

void HeroInfoTabPanel::destroy() {
    Get<UnitIcon>(kInfoPortrait).Clear();
    // The model goes before the base class takes the panel down, while the view can still be
    // looked up.
    CloseModelView();
    if (runeFilterUI) runeFilterUI->Clear();
    AbstractTabPanel::destroy();
}

// None if the parent is not the hero management tab, and also if no hero is chosen.
std::shared_ptr<QFUnitInstance> HeroInfoTabPanel::SelectedUnit() const {
    const auto* manageTab = dynamic_cast<HeroManageTabPanel*>(parentTabPanel.get());
    return manageTab ? manageTab->SelectedUnit() : nullptr;
}

UnitScrollList* HeroInfoTabPanel::UnitList() const {
    const auto* manageTab = dynamic_cast<HeroManageTabPanel*>(parentTabPanel.get());
    return manageTab ? manageTab->UnitList() : nullptr;
}

// --- Showing the hero

void HeroInfoTabPanel::update() {
    // Has to run first, as it may clear or change the selection that the next line reads.
    ForgetLostHero();
    const auto hero = SelectedUnit();
    // Done even when there is no hero. Otherwise the watch would go on reporting a change, and
    // GameLoop would call this method again and again.
    cardWatch_.CatchUp(hero.get());
    HideRuneFilter();
    if (!hero) return;
    ShowHero(hero);
    ShowClass(*hero);
    stats_.ShowOwnAndBonus(*hero);
    ShowControls(*hero);
}

// It may have been sold or used up on another screen.
void HeroInfoTabPanel::ForgetLostHero() {
    const auto hero = SelectedUnit();
    // Checked at home only: a hero seen on a visit is not among the player's own and would be
    // dropped at once.
    if (!QFSocial::isHome || !hero || UnitManager::GetUnit(hero->id, UserStat::MyStat().Userid)) return;
    if (!HeroHall().IsOpen()) return;
    // The lost hero is let go before the hall picks its default one.
    HeroHall().SetSelectedUnit(nullptr);
    HeroHall().TapDefaultIcon();
}

void HeroInfoTabPanel::ShowHero(const std::shared_ptr<QFUnitInstance>& hero) {
    UnitIcon& icon = Get<UnitIcon>(kInfoPortrait);
    icon.SetUnit(hero);
    icon.SetSize(145, 145);

    const ObjectPart info(Get("01HeroInfo"));
    info.SetText("Name_Text", hero->GetName());
    // The rate is a fraction: 0.25 fills a quarter of the bar and reads as 25%.
    info.Get<ProgressBar>("GaugeBar").value = hero->GetEXP_Rate_UI();
    info.SetText("GaugeBar/EXP_TextNum", Format("{0:F0}%", hero->GetEXP_Rate_UI() * 100));
    info.SetText("Level_Text", Captioned("Common_Level", GrowthTexts::Level(*hero)));
    info.SetText("Transcend_Text", Captioned("Common_Transend", GrowthTexts::Transcendence(*hero)));
}

void HeroInfoTabPanel::ShowClass(const QFUnitInstance& hero) {
    HeroDisplay::ShowClassIcon(Get("01HeroInfo/01ClassIcon"), hero.Row());
    SetText("01HeroInfo/Class_Text", UnitSys::CLASS_NAME(hero.Row()));
}

void HeroInfoTabPanel::ShowControls(const QFUnitInstance& hero) {
    Get<Toggle>(kRepresentToggle).ShowOn(UnitManager::IsRepresentUnit(hero.id));
    Get<Toggle>(kLockToggle).ShowOn(hero.isLock);
    SetSellBtnActive();

    const CostumeManager& costumes = Game::costumeManager();
    const ObjectPart costumeButton(Find(kCostumeButton)), runeButton(Find(kRuneButton));
    // The grey frames do not stop a tap. The handlers of both buttons test the same conditions
    // again and answer with a message.
    costumeButton.SetActive("Frame_Disabled", !costumes.IsHaveCostumeBynUnitRscId(hero.rsc_id));
    costumeButton.SetActive("New_icon", costumes.IsNewCostumeMarkByUnitRscId(hero.rsc_id));
    runeButton.SetActive("Frame_Disabled", !hero.IsRuneSpaceOpenUnit());
}

void HeroInfoTabPanel::SetSellBtnActive() {
    const auto hero = SelectedUnit();
    // Without a hero the grey frame is off.
    SetActive("04Right_Controls/Frame_Disabled", hero && IsWorthKeeping(*hero));
}

void HeroInfoTabPanel::HideRuneFilter() {
    if (runeFilterUI) runeFilterUI->Hide();
}

// --- The model view

bool HeroInfoTabPanel::IsbActiveModelView() const {
    const GameObject* view = Find(kModelView);
    return view && view->ActiveSelf();
}

void HeroInfoTabPanel::OnDetailButton() {
    const auto hero = SelectedUnit();
    // A tap while the view is already open is ignored, so the figure is not built a second time.
    if (!hero || IsbActiveModelView()) return;
    const ObjectPart view(Get(kModelView));
    view.RootObj()->SetActive(true);
    view.SetText("01Title/01Text", hero->GetName());
    view.SetText("01Title/02Text_Star", UnitIcon::QualityStr(*hero, /*isBlessEffectOff=*/true));

    UnitActor& actor = model_.Show(hero->ImgId(), ActorSetting::UI_IDLE, view.Get("03Model"));
    actor.Object().name = "actor";
    // Not each actor has an effect part, so it is tested before the auras are set.
    if (UnitEffect* auras = actor.GetUT())
        auras->SetAuraShow(hero->CanAuraBody(), hero->CanAuraWeapon(), hero->CanAuraBless());
}

void HeroInfoTabPanel::CloseModelView() {
    model_.Clear();
    SetActive(kModelView, false);
}

// --- The toggles. A refusal switches one on, so that the tap leaves it off.

void HeroInfoTabPanel::OnRepresentButton() {
    const auto hero = SelectedUnit();
    // Held as a reference that can be tested, since the panel may be gone by the time the delayed
    // action runs.
    const Ref<Toggle> toggle = Get<Toggle>(kRepresentToggle);
    if (!hero || !hero->canRepresentUnit(/*disableUI=*/true)) return toggle->ShowOn(true);

    const auto choose = [toggle, id = hero->id] {
        QFSound::PlaySE(kChoose);
        if (toggle) toggle->ShowOn(true);  // Only another hero can take the place.
        // A hero who already represents the player only gets the message; no new choice is made.
        if (!UnitManager::IsRepresentUnit(id)) return UnitManager::SetRepresentUnit(id);
        GameUI::ToastPopupMessegeWithTextID("HeroInfoTabPanel_RepresentUnit");
    };
    GameUI::DelayedAction(choose, kUntilSwitched);
}

void HeroInfoTabPanel::OnLockButton() {
    const auto hero = SelectedUnit();
    Toggle& toggle = Get<Toggle>(kLockToggle);
    if (!hero || !hero->canLock(/*disableUI=*/true)) return toggle.ShowOn(true);

    // Worked out before the toggle switches itself: off now means that the tap asks for a lock.
    // Read after the delay, it would give the opposite. The id is kept as well, because another
    // hero may be chosen in the meantime.
    const auto lock = [self = Ref(this), id = hero->id, isLock = !toggle.IsOn()] {
        UnitManager::SetLockUnit(id, isLock);
        HeroHall().ResetDefaultTabAndFilterDelegate();
        // A lock is one of the reasons to keep a hero, so the sell button's frame is worked out
        // again.
        if (self) self->SetSellBtnActive();
    };
    GameUI::DelayedAction(lock, kUntilSwitched);
}

// --- Selling

void HeroInfoTabPanel::OnSellButton() {
    const auto hero = SelectedUnit();
    if (!hero) return;
    GameUI::RemoveProcessPopup(hero.get(), [&] {
        // The callback shares ownership of the hero, so the object outlives its removal from the
        // player's heroes and AfterSale can still look up its place in the list.
        Game::Push<SalePopupState>({.targetUnit = hero, .m_yesCB = [self = Ref(this), hero] {
                                        if (self) self->AfterSale(*hero);
                                    }});
        // Noted while the list still stands as the player left it, before a sale can rebuild it.
        UnitList()->PrevScrollPosition = UnitList()->scrollList().ScrollPosition2();
        QFSound::PlaySE(kChoose);
    });
}

// The hero who moves up into the gap is chosen.
void HeroInfoTabPanel::AfterSale(const QFUnitInstance& sold) {
    // Looked up before the list is refreshed, as the sold hero has no place in the new one.
    const int index = UnitList()->GetIndex(&sold);
    const int32_t count = UnitManager::UnitCount(UserStat::MyStat().Userid);
    // The selection is cleared before the refresh, so the update below finds no hero and draws
    // nothing of the sold one.
    HeroHall().SetSelectedUnit(nullptr);
    HeroHall().SetUnitListReflesh();
    HeroHall().OnTop();
    update();
    // The count is the one after the sale. Of five heroes, selling index 2 taps 2 again, where the
    // next hero now stands; selling the last, index 4, leaves a count of 4, so 3 is tapped. With
    // none left nothing is tapped.
    if (count > 0) UnitList()->TapIconAt(index == count ? index - 1 : index);
}

// --- The ways to other screens

void HeroInfoTabPanel::OnReviewButton() {
    UnitReviewExtendPopupState::OnOpen(SelectedUnit());
}

void HeroInfoTabPanel::OnCostumeButton() {
    const auto hero = SelectedUnit();
    if (!hero) return;
    if (Game::costumeManager().IsHaveCostumeBynUnitRscId(hero->rsc_id)) return HeroCostumePopupState::OnOpen(hero->id);
    GameUI::ToastPopupMessegeWithTextID("HeroInfoTabPanel_DisableCostume");
}

void HeroInfoTabPanel::OnRuneButton() {
    const auto hero = SelectedUnit();
    if (!hero) return;
    // Tested before the popup is opened, so a hero without an open rune space gets the message
    // instead.
    if (!hero->IsRuneSpaceOpenUnit())
        return GameUI::ToastPopupMessegeWithTextID("RuneFilterUnitSubPopup_NotValidRuneSpaceOpen");
    RuneFilterUnitSubPopup::OnOpen(hero, Object(), SubMiniPopup::POSITION_STATE::LEFT, "Popup_RuneMatching",
                                   runeFilterUI);
}

}  // namespace gh
