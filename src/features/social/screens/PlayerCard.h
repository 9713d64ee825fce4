#pragma once

#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

class User;

// Another player, wherever players are listed: the hero who stands for that player, name, level, guild, arena grade and
// the last visit. A tap on the hero shows that hero with all gear. The style `.player-card` brings its parts; the lines
// below it are what can be done about the player:
//
//     Friends           .records
//       Row             .player-card
//         Visit_Button  .button .small         Records<PlayerCard>("Friends").Show(friends);
class PlayerCard : public ScreenComponent<> {
public:
    void Show(const std::shared_ptr<User>& user);
    void Clear() {
        user_ = nullptr;
        waitsForHero_ = false;
    }

    void Update() override;

private:
    void ShowGuild() const;
    void ShowHero();
    void OnUnitInfo();

    std::shared_ptr<User> user_;
    bool waitsForHero_ = false;
};

}  // namespace gh
