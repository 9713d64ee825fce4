#pragma once

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The help book.
class HelpPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::HELP_POPUP_STATE;
    enum class MenuIndex {
        Hero_PowerUp = 3,
        Hero_Evolve = 4,
        Hero_Trance = 5,
        Hero_Seal = 7,
        Skill_Info = 8,
        Skill_Awaken = 10,
        Skill_enhancement = 11,
        Jewel_PowerUp = 13,
        Equip_Info = 15,
        TreasureTower_Info = 21,
        AcientDungeon_MasterOfTower = 23,
        Arena_Info = 25,
        BossRaid_Info = 28,
        Guild_Info = 32,
        SpecialHero_Transcend = 33,
        SpecialHero_Evolution = 35,
        SpecialHero_Enhance = 36,
        Pet_Hatch = 44,
        Pet_Combine = 47,
        Jewel_Combine = 48,
        Jewel_Alchemy = 49,
        Rune_Info = 50,
        Rune_Powerup = 51,
        Secret_Info = 53,
        Secret_Battle = 54,
        Dungeon_Event = 56,
        Advances_Hero = 57,
        Advances_Soul = 58,
        Advances_Dungeon = 59,
        Card_Make = 60,
        Card_Option = 61,
        WorldRaid_Info = 62,
        Equip_Transcend = 64
    };

    // Puts a button that opens that page on the child; with a title, it stands beside that text.
    static void SetHelpBtn(GameObject* root, std::string_view path, MenuIndex menu, std::string_view titlePath = {}) {
        Pending("HelpPopupState::SetHelpBtn", root, path, menu, titlePath);
    }
    void InitTextTable() { Pending("HelpPopupState::InitTextTable"); }
    static void OnOpen(int32_t menu, bool isDirect) {
        Pending("HelpPopupState::OnOpen", menu, isDirect);
        Game::PushSubGameState(Game::HELP_POPUP_STATE);
    }
};

inline const PopupClass<HelpPopupState> kHelpPopupClass;

}  // namespace gh
