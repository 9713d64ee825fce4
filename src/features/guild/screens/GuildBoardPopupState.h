#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "features/guild/GuildBoardItemData.h"
#include "ui/PopupState.h"

namespace gh {

// Where a guild's members write to each other.
class GuildBoardPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BOARD_POPUP_STATE;

    static void OnOpen();
    static int32_t NewDataCount();  // The posts that the player has not seen.
    // Fetches them for the mark of new posts, unless that is under way.
    static void UpdateInBackground();

    // Keeps the posts of a reply, and shows them while the board is open.
    void SetJsonToData(JSONRef reply, bool scrollInit);

    void Start() override;
    std::string InputHint() const override;
    void End() override;

private:
    void SetUI();
    void ShowNotice() const;
    void ShowFrom(int32_t page);
    void OnCommitWrite();

    int32_t currentPage = 0;
};

}  // namespace gh
