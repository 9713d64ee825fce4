#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "features/parties/PartySet.h"
#include "player/NumberedMembers.h"

namespace gh {

// One saved formation.
struct DeckRecord {
    NumbersByNumber m_saveData;  // Hero ids by slot; 0 is empty.
    int64_t m_savePetId = 0;
    int32_t index = -1;  // Among the decks of its kind.

    int64_t GetPetId() const;                 // 0 for a pet that the player no longer has.
    int64_t GetUnitIDBySlotID(int32_t slot);  // A slot that it lacks is added, empty.
    void SetClientDeck(const Party& party);
    void SetClientDeck(int32_t slot, int64_t unitId);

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

    DeckRecord& getDeck(PartySet::ClientParty::MainType kind, int32_t index);
    WorldBossDeckRecord& getWorldBossDeck(int32_t index) { return m_worldboss_deck.at(index); }
    ArenaDeckRecord& getArenaDeck(int32_t index) { return m_arena_deck.at(index); }
    EventDeckRecord& getEventDeck(int32_t index) { return m_event_deck.at(index); }

    std::string GetJSONStringforDeck();
    void SetJSONStringforDeck(std::string_view text);

private:
    template <class F>
    void Kinds(F&& f);
};

}  // namespace gh
