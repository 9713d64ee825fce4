/*
 * Shows one of the player's heroes as it comes from fragments. OpenPopup takes the hero's id,
 * Start fills in the name and icon and plays the opening with a loop queued behind it, and
 * InputListener closes the popup on a tap.
 */
#include "features/summons/screens/FragmentSummonDisplayPopupState.h"

#include <memory>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/animation/Animation.h"
#include "engine/input/Input.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const PopupClass<FragmentSummonDisplayPopupState> registered("Popup_FragmentOpenDisplay");

constexpr std::string_view kFragmentOpening = "FragmentOpen_on";

}  // namespace

void FragmentSummonDisplayPopupState::OpenPopup(int64_t heroId) {
    if (!Game::IsStackedSubGameState(kId)) Game::Push<FragmentSummonDisplayPopupState>({heroId});
}

void FragmentSummonDisplayPopupState::Start() {
    ShowHero();
    auto& clips = Get<Animation>("");
    clips.Play(kFragmentOpening);
    clips.PlayQueued("FragmentOpen_Loop");
}

// As fragments bring it, whatever the player has made of it since.
void FragmentSummonDisplayPopupState::ShowHero() const {
    const auto owned = UnitManager::GetUnit(given.summon_id, UserStat::MyStat().Userid);
    // Without such a hero, the name and icon are not filled in.
    if (!owned) return;
    // A separate instance for the icon, so that setting the initial quality does not touch the
    // player's own hero.
    const auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(owned->rsc_id);
    hero->quality_now = owned->quality_init();
    SetText("Text_HeroName", owned->Row().field_name);
    auto& icon = Get<UnitIcon>("01Icon");
    icon.SetPlainUnit(hero);
    icon.MarkFragment(true);
}

void FragmentSummonDisplayPopupState::InputListener() {
    // Asks for the opening by name, since the loop that follows it would keep a general test true.
    if (!Get<Animation>("").IsPlaying(kFragmentOpening) && Input::PrimaryWentUp()) Close();
}

}  // namespace gh
