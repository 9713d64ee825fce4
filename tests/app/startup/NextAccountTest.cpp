// Two accounts log in, one after the other, in one run of the client.

#include "engine/base/Time.h"
#include "features/chat/Emoticon.h"
#include "platform/CinnabarManager.h"
#include "platform/DeviceInfo.h"
#include "platform/GameCenterManager.h"
#include "platform/OfferwallManager.h"
#include "player/PlayerInfo.h"
#include "standin/StandInAccounts.h"
#include "support/ClientModel.h"
#include "support/PlayerThings.h"
#include "support/StartupTest.h"
#include "ui/GameUI.h"

// Only the flavour with sanitizers has it.
extern "C" [[gnu::weak]] void __sanitizer_symbolize_global(void* address, const char* format, char* name, size_t size);

namespace gh {
namespace {

using namespace testing;

std::string NameOf(const void* field) {
    char name[200] = "(a static field)";
    if (__sanitizer_symbolize_global) __sanitizer_symbolize_global(const_cast<void*>(field), "%g", name, sizeof(name));
    return name;
}

// What belongs to the device or the run, and what every login writes anew.
const void* const kKept[] = {&CinnabarManager::isInitialized,
                             &OfferwallManager::isInitialized,
                             &GameCenterManager::isAndroidPGSLoadData,
                             &Emoticon::emoticonPattern,
                             &Game::PrevGameState,
                             &GameUI::curLoadCount,
                             &GameUI::totalLoadCount,
                             &DeviceInfo::sessionkey,
                             &DeviceInfo::vid,
                             &PlayerInfo::guest_uid,
                             &PlayerInfo::represent_unit_id,
                             &QFNetwork::server_sid};

class NextAccountTest : public StartupTest {
protected:
    void EnterAs(std::string_view startingPoint) {
        RunToTitle();
        servers->game.WithAccounts([&](StandInAccounts& accounts) { accounts.ChooseStartingPoint(startingPoint); });
        TouchAndRunToVillage();
    }
};

TEST_F(NextAccountTest, MeetsNothingOfAPlayerWhoHadEverything) {
    RunToTitle();
    const std::vector<const void*> changedByStart = ResetAtRunEnd::ChangedFields();
    EnterAs("seasoned");
    for (const auto id : {Game::WORLD_MAP_UI_POPUP_STATE, Game::HERO_PUB_UI_POPUP_STATE, Game::PET_MANAGE_POPUP_STATE,
                          Game::ARTIFACT_INFO_POPUP_STATE}) {
        Game::PushSubGameState(id);
        RunFor(1);
    }
    const auto things = ThingsOfThePlayer();
    EXPECT_GT(things.size(), 100);

    Game::LogoutSeq(false, false);
    RunToTitle();
    for (const void* field : ResetAtRunEnd::ChangedFields()) {
        if (std::ranges::count(changedByStart, field) == 0 && std::ranges::count(kKept, field) == 0)
            ADD_FAILURE() << NameOf(field) << " outlives the account; see app/AtLogout.h";
    }
    ExpectForgotten(things);

    const int64_t date = Time::WallClock();
    EnterAs("novice");
    const ClientModel::Values afterAnother = ClientModel::ReadAll();
    Restart();
    Time::SetWallClock(date);
    EnterAs("novice");
    EXPECT_EQ(ClientModel::Differences(afterAnother, ClientModel::ReadAll()), "");
}

}  // namespace
}  // namespace gh
