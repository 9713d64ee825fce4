/*
 * Shows the guild battle attacks that are left, and opens the battle map to guild members who have
 * cleared the guild tutorial. Membership is checked before the tutorial, so a player without a
 * guild is offered the guild screen and does not get the tutorial's toast. The stage info is unset
 * once both checks have passed.
 */
#include "features/stages/screens/buttons/UIGuildWarDungeon.h"

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildBattleRows.h"
#include "engine/scene/ComponentKind.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIVillage.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const TemplateComponent<UIGuildWarDungeon> registered("UIGuildWarDungeon");

}  // namespace

void UIGuildWarDungeon::OfferGuildScreen() {
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "UIGuildWarDungeon_NotGuildMember", "Common_Cancel",
                                                "UIGuildWarDungeon_GoToGuildUI", [] {
                                                    // The map is closed first, so that the guild screen
                                                    // does not open over it.
                                                    Game::Popup<WorldMapUIPopupState>().OnWorldMapCloseButton();
                                                    GameUI::openGuildUI_Button();
                                                });
}

void UIGuildWarDungeon::UpdateAssetKey() {
    const GuildBattleMyData& own = GuildDataManager::guildBattleMyInfo();
    const int32_t attacks = own.guild_battle_member.offence_count;
    // Hidden until the player's own data is known. With no attacks left it stays visible, as 0/3
    // for a limit of 3.
    ShowCount(own.IsKnown() && attacks >= 0,
              Format("{0}/{1}", attacks, Game::RSC().guild_battle_info->guild_battle_initial_attack_point),
              "attacks left");
}

void UIGuildWarDungeon::OpenUI() {
    // Only NONE leads to the offer; any other join state goes on to the tutorial check.
    if (GuildDataManager::myGuildInfo().userInfo.JoinState() == GuildState::GUILD_JOIN_STATE::NONE)
        return OfferGuildScreen();
    if (!TutorialManager::IsTutorialCleared(TutorialType::GuildMember))
        return GameUI::ToastPopupMessegeWithTextID("UIGuildWarDungeon_CannotEnterGuildBattleBeforeTutorialClear");
    BattleInfo::UnsetStageInfo();
    GuildBattleMapUIPopupState::Open();
}

}  // namespace gh
