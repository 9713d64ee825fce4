#pragma once

#include "lobby/PlayState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "support/StageTest.h"

namespace gh {

// Fixture for whatever happens in the village.
class VillageTest : public StageTest {
protected:
    using Mark = VillageNotificationMarkCenter::NotificationType;
    using StageTest::StageTest;

    // Up to where the marks are set.
    static void Arrive() {
        Enter(Game::PLAY_STATE);
        RunFor(2);
    }
    static void SetMark(Mark mark, int32_t value) {
        VillageNotificationMarkCenter::Instance().SetMarkByType(mark, value);
    }
    static GameObject& Hud(std::string_view path) { return PlayState::uiVillageHUD_obj()->Get(path); }
    static bool IsShown(std::string_view path) {
        const GameObject* object = GameObject::FindInScenes(path);
        return object && object->ActiveInHierarchy();
    }
};

class SeasonedVillageTest : public VillageTest {
protected:
    SeasonedVillageTest() : VillageTest("seasoned") { Arrive(); }
};

}  // namespace gh
