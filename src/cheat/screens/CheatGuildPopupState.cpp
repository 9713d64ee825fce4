/*
 * Writes the client's guild battle times and one guild id as text, and can reset that data. SetUI
 * only reads the shared data, while OnInit clears it, saves the user data and calls SetUI again,
 * so that the popup shows the emptied values at once.
 */
#include "cheat/screens/CheatGuildPopupState.h"

#include "core/UtilTime.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/GuildBattleUserDataInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

const PopupClass<CheatGuildPopupState> registered("Cheat/Popup_CheatGuild");

}  // namespace

void CheatGuildPopupState::Start() {
    BindTap("Popup/Btn0", [this] { OnInit(); }, kChoose);
    SetUI();
}

void CheatGuildPopupState::SetUI() const {
    const GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    const GuildBattleTimeInfoData& times = battle.guild_battle_time;
    const std::pair<std::string_view, int64_t> values[] = {
        {"TimeInfo/Info1", times.guild_battle_daily_battle_start},
        {"TimeInfo/Info2", times.guild_battle_daily_battle_finish},
        {"TimeInfo/Info5", times.guild_battle_daily_account_start},
        {"TimeInfo/Info6", times.guild_battle_daily_account_finish},
        {"TimeInfo/Info7", times.guild_battle_weekly_battle_start},
        {"TimeInfo/Info8", times.guild_battle_weekly_account_finish},
        {"GuildInfo/Info2", battle.guild_my_info.AutoRefreshTime()},
        {"GuildInfo/Info3", battle.guild_enemy_info.AutoRefreshTime()},
    };
    // Each pair joins a path below Popup with a time, so a further time needs one more pair and an
    // object of that name.
    for (const auto& [line, time] : values) SetText(Format("Popup/{0}/Text", line), Util::StringFromDateTime(time));
    SetText("Popup/GuildInfo/Info6/Text", std::to_string(battle.guild_my_info.guild_battle_guild.guild_id_offence));
}

void CheatGuildPopupState::OnInit() const {
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    battle.Init();
    // Both records are overwritten in place, so whoever else refers to them sees the emptied
    // values too.
    battle.guild_battle_time = {};
    *UserDataManager::CurrentUserData()->guild_battle_user_data_info = {};
    // Saved after the reset, so that the emptied record is the one that is stored.
    UserDataManager::Save();
    SetUI();
}

}  // namespace gh
