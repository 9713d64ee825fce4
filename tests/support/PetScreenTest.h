/*
 * Brings a player to the village with the pet lessons behind him, and opens the pet screen from
 * there. The lessons are marked as cleared before the arrival, and the texts are loaded before
 * each arrival, also after a restart.
 */
#pragma once

#include <string_view>

#include "app/startup/GameTexts.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "lobby/VillageTest.h"

namespace gh {

// Fixture for the pet screen, over the village.
class PetScreenTest : public VillageTest {
protected:
    using Tab = PetManagePopupState::PET_MANAGE_POPUP_STATE;

    // The two spaces belong to the name, and a path with one would not match it.
    static constexpr std::string_view kVillageMark = "06Pet  Notice Icon/New";

    explicit PetScreenTest(std::string_view player = "seasoned") : VillageTest(player) {
        ChangePlayer([](StandIn::Player& who) {
            for (const int32_t lesson : {6101, 6102, 6103}) who.cleared_tutorials.push_back(lesson);
        });
        Arrive();
    }

    static QFPetManager& Pets() { return Game::petManager(); }
    static void Arrive() {
        LoadGameTexts("ENG");
        VillageTest::Arrive();
    }
    // Leaves and returns as a player would who starts the client again, to show what has been
    // kept.
    void ComeBack() {
        RunFor(0.2);  // The settings are written a frame after their change.
        Restart();
        Arrive();
    }
    static void Open(Tab tab) {
        PetManagePopupState::OnOpen(tab, 0);
        RunFor(0.3);
    }
    static void TapAndWait(std::string_view control) { TapAndSettle(control, 0.3); }
};

}  // namespace gh
