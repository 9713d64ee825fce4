#include "features/parties/UserDeckData.h"

#include <span>

namespace gh {

JSONObject DeckRecord::GetJSON() const {
    auto json = ToNumberedMembers(m_saveData);
    json.AddField("savePetId", m_savePetId);
    return json;
}

void DeckRecord::SetByJSON(JSONRef json) {
    ReadNumberedMembers(json, m_saveData);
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
        for (int32_t index = 0; DeckRecord & deck : decks) deck = {.index = index++};
    });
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
    if (json.IsNull()) return;
    Kinds([&](const char* kind, std::span<DeckRecord> decks, bool& isSaved) {
        for (DeckRecord& deck : decks) {
            const JSONRef stored = json[kind + std::to_string(deck.index)];
            isSaved = static_cast<bool>(stored);
            if (stored) deck.SetByJSON(stored);
        }
    });
}

}  // namespace gh
