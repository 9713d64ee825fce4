#pragma once

#include <cstdint>
#include <functional>

#include "ui/PopupState.h"

namespace gh {

struct GuildMarkChoice {
    int32_t mark = 0;
    std::function<void(int32_t mark)> onChosen;
};

// Where the player chooses among all marks of guilds.
class GuildMarkSettingPopupState : public PopupWith<GuildMarkChoice> {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_UI_GUILD_MARK_SETTING_POPUP_STATE;

    static void OpenPopup(int32_t mark, std::function<void(int32_t mark)> onChosen);

    void Start() override;

private:
    void UpdateGuildMark(int32_t mark);
};

}  // namespace gh
