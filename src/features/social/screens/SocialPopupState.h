#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class AbstractTabPanel;

// The friends screen with its tabs.
class SocialPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SOCIAL_POPUP_STATE;

    AbstractTabPanel* CurrentTabPanel() const {
        Pending("SocialPopupState::CurrentTabPanel");
        return nullptr;
    }
};

inline const PopupClass<SocialPopupState> kSocialPopupClass;

}  // namespace gh
