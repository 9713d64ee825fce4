#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "player/NumberedMembers.h"

namespace gh {

// One saved formation.
struct DeckRecord {
    NumbersByNumber m_saveData;  // Hero ids by slot; 0 is empty.
    int64_t m_savePetId = 0;
    int32_t index = -1;  // Among the decks of its kind.

    JSONObject GetJSON() const;
    void SetByJSON(JSONRef json);  // Slots that it does not name stay.
};
using WorldBossDeckRecord = DeckRecord;
using ArenaDeckRecord = DeckRecord;
using EventDeckRecord = DeckRecord;

// The formations that the client keeps beyond the server's one party of a kind. The server stores their text unread.
class UserDeckData {
public:
    static constexpr int WorldBossCount = 5, ArenaCount = 3, EventCount = 3;

    std::array<WorldBossDeckRecord, WorldBossCount> m_worldboss_deck;
    std::array<ArenaDeckRecord, ArenaCount> m_arena_deck;
    std::array<EventDeckRecord, EventCount> m_event_deck;
    // Whether the text that was last read or written held decks of the kind.
    bool isExistBossDeck = false, isExistArenaDeck = false, isExistEventDeck = false;

    UserDeckData() { InitDeck(); }

    void InitDeck();
    std::string GetJSONStringforDeck();
    void SetJSONStringforDeck(std::string_view text);

private:
    template <class F>
    void Kinds(F&& f);
};

}  // namespace gh
