#pragma once

#include <algorithm>
#include <cstdint>

#include "app/Game.h"
#include "core/QFDictionary.h"

// What is asked alike of the player's records of both kinds of quest. They lie in the order in which the server has
// first told them.
namespace gh::QuestRecords {

template <class Record>
Record* First(const Game::RecordsById<Record>& records, auto matches) {
    for (const auto& entry : records) {
        if (matches(*entry.Value)) return entry.Value.get();
    }
    return nullptr;
}

template <class Record>
int32_t Count(const Game::RecordsById<Record>& records, auto matches) {
    return static_cast<int32_t>(
        std::ranges::count_if(records, [&](const auto& entry) { return matches(*entry.Value); }));
}

// For a quest that the server is to count one deed more of.
struct Report {
    int32_t questId = 0, quantity = 0;
};

}  // namespace gh::QuestRecords
