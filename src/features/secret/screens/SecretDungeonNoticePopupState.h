#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "ui/PopupState.h"

namespace gh {

struct SecretNotice {
    std::string notice_text_key;
    std::function<void()> confirmCallback;
};

// Tells why a secret dungeon cannot be entered, or pays nothing.
class SecretDungeonNoticePopupState : public PopupWith<SecretNotice> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_NOTICE_POPUP_STATE;

    static void Open(std::string_view notice_text_key, std::function<void()> confirm);

    void SetUIText() override;
    void Start() override;
    void OnPressBackKey() override { OnConfirm(); }

private:
    void OnConfirm() { CloseAndRun(given.confirmCallback); }
};

}  // namespace gh
