#pragma once

#include <array>
#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

class GuildBasicPanel;

// The guild screen. A member finds the missions, the shop and the guild there, and whoever leads it the applicants; all
// others find, join and found guilds.
class GuildPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_UI_POPUP_STATE;

    enum class GUILD_TAB : int32_t {
        NONE = -1,
        FIND_GUILD,
        RECOMMEND_GUILD,
        CREATE_GUILD,
        MISSION,
        GUILD_SHOP,
        GUILD_INFO,
        GUILD_RECRUIT,
        MAX
    };

    // --- Its tabs. They answer none and false while it is closed.

    static bool IsUpdateUI(GUILD_TAB tab);  // Whether it is open on this tab.
    static bool IsMissionBingoAniLock();    // The mission board's animation is playing.
    GUILD_TAB CurrentTap() const { return current_tap; }
    GuildBasicPanel* GetCurrentPanel() const { return GetPanel(current_tap); }
    GuildBasicPanel* GetPanel(GUILD_TAB tab) const;

    void UpdatePanelUI() const;
    void UpdateBottomUI() const;  // The player's guild, below all tabs.
    void ShowNewMarks() const;
    void OnJoinStateChanged() { ShowPlace(/*isNew=*/true); }
    static void RefreshMemeberInfoAndUI();

    // After the end of the missions' period nothing goes on before the next one is known. A notice says so and fetches
    // it; the answer is true then.
    static bool BingoRemainCheck();

    void Start() override;
    std::string InputHint() const override;
    void GameLoop() override;
    void Resume() override;
    void OnPressBackKey() override;
    void End() override;

private:
    void ShowPlace(bool isNew);  // The tabs for the player's place, in a guild or outside.
    static GUILD_TAB FirstTab();
    void OnTab(GUILD_TAB tab);
    void ShowTab(GUILD_TAB tab);
    void SetTabButton() const;
    void WelcomeMember() const;
    void LoadOwnGuild();

    GUILD_TAB current_tap = GUILD_TAB::NONE;
    std::array<Ref<GuildBasicPanel>, static_cast<size_t>(GUILD_TAB::MAX)> panels_;
};

}  // namespace gh
