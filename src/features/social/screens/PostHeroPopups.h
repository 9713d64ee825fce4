#pragma once

#include <memory>

#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;

struct HeroByMail {
    std::shared_ptr<QFUnitInstance> unit;
};

// Presents a hero who has come by mail.
class PostHeroCheckPopup : public PopupWith<HeroByMail> {
public:
    static constexpr auto kId = SUB_GAME_STATE::POST_HERO_CHECK_POPUP_STATE;

    void Start() override;
};

// The same with a show, as after a summon.
class PostHeroGachaDisplayPopup : public PopupWith<HeroByMail> {
public:
    static constexpr auto kId = SUB_GAME_STATE::POST_HERO_GACHA_DISPLAY_POPUP_STATE;

    void Start() override;
};

}  // namespace gh
