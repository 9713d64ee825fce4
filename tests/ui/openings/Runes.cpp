#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/heroes/UnitManager.h"
#include "features/runes/RuneManager.h"
#include "features/runes/screens/ArtifactInfoPopupState.h"
#include "features/runes/screens/ArtifactLevelUpPopupState.h"
#include "features/runes/screens/ArtifactUpgradePopupState.h"
#include "features/runes/screens/RuneFilterPopupState.h"
#include "features/runes/screens/RuneInfoPopupState.h"
#include "features/runes/screens/RunePowerUpPopupState.h"
#include "features/runes/screens/RuneSpaceOpenPopupState.h"
#include "features/runes/screens/RuneSpaceOpenResultPopupState.h"
#include "features/runes/screens/RuneSpaceUnitOpenPopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {
namespace runes {

std::shared_ptr<QFUnitInstance> HeroOf(int64_t id) {
    return UnitManager::GetUnit(id, kAnyOwner);
}

const SampleOpening powerUp(Game::RUNE_POWER_UP_POPUP_STATE, [] { RunePowerUpPopupState::OnOpen(3013); });

const SampleOpening filter(Game::RUNE_FILTER_POPUP_STATE,
                           [] { RuneFilterPopupState::OpenPopup(RuneFilterPopupState::FilterType::Blessing); });

const SampleOpening info(Game::RUNE_INFO_POPUP_STATE,
                         [] { RuneInfoPopupState::OpenPopup(RuneManager::GetRune(3013, kAnyOwner)); });

const SampleOpening space(Game::RUNE_SPACE_POPUP_STATE, [] {
    UserDataManager::CurrentUserData()->isRuneSpaceOpenTuto.Set(true);  // Otherwise the guide covers it.
    RuneSpaceOpenPopupState::OnOpen(107);
});

const SampleOpening sacrifice(Game::RUN_SPACE_UNIT_CONFIRM_POPUP_STATE, [] {
    RuneSpaceUnitOpenPopupState::OnOpen({HeroOf(124), HeroOf(137), HeroOf(129)}, [] {});
});

const SampleOpening opened(Game::RUN_SPACE_OPEN_RESULT_POPUP_STATE,
                           [] { RuneSpaceOpenResultPopupState::OnOpen(HeroOf(107)); });

using enum Artifact::ArtifactType;
const SampleOpening artifact(Game::ARTIFACT_INFO_POPUP_STATE, [] { ArtifactInfoPopupState::OpenPopup(EnergyInc); });
const SampleOpening upgrade(Game::ARTIFACT_UPGRADE_POPUP_STATE, [] { ArtifactUpgradePopupState::OpenPopup(FireUp); });
const SampleOpening levelUp(Game::ARTIFACT_LEVELUP_POPUP_STATE, [] { ArtifactLevelUpPopupState::OpenPopup(FireUp); });

}  // namespace runes
}  // namespace
}  // namespace gh
