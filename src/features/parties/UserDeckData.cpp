/*
 * Holds the saved formations of three kinds and turns them into one JSON text and back. Kinds
 * binds each key prefix to its decks and its flag, so that writing and reading agree on the names:
 * the third arena deck is "arena2" in both directions.
 */
#include "features/parties/UserDeckData.h"

#include <span>

#include "app/Game.h"
#include "features/pets/QFPetManager.h"

namespace gh {

// The saved id itself is kept even when the pet is not found.
int64_t DeckRecord::GetPetId() const {
    return Game::petManager().MyPetDB.GetQFPetInstanceById(m_savePetId) ? m_savePetId : 0;
}

int64_t DeckRecord::GetUnitIDBySlotID(int32_t slot) {
    // The added slot also becomes part of the text that GetJSON makes later.
    if (!m_saveData.ContainsKey(slot)) m_saveData.Add(slot, 0);
    return m_saveData[slot];
}

void DeckRecord::SetClientDeck(const Party& party) {
    for (int32_t slot = 0; const PartySlot& member : party.partySlotList) SetClientDeck(slot++, member.unit_id);
    m_savePetId = party.pet_id;
}

// A slot outside 0 to party_slot_max - 1 is ignored without a word.
void DeckRecord::SetClientDeck(int32_t slot, int64_t unitId) {
    if (slot >= 0 && slot < Party::party_slot_max) m_saveData.Add(slot, unitId);
}

JSONObject DeckRecord::GetJSON() const {
    auto json = ToNumberedMembers(m_saveData);
    json.AddField("savePetId", m_savePetId);
    return json;
}

void DeckRecord::SetByJSON(JSONRef json) {
    ReadNumberedMembers(json, m_saveData);
    // A record without a pet entry keeps the pet that it has.
    m_savePetId = json["savePetId"].Int64Or(m_savePetId);
}

template <class F>
void UserDeckData::Kinds(F&& f) {
    f("worldBoss", m_worldboss_deck, isExistBossDeck);
    f("arena", m_arena_deck, isExistArenaDeck);
    f("event", m_event_deck, isExistEventDeck);
}

void UserDeckData::InitDeck() {
    Kinds([](const char*, std::span<DeckRecord> decks, bool&) {
        // The assignment replaces the whole record, so heroes and pet are emptied too. The index
        // must be right, since it becomes part of the deck's key in the text.
        for (int32_t index = 0; DeckRecord & deck : decks) deck = {.index = index++};
    });
}

// A kind other than WorldBoss and Arena is taken as Event. An index beyond the decks of the kind
// throws std::out_of_range.
DeckRecord& UserDeckData::getDeck(PartySet::ClientParty::MainType kind, int32_t index) {
    using enum PartySet::ClientParty::MainType;
    if (kind == WorldBoss) return getWorldBossDeck(index);
    return kind == Arena ? getArenaDeck(index) : getEventDeck(index);
}

std::string UserDeckData::GetJSONStringforDeck() {
    auto json = JSONObject::Object();
    Kinds([&](const char* kind, std::span<DeckRecord> decks, bool& isSaved) {
        for (const DeckRecord& deck : decks) json.AddField(kind + std::to_string(deck.index), deck.GetJSON());
        isSaved = true;
    });
    return json.Print();
}

void UserDeckData::SetJSONStringforDeck(std::string_view text) {
    const auto json = JSONObject::Parse(text);
    // Text that gives no JSON leaves decks and flags as they were.
    if (json.IsNull()) return;
    Kinds([&](const char* kind, std::span<DeckRecord> decks, bool& isSaved) {
        for (DeckRecord& deck : decks) {
            const JSONRef stored = json[kind + std::to_string(deck.index)];
            isSaved = static_cast<bool>(stored);
            // A deck that the text does not name keeps its present content.
            if (stored) deck.SetByJSON(stored);
        }
    });
}

}  // namespace gh
