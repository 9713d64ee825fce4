/*
 * Runs one place of a shown party: it puts a hero on the icon, or clears the icon and leaves the
 * frame's marks to tell why it is empty. A tap first runs the callback, then opens an account
 * popup chosen by the screens that are open. The button's handler points back to this object, so
 * Release has to come before its end.
 */
#include "features/parties/SimplePosInfo.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/Button.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/UnitInfoDetailPopupState.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/tower/screens/UnitBossInfoPopupState.h"
#include "features/worldboss/screens/BossUnitInfoPopupState.h"
#include "features/worldraid/screens/WorldRaidBossUnitInfoPopupState.h"
#include "features/worldraid/screens/WorldRaidGroupPartyInfoPopupState.h"

namespace gh {

namespace {

// The first of these screens that is open decides.
void OpenAccountOf(const UnitIcon::Hero& hero) {
    using enum PopupState::PopupPosition;
    const auto isOpen = Game::IsStackedSubGameState;
    if (isOpen(Game::GUILD_VIRTUAL_BATTLE_PARTY_SELECT_POPUP_STATE))
        return UnitInfoDetailPopupState::OnOpen(hero,
                                                &GuildDataManager::guildBattleInfo().guild_virtual_battle.artifact);
    if (isOpen(Game::GUILD_BATTLE_MAP_UI_POPUP_STATE))
        return UnitInfoPopupState::OpenPopupAwakenOpen(hero, CENTER, true);
    if (isOpen(Game::RUNE_PARTY_SELECT_POPUP_STATE)) return BossUnitInfoPopupState::OpenPopup(hero, LEFT);
    if (isOpen(Game::WORLD_RAID_PARTY_SELECT_UI_POPUP_STATE)) return WorldRaidBossUnitInfoPopupState::OnOpen(hero);
    // This screen decides only for a hero with more awakened skills than the limit. For others the
    // checks go on and can end at the general popup below.
    if (isOpen(Game::TOWER_OF_TREASURE_UI_POPUP_STATE) &&
        hero->AwakenedSkillCount() > UnitBossInfoPopupState::awakendSkillCount)
        return UnitBossInfoPopupState::OnOpen(hero);
    // Here the open popup itself takes the hero.
    if (isOpen(WorldRaidGroupPartyInfoPopupState::kId))
        return Game::Popup<WorldRaidGroupPartyInfoPopupState>().OnUnitInfo(hero);
    UnitInfoPopupState::OpenPopup(hero, CENTER);
}

}  // namespace

SimplePosInfo::SimplePosInfo(GameObject& frame) : unitIcon(frame.Get<UnitIcon>("HeroIcon")), frame_(frame) {
    // An icon without a Button gets no handler; a callback may still be set, but no tap will run
    // it.
    if (unitIcon->Object().GetComponent<Button>()) frame_.BindTap("HeroIcon", [this] { OnUnitInfo(); });
}

void SimplePosInfo::Release() {
    ClearUnitIcon();
    if (auto* button = unitIcon->Object().GetComponent<Button>()) button->onInput.Clear();
}

// A null hero leaves the place as it is; emptying it is the work of ClearUnitIcon. The level
// appears on one side only: for an inverse hero the first mark is off and the second on. In the
// tower dungeon's party selection both are off.
void SimplePosInfo::SetUnitIcon(const std::shared_ptr<QFUnitInstance>& hero, bool inverse) {
    if (!hero) return;
    const bool showsLevel = !Game::IsStackedSubGameState(Game::TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE);
    ShowMarks(false, false);
    unitIcon->SetUnit(hero);
    unitIcon->SetBlind(false);
    unitIcon->MarkUnitLv(showsLevel && !inverse);
    unitIcon->MarkInverseUnitLv(showsLevel && inverse);
    unitIcon->MarkCard(!Game::IsStackedSubGameState(WorldRaidGroupPartyInfoPopupState::kId));
    unitIcon->RefreshSpec();
    unitIcon->SetInverse(inverse);
}

void SimplePosInfo::ClearUnitIcon() {
    unitIcon->Clear();
    unitIcon->ReleaseObject();
    // The lock belongs to the hero shown, so the next one starts unlocked.
    isUILock = false;
}

void SimplePosInfo::ShowMarks(bool question, bool ready) const {
    frame_.SetActive("Question", question);
    frame_.SetActive("Full", ready);
}

// The callback may redraw the view or tear it down.
void SimplePosInfo::OnUnitInfo() const {
    if (isUILock) return;
    // Both the icon reference and the callback are copied to locals, because this object may be
    // gone once the callback returns. No member is touched after that.
    const Ref<UnitIcon> icon = unitIcon;
    if (const auto tapped = callback) tapped();
    // The hero is read after the callback, so a redraw during it decides whose account opens; a
    // lost icon or an empty one opens none.
    if (const UnitIcon::Hero hero = icon ? icon->GetUnit() : nullptr) OpenAccountOf(hero);
}

}  // namespace gh
