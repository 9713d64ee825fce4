#include "features/equipment/screens/FitUnitsPopup.h"

#include <utility>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "engine/controls/Toggle.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentSheet.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

const TemplateComponent<FitUnitsPopup> registered("FitUnitsPopup");

constexpr std::string_view kHeroes = "Heroes", kList = "Heroes", kOnlyMine = "addMyUnitButton";

struct ClassButton {
    FittingHeroes::Class heroClass;
    std::string_view path;
};
constexpr ClassButton kClasses[] = {{FittingHeroes::Class::ATTACKER, "attackButton"},
                                    {FittingHeroes::Class::DEFENDER, "defenceButton"},
                                    {FittingHeroes::Class::SUPPORTER, "supportButton"}};

// While gear is chosen for sale, the list also tells whom the hall shows.
void Mark(UnitIconInfo& entry) {
    FittingHeroes::Mark(entry);
    const auto* gear = ShownSubTab<EquipmentTabPanel>();
    const bool isSelling = gear && gear->state == EquipmentTabPanel::EquipmentTabState::Sell;
    entry.bSelect = isSelling && entry.m_unit && gear->SelectedUnit() && entry.m_unit->id == gear->SelectedUnit()->id;
}

}  // namespace

void FitUnitsPopup::ShowPopup(HeroManageTabPanel& owner, const Piece& piece, std::function<void()> onClosed) {
    ShowFor(
        piece,
        [owner = Ref(&owner)](const Hero& hero) {
            if (UnitScrollList* heroes = owner ? owner->UnitList() : nullptr) heroes->TapIcon(hero.get());
        },
        std::move(onClosed));
}

void FitUnitsPopup::ShowFor(const Piece& piece, std::function<void(const Hero&)> onHero,
                            std::function<void()> onClosed) {
    if (!piece) return;
    if (!m_item || !Object().ActiveSelf()) fitting_.Load();
    Object().SetActive(true);
    if (m_item != piece) chosen_ = nullptr;
    m_item = piece;
    onHero_ = std::move(onHero);
    m_closeCallback = std::move(onClosed);
    Bind();
    SetFitHeroList(/*isFirst=*/true);
}

void FitUnitsPopup::ShowBeside(const Piece& piece, GameObject& wornSheet) {
    wornSheet_ = &wornSheet;
    ObjectPart(wornSheet).BindClick("Close_Button", {this, [this] { ShowWorn(nullptr); }});
    ShowFor(piece, [this](const Hero& hero) { ShowWorn(hero); });
    SetActive("closeButton", false);
}

void FitUnitsPopup::ShowWorn(const Hero& hero) const {
    if (!wornSheet_) return;
    const Piece worn = hero ? hero->GetEquipment(RowOf(*m_item).Type()) : nullptr;
    wornSheet_->SetActive(worn != nullptr);
    if (worn) EquipmentSheet::On(*wornSheet_).Show(worn, {.hero = hero});
}

void FitUnitsPopup::Bind() {
    BindClick("closeButton", &FitUnitsPopup::OnCloseButton);
    for (const auto& [heroClass, path] : kClasses)
        BindClick(path, [this, heroClass = heroClass] { OnClassButton(heroClass); });
    // The tap comes before the toggle moves.
    BindClick(kOnlyMine, [this] {
        fitting_.onlyOwn = !fitting_.onlyOwn;
        SetFitHeroList(/*isFirst=*/false);
        Get<Toggle>(kOnlyMine).ShowOn(!fitting_.onlyOwn);
    });
}

void FitUnitsPopup::OnClassButton(FittingHeroes::Class heroClass) {
    if (fitting_.Toggle(heroClass)) SetFitHeroList(/*isFirst=*/false);
}

void FitUnitsPopup::ShowSwitches() const {
    Get<Toggle>(kOnlyMine).ShowOn(fitting_.onlyOwn);
    for (const auto& [heroClass, path] : kClasses) SetActive(std::string(path) + "/Off", !fitting_.IsOn(heroClass));
}

void FitUnitsPopup::SetFitHeroList(bool isFirst) {
    auto heroes = fitting_.Of(*m_item, /*fallBack=*/isFirst);
    ShowSwitches();
    ShowWorn(nullptr);
    SetActive(kHeroes, !heroes.empty());
    SetActive("Empty", heroes.empty());
    if (heroes.empty()) return;
    auto& list = Get<UnitScrollList>(kList);
    list.Clear(false);
    list.SetIconInfoFilterDelegate({this, &FitUnitsPopup::MarkHero});
    list.SetIconInfoTapDelegate({this, &FitUnitsPopup::OnHero});
    list.SetUnitList(UnitList::Of(std::move(heroes)));
}

void FitUnitsPopup::MarkHero(UnitIconInfo& entry) {
    Mark(entry);
    if (chosen_ && entry.m_unit == chosen_) entry.bSelect = true;
}

void FitUnitsPopup::OnHero(UnitIconInfo& entry) {
    const Hero hero = entry.m_unit;
    chosen_ = hero && FittingHeroes::IsOwned(*hero) ? hero : nullptr;
    Get<UnitScrollList>(kList).ResetIconInfoFilterDelegate({this, &FitUnitsPopup::MarkHero});
    if (onHero_ && chosen_) onHero_(hero);
}

void FitUnitsPopup::HidePopup() {
    if (!Object().ActiveSelf()) return;
    ReleasePoolObject();
    Object().SetActive(false);
    fitting_.Save();
}

void FitUnitsPopup::OnCloseButton() {
    HidePopup();
    if (const auto onClosed = std::exchange(m_closeCallback, {})) onClosed();
}

void FitUnitsPopup::ReleasePoolObject() const {
    Get<UnitScrollList>(kList).End();
}

}  // namespace gh
