#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class GuildBasicPanel;

// The guild screen with its tabs.
class GuildPopupState : public UnbuiltPopupState {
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

    // Whether it is open on this tab.
    static bool IsUpdateUI(GUILD_TAB tab) {
        Pending("GuildPopupState::IsUpdateUI", tab);
        return false;
    }
    static bool IsMissionBingoAniLock() {  // The mission board's animation is playing.
        Pending("GuildPopupState::IsMissionBingoAniLock");
        return false;
    }
    GuildBasicPanel* GetCurrentPanel() const {
        Pending("GuildPopupState::GetCurrentPanel");
        return nullptr;
    }
    GuildBasicPanel* GetPanel(GUILD_TAB tab) const {
        Pending("GuildPopupState::GetPanel", tab);
        return nullptr;
    }

    void UpdatePanelUI() { Pending("GuildPopupState::UpdatePanelUI"); }
    static void RefreshMemeberInfoAndUI() { Pending("GuildPopupState::RefreshMemeberInfoAndUI"); }
    void Init(GameObject* pooledRoot) { Pending("GuildPopupState::Init", pooledRoot); }
};

inline const PopupClass<GuildPopupState> kGuildPopupClass;

}  // namespace gh
