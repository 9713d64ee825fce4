/*
 * Enters the village and opens the hall on a chosen hero, then reads the top popup through the
 * ends of its objects' paths. Shown does the search, and Words and IsSeen build on it, so they
 * share its choice among several matches and its error when there is none.
 */
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/SpriteText.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "support/PlayerTest.h"

namespace gh {

// Fixture for the screens about one of the seasoned player's heroes.
class HeroScreensTest : public SeasonedTest {
protected:
    HeroScreensTest() { EnterVillage(); }

    static std::shared_ptr<QFUnitInstance> Hero(int64_t id) { return UnitManager::GetUnit(id, kAnyOwner); }
    static HeroPubUIPopupState& Hall() { return Game::Popup<HeroPubUIPopupState>(); }

    static void OpenHall(int64_t heroId) {
        Game::ClearSubGameState();
        // Chosen before the push, so the hall opens with this hero already selected.
        Hall().SetSelectedUnit(Hero(heroId));
        Game::PushSubGameState(HeroPubUIPopupState::kId);
        Settle();
    }

    // The object of the top popup whose path ends so; of several, the first that the player sees.
    static GameObject& Shown(std::string_view pathEnd) {
        GameObject* hidden = nullptr;
        const auto search = [&](const auto& self, GameObject& object) -> GameObject* {
            // The slash makes whole names match: "Button" does not find "Ok_Button".
            if (object.Path().ends_with("/" + std::string(pathEnd))) {
                if (object.ActiveInHierarchy()) return &object;
                // Only the first hidden match is kept, and the search goes on, since a visible one
                // may follow.
                if (!hidden) hidden = &object;
            }
            for (GameObject* child : object.Children()) {
                if (GameObject* found = self(self, *child)) return found;
            }
            return nullptr;
        };
        GameObject* seen = search(search, *Game::SubGameStateOBJECT()->RootObj());
        if (!seen && !hidden) throw NullReferenceError("the top popup has no " + std::string(pathEnd));
        return seen ? *seen : *hidden;
    }
    static std::string Words(std::string_view pathEnd) { return Shown(pathEnd).Get<SpriteText>("").PlainText(); }
    // False means that the object exists but is hidden; a path that matches nothing raises an
    // error, so a misspelled one does not pass for hidden.
    static bool IsSeen(std::string_view pathEnd) { return Shown(pathEnd).ActiveInHierarchy(); }
};

}  // namespace gh
