#pragma once

#include <cstdint>
#include <string_view>

#include "ui/ScreenPart.h"

namespace gh {

class User;

// Base of the rows of rankings: the place, the player, the score and the way into that player's village, which is
// closed on other servers. The style `.ranker` brings its parts.
//
//     struct RaidRanker : RankerRow {
//         void Show(const std::shared_ptr<RaidUser>& user) const { ShowRanker(*user, user->score); }
//     };
class RankerRow : public ScreenComponent<> {
protected:
    void ShowRanker(User& ranker, int32_t score, std::string_view levelPrefix = "Lv.") const;
    // All but the way.
    void ShowStanding(User& ranker, int32_t score, std::string_view levelPrefix = "Lv.",
                      bool mayHaveMedal = true) const;
};

}  // namespace gh
