#pragma once

#include <string_view>

namespace gh {

class ScreenPart;
class User;

// A player of any server in few words: photo, name, level and server. The style `.player-line` brings the parts, which
// stay empty until that server has told who it is.
//
//     Row   .listrow                    void RankRow::Show(const std::shared_ptr<User>& ranker) {
//       ()    .player-line                  PlayerLine::Show(*this, *ranker);
namespace PlayerLine {
void Show(const ScreenPart& row, User& player, std::string_view levelPrefix = "Lv.");
}

}  // namespace gh
