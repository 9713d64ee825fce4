#pragma once

#include <cstdint>
#include <vector>

namespace gh {

// What the stand-in phone, and the platform behind it, keep between runs: "phone.json" in the data folder.
struct PhoneMemory {
    bool hasAgreed = false;       // To the terms.
    bool isMember = false;        // The one member account is logged in.
    std::vector<int64_t> guests;  // The guest accounts that have not joined it.
    int32_t guestsMade = 0, sessionsMade = 0;
    bool isInGameService = false;
    int32_t agreeNotice = 1, agreeNight = 0;

    static PhoneMemory Load();  // A new phone when the file is missing or broken.
    void Save() const;

    void Fields(auto&& f) {
        f("agreed", hasAgreed);
        f("member", isMember);
        f("guests", guests);
        f("guests_made", guestsMade);
        f("sessions_made", sessionsMade);
        f("game_service", isInGameService);
        f("agree_notice", agreeNotice);
        f("agree_night", agreeNight);
    }
};

}  // namespace gh
