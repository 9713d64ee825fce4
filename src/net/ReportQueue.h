#pragma once

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <utility>
#include <vector>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "engine/base/PerRun.h"
#include "net/AskAgain.h"

namespace gh {

// What the player has done and the server is to count. Deeds gather until a second has passed without another, and
// leave together, in the village or in battle. The next account sends none of them.
//     static inline ReportQueue<Deed> reports{20};
//     reports.Add({achievementId, quantity});
//     reports.UpdateManager([](std::vector<Deed> deeds) { ... });  // Once for each tick of the game loop.
template <class Deed>
class ReportQueue {
public:
    // A queue is a static object, so that the logout and the end of the run find it.
    explicit ReportQueue(size_t mostAtOnce = SIZE_MAX, float delay = 1) : most_(mostAtOnce), DelayTime(delay) {}

    void Add(Deed deed) {
        sendWaitingList.push_back(std::move(deed));
        sendDelayTimer = std::min(sendDelayTimer, 0.f);
    }

    // Hands the oldest deeds to `send`, without those that no longer count. What is more than it takes at once waits as
    // long again.
    template <class Send>
    void UpdateManager(Send&& send, bool (*isOver)(const Deed&) = [](const Deed&) { return false; }) {
        if (sendWaitingList.empty()) return;
        sendDelayTimer += Game::IntervalGameLoopTime;
        const bool isPlaying = Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE;
        if (sendDelayTimer <= DelayTime || !isPlaying) return;

        sendDelayTimer = 0;
        std::erase_if(sendWaitingList, isOver);
        const auto first = sendWaitingList.begin();
        const auto end = first + static_cast<std::ptrdiff_t>(std::min(most_, sendWaitingList.size()));
        std::vector<Deed> deeds(std::make_move_iterator(first), std::make_move_iterator(end));
        sendWaitingList.erase(first, end);
        send(std::move(deeds));
    }

    // For deeds that the server has refused but will count later: they leave first, in a minute.
    void SendAgain(const std::vector<Deed>& deeds) {
        sendWaitingList.insert(sendWaitingList.begin(), deeds.begin(), deeds.end());
        sendDelayTimer = -static_cast<float>(AskAgain::kPause);
    }

    std::vector<Deed> sendWaitingList;
    float sendDelayTimer = 0;  // Game seconds since the last deed was added.

private:
    const AtLogout forget_{sendWaitingList, sendDelayTimer};
    size_t most_;
    float DelayTime;
};

}  // namespace gh
