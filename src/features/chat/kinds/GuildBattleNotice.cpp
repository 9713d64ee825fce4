/*
 * Handles the news of guild battle attacks. ReceiveChat accepts only known message ids, takes the
 * stage of the attack from the table, and builds the text from that. It then marks or unmarks the
 * attacked base, resets the refresh times of the enemy's data when an attack has ended, and writes
 * the line to the guild's and the world's history. The attacker's own client also announces a won
 * battle, which comes in as a further message of this kind.
 */
#include <algorithm>

#include "app/Game.h"
#include "features/chat/FromPeer.h"
#include "features/chat/kinds/FeatureNotice.h"
#include "features/chat/kinds/GuildNotices.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/GuildBattleUserDataInfo.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/guildbattle/screens/GuildBattlePartySelectPopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

// Used both to recognise the message and to send it, so the two can't drift apart.
constexpr std::string_view kGuildBattleWon = "QFChatUI_GuildBattleNotiFinishBattleWin";

// What a member's attack has come to.
struct AttackNews {
    // Decides which arguments the text gets and what else follows from the message.
    enum Stage { Begins, Ends, EndsWithFlags, WinsTheDay };

    std::string_view textKey;
    Stage stage;
};

// Also the list of what is accepted: an id that isn't here is dropped before it is ever used as a
// text key.
constexpr AttackNews kAttackNews[] = {
    {"QFChatUI_GuildBattleNotiStartBattle", AttackNews::Begins},
    {"QFChatUI_GuildBattleNotiFinishBattleGate", AttackNews::Ends},
    {"QFChatUI_GuildBattleNotiFinishBattleNotGate", AttackNews::Ends},
    {"QFChatUI_GuildBattleNotiFinishBattleWinGate", AttackNews::EndsWithFlags},
    {"QFChatUI_GuildBattleNotiFinishBattleWinNotGate", AttackNews::EndsWithFlags},
    {kGuildBattleWon, AttackNews::WinsTheDay},
};

constexpr std::string_view kAttackResults[] = {
    "QFChatUI_GuildBattleNotiFinishBattle1", "QFChatUI_GuildBattleNotiFinishBattle2",
    "QFChatUI_GuildBattleNotiFinishBattle3", "QFChatUI_GuildBattleNotiFinishBattle4"};

// Only these texts: any other would pass as the game's own.
std::string ResultText(std::string_view key) {
    // An unknown result leaves its place in the text empty; the rest of the line is still shown.
    return std::ranges::find(kAttackResults, key) == std::end(kAttackResults) ? "" : LocalizedText::Get(key);
}

std::string Describe(AttackNews::Stage stage, const CommonChat::GuildBattleNoti& news) {
    const std::string attacker = FromPeer::Name(news.attacker_name);
    switch (stage) {
        case AttackNews::Begins: return LocalizedText::Get(news.message_id, attacker, FromPeer::Name(news.enemy_name));
        case AttackNews::Ends: return LocalizedText::Get(news.message_id, attacker, ResultText(news.battle_result));
        // Here the third argument is the number of flags, while an attack that merely ends has the
        // result's text in that place.
        case AttackNews::EndsWithFlags: return LocalizedText::Get(news.message_id, attacker, news.flag_count);
        case AttackNews::WinsTheDay: break;
    }
    // The news of the won battle names nobody, so it takes no arguments.
    return LocalizedText::Get(news.message_id);
}

}  // namespace

// The base that a mate attacks carries a mark for as long as that lasts.
void GuildBattleNotifyChat::MarkBase(bool isStart, const std::string& text) const {
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    const bool isBattle = battle.GuildBattleStateTime() == QFGuild::GUILD_BATTLE_STATE::BATTLE;
    // Marks are for mates only: the player's own attack is left out, and so is anything that
    // arrives outside the battle.
    if (!isBattle || user_id <= 0 || user_id == UserStat::MyStat().Userid) return;
    const int32_t index = battle_noti.battle_stage_index;
    // Bases count from 1, so an index of 0 or less finds none.
    GuildBattleBaseData* base = index > 0 ? battle.guild_enemy_info.attackStageList.GetBaseData(index) : nullptr;
    // One of the two is called, by whether the attack starts or ends. If it returns false, the
    // screens are left alone.
    if (!base || !(isStart ? base->AddNotiDataToUserId(user_id) : base->RemoveNotiDataToUserId(user_id))) return;

    // The popup is fetched only when it is on the stack.
    const bool isMapOpen = Game::IsStackedSubGameState(GuildBattleMapUIPopupState::kId);
    const auto* map = isMapOpen ? &Game::Popup<GuildBattleMapUIPopupState>() : nullptr;
    // A start updates the map whichever side it shows, an end only while it shows the side under
    // attack.
    if (map && (isStart || map->GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK))
        map->baseMapUI.UpdateBaseListToBaseIndex(index);
    // The player was about to attack it too.
    const bool isChoosing = isStart && Game::IsStackedSubGameState(GuildBattlePartySelectPopupState::kId);
    // The toast appears only if the player is choosing a party for this very base.
    if (isChoosing && Game::Popup<GuildBattlePartySelectPopupState>().enemy_battle_index == index)
        GameUI::ToastPopupMessageFromDynamic(text);
}

void GuildBattleNotifyChat::ReceiveChat() {
    QFChatUI* chat = QFChatUI::Instance();
    // The message id is compared with the textKey of each entry; no match gives the end of the
    // table, which must not be read.
    const auto* news = std::ranges::find(kAttackNews, battle_noti.message_id, &AttackNews::textKey);
    if (!chat || news == std::end(kAttackNews)) return;
    const std::string text = Describe(news->stage, battle_noti);

    const bool isOwn = user_id == UserStat::MyStat().Userid;
    // Only the attacker's client announces the victory, or every member would. That message has
    // the stage WinsTheDay, so it doesn't set off another.
    if (news->stage == AttackNews::EndsWithFlags && battle_noti.win_noti > 0 && isOwn) {
        UserDataManager::CurrentUserData()->guild_battle_user_data_info->SaveWinGuildBattleTime();
        chat->SendGuildBattleNoti_V2(kGuildBattleWon, 0, "", "");
    }
    // The news of the won battle concerns no single base. Of the other stages, Begins sets the
    // mark and both kinds of end remove it.
    if (news->stage != AttackNews::WinsTheDay) MarkBase(news->stage == AttackNews::Begins, text);
    // Done on either kind of end, for the player's own attacks as well, which MarkBase passes
    // over.
    if (news->stage == AttackNews::Ends || news->stage == AttackNews::EndsWithFlags) {
        auto& enemy = GuildDataManager::guildBattleInfo().guild_enemy_info;
        enemy.AutoRefreshTimeInit();
        enemy.RefreshTimeInit();
    }
    // Comes last and for all stages, so the line is written even if no base was marked.
    TellGuildNews(*chat, text,
                  news->stage == AttackNews::WinsTheDay ? chat->GuildBattleWinNotiColor : chat->GuildBattleNotiColor,
                  chat_type);
}

}  // namespace gh
