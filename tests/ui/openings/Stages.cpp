#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/stages/screens/DungeonGetRewardPopupState.h"
#include "features/stages/screens/DungeonModeOpenDisplayPopupState.h"

namespace gh {
namespace {

const SampleOpening dungeonOpened(Game::DUNGEON_MODE_OPEN_DISPLAY_POPUP_STATE,
                                  [] { DungeonModeOpenDisplayPopupState::OpenPopup(2); });

const SampleOpening dungeonReward(Game::DUNGEON_GET_REWARD_POPUP_STATE, [] {
    const auto reward = JSONObject::Parse(R"({"crystal": [{"qty": 50}], "booster": [{"boost_rsc_id": 1}]})");
    DungeonGetRewardPopupState::OpenPopup({}, reward, "Bramble Vale");
});

}  // namespace

}  // namespace gh
