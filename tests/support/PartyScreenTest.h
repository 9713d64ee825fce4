#pragma once

#include <cstdint>
#include <vector>

#include "features/parties/screens/PartySelectUIPopupState.h"
#include "support/StageTest.h"

namespace gh {

// Fixture for the party screen of the seasoned player, whose story party is {0, 103, 0, 105, 101, 104, 0, 102}.
class PartyScreenTest : public StageTest {
protected:
    using Ids = std::vector<int64_t>;
    using Repeat = BattleInfo::AutoRepeatPlayState;
    using Type = PartySet::ServerParty::Type;

    static constexpr int32_t kStory = 101, kArena = 120101, kWorldBoss = 240101, kJewels = 160101, kEvent = 250101;

    PartyScreenTest() : StageTest("seasoned") {}

    void Open(int32_t stageId = kStory);
    void OpenFriendlyMatch();  // With the friend 901, who defends with his hero alone.
    static void Close();

    static PartySelectUIPopupState& Screen();
    static PartySet& Parties();
    static PartyDeck& NewDeck(Type party);  // On no screen.
    static GameObject& Slot(int position);
    static Ids Members(const Party& party);  // Without the empty slots at the end.
    static Ids Formation();                  // Of the party on the screen, or else the story's.

    static void Pick(int64_t heroId);  // Taps the hero in the list.
    static GameObject& FriendRow(int64_t userId);
    static void Hold(const GameObject& control, double seconds);
};

}  // namespace gh
