/*
 * Fills the guide shown after a lost battle: it labels six buttons that lead to screens of the
 * hero hall and lights those by which one of the squad could gain. The table kWays ties a button
 * to its text, its tabs and its test, and the methods pass a row's index to one another. Show sets
 * texts and tap handlers first, then runs the tests over the squad. That second pass leaves in
 * filteredUnit the unit that a later tap on an equipment button opens the hall with. The game
 * guide icon depends only on the battle's category.
 */
#include "battle/loop/DefeatGuide.h"

#include <array>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/squads/BattleSquad.h"
#include "core/UtilUI.h"
#include "engine/controls/Control.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/controls/SpriteText.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/growth/GrowthSubTab.h"
#include "features/guides/GameGuideDB.h"
#include "features/guides/screens/GameGuidePopupState.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"

namespace gh {

namespace {

namespace advice {

// Answers the first worn piece that passes the test, or null when none does. Null entries in the
// worn list are skipped. The result shares ownership with the piece itself, and the static cast
// only brings the pointer back to the piece's own type.
std::shared_ptr<QFEquipmentInstance> FindWorn(const QFUnitInstance& hero, bool (*fits)(const QFEquipmentInstance&)) {
    for (QFEquipmentInstance* piece : hero.WornPieces()) {
        if (piece && fits(*piece)) return std::static_pointer_cast<QFEquipmentInstance>(piece->shared_from_this());
    }
    return nullptr;
}

bool HasOpenSocket(const QFEquipmentInstance& piece) {
    return std::ranges::count(piece.jewel_socket, Socket::SOCKET_STATE::OPEN, &Socket::state) > 0;
}

// The tabs of the hero hall.
constexpr auto kHeroes = static_cast<int32_t>(HeroPubUIPopupState::TAB_PANEL_TYPE::HERO_PANEL);
constexpr auto kGrowth = static_cast<int32_t>(HeroPubUIPopupState::TAB_PANEL_TYPE::POWERUP_PANEL);
constexpr auto kEquipment = static_cast<int32_t>(HeroManageTabPanel::SUB_TAB_PANEL_TYPE::EQUIPMENT_PANEL);

// Helps looks at helpsPiece first and calls helpsHero only without it, so a row may leave
// helpsHero null only if it gives helpsPiece.
struct Way {
    const char* button;
    const char* textKey;
    int32_t topTab, subTab;
    bool (*helpsHero)(const QFUnitInstance& hero);
    bool (*helpsPiece)(const QFEquipmentInstance& piece) = nullptr;  // Or what the hero wears.

    bool Helps(const QFUnitInstance& hero) const {
        return helpsPiece ? FindWorn(hero, helpsPiece) != nullptr : helpsHero(hero);
    }
};

// A row's position is its index in the lit array, in ButtonOf and in OnButton. Quality splits the
// growth tabs: a hero of quality 5 is tested for the mix, one of quality 6 for skill power-up and
// transcendence, while the plain power-up has no such limit of its own here.
constexpr Way kWays[] = {
    {"Hero01", "Common_PowerUp", kGrowth, GrowthSubTab::kPowerUp,
     [](const QFUnitInstance& hero) { return hero.canPowerUp(false); }},
    {"Hero02", "ContentsGuide_EvolutionText", kGrowth, GrowthSubTab::kMix,
     [](const QFUnitInstance& hero) { return hero.quality_now <= 5 && hero.canMix(false); }},
    {"Hero03", "Common_Advance", kGrowth, GrowthSubTab::kSkillPowerUp,
     [](const QFUnitInstance& hero) { return hero.quality_now == 6 && hero.canSkillPowerup(false); }},
    {"Hero04", "Common_Transend", kGrowth, GrowthSubTab::kTranscend,
     [](const QFUnitInstance& hero) { return hero.quality_now == 6 && hero.canTranscend(false); }},
    {"Hero05", "ContentsGuide_EquipmentPowerUpText", kHeroes, kEquipment, nullptr,
     [](const QFEquipmentInstance& piece) { return piece.canPowerUp(); }},
    {"Hero06", "ExplainPopupState_AwakenSkill_InfoText2", kHeroes, kEquipment, nullptr, HasOpenSocket},
};

// Only the look changes. An unlit button keeps its tap handler and still opens its screen.
void Light(const GameObject* button, bool lit) {
    Hud::SetActive(button, "notiIcon", lit);
    Hud::SetActive(button, "Black_Disabled", !lit);
    if (auto* label = button ? button->Find<SpriteText>("GuideButton_Text") : nullptr)
        label->color = lit ? Color::White() : Color{0.745f, 0.745f, 0.745f, 1};
}

void PlaceOnScreen(const GameObject* group) {
    if (auto* placement = group ? group->GetComponent<ScreenPlacement>() : nullptr) placement->PlaceWithAllBelow();
}

void OnGameGuideBtn() {
    GameGuidePopupState::OnOpen(Battle::Category());
}

}  // namespace advice

}  // namespace

bool DefeatGuide::IsShowContentsGuideInLoseState() const {
    return battle.Kind().guidesAfterDefeat && !BattleSpeed::IsRepeating() &&
           battle.battleResultState != BATTLE_RESULT_STATE::GIVEUP;
}

void DefeatGuide::Show() {
    GameObject* guide = battle.hud.ContentsGuideObject;
    if (!guide) return;
    guide->localPosition = {};
    guide->SetActive(true);
    // Placed after the guide is back at the origin and switched on, since the group lies below the
    // guide and moves with it.
    advice::PlaceOnScreen(Group());
    SetContentsGuideTextUI();
    SetContentsGuideButtonFocus();
    OfferGameGuide(guide->Find("GameGuideIcon"));
}

GameObject* DefeatGuide::Group() const {
    return Hud::Find(battle.hud.ContentsGuideObject, "ContentsGuideGroup");
}

void DefeatGuide::SetContentsGuideTextUI() {
    const GameObject* group = Group();
    Util::SetUITextById(group, "Title/Subtitle_1/Title_Text", "Common_Hero");
    Util::SetUITextById(group, "Title/Subtitle_2/Title_Text", "Common_Equipment");
    Util::SetUITextById(group, "GuideInfo/Info_Text", "ContentsGuide_GuideInfoText");
    for (int index = 0; index < std::ssize(advice::kWays); ++index) {
        const GameObject* button = ButtonOf(index);
        Util::SetUITextById(button, "GuideButton_Text", advice::kWays[index].textKey);
        // The index is captured by value, so a handler keeps its own row after the loop has moved
        // on. A button that is absent or has no Control gets no handler.
        if (Control* control = button ? Control::On(*button) : nullptr)
            control->OnTap(this, [this, index] { OnButton(index); });
    }
}

GameObject* DefeatGuide::ButtonOf(int index) const {
    return Hud::Find(Hud::Find(Group(), "Buttons"), advice::kWays[index].button);
}

void DefeatGuide::SetContentsGuideButtonFocus() {
    // Cleared first, so that a unit from an earlier showing does not linger when no hero lights an
    // equipment button this time.
    filteredUnit = nullptr;
    std::array<bool, std::size(advice::kWays)> lit{};
    for (const BattleSquadSlot* slot : battle.heroSquad.Occupied()) {
        const QFUnitInstance* hero = slot->Unit();
        for (size_t index = 0; hero && index < lit.size(); ++index) {
            // One hero is enough to light a button, and a lit one is not tested again. If only the
            // second of two heroes can power up, the first leaves index 0 dark and the second
            // lights it.
            if (lit[index] || !advice::kWays[index].Helps(*hero)) continue;
            lit[index] = true;
            // The hall cannot show a friend's hero.
            if (advice::kWays[index].topTab == advice::kHeroes)
                filteredUnit = UnitManager::GetUnit(hero->id, UserStat::MyStat().Userid);
        }
    }
    for (int index = 0; index < std::ssize(lit); ++index) advice::Light(ButtonOf(index), lit[index]);
}

void DefeatGuide::OnButton(int index) {
    // Taps are dropped during a tutorial and while the guide's opening clip still runs.
    if (TutorialManager::IsTutorialPlaying() || Hud::IsPlaying(Group(), "ContentsGuide_Open")) return;
    const advice::Way& way = advice::kWays[index];
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    // The tabs and the unit are set before the push, so that the hall opens with them. The worn
    // piece has to wait until after it, when the equipment tab can be looked up among the shown
    // ones.
    HeroPubUIPopupState::top_tab_index = way.topTab;
    HeroPubUIPopupState::sub_tab_index = way.subTab;
    if (way.topTab == advice::kHeroes && filteredUnit) hall.SetSelectedUnit(filteredUnit);
    Game::Push<HeroPubUIPopupState>();
    auto* equipment = ShownSubTab<EquipmentTabPanel>();
    // The piece is sought on the unit that the hall has selected, which is not taken from here
    // when filteredUnit is null.
    if (way.helpsPiece && equipment && hall.SelectedUnit())
        equipment->SelectWorn(advice::FindWorn(*hall.SelectedUnit(), way.helpsPiece));
}

void DefeatGuide::OfferGameGuide(GameObject* icon) {
    const bool hasPage = Game::gameGuideDB().GetGuidePageByDungeonCategory(battle.Category()) != nullptr;
    Hud::SetActive(icon, hasPage);
    // The icon may be null up to this point, as Hud::SetActive skips a null object.
    if (!icon || !hasPage) return;
    advice::PlaceOnScreen(icon);
    Util::SetUITextById(icon, "Buttons/GameGuide/Text", "Common_GameGuideText");
    if (auto* button = icon->Find<Control>("Buttons/GameGuide")) button->OnTap(advice::OnGameGuideBtn);
}

}  // namespace gh
