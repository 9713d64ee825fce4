#include "features/guildbattle/screens/GuildFace.h"

#include "engine/words/Says.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildEmblem.h"
#include "features/guildbattle/GuildBattleInfo.h"
#include "features/guildbattle/GuildUtil.h"
#include "net/QFServerManager.h"
#include "ui/LocalizedText.h"
#include "ui/ScreenPart.h"

namespace gh {
namespace {

GuildFace FaceOf(GuildInfo& guild, int32_t league, GS_SEVER_TYPE server) {
    GuildFace face = GuildFace::Of(guild.guild_name, guild.GuildMark(), league, server);
    face.level = guild.LvText();
    return face;
}

}  // namespace

GuildFace GuildFace::Of(std::string name, int32_t mark, int32_t league, GS_SEVER_TYPE server) {
    return {std::move(name), mark, league, "", QFServerManager::GetGuildServerNameByGSServerType(server)};
}

GuildFace GuildFace::Of(const GuildBattleInfo& guild) {
    return Of(guild.guild_name, guild.guild_mark, guild.league, static_cast<GS_SEVER_TYPE>(guild.server_id));
}

GuildFace GuildFace::Mine() {
    const auto server = QFServerManager::ConvertClientTypeToServerType(QFServerManager::GetCurrentServer());
    return FaceOf(GuildDataManager::myGuildInfo().guildInfo,
                  GuildDataManager::guildBattleMyInfo().guild_battle_guild.league, server);
}

GuildFace GuildFace::Enemy() {
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    GuildBattleEnemyInfoData& enemy = battle.guild_enemy_info;
    const bool isThere =
        battle.GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE::ATTACK) == QFGuild::GUILD_BATTLE_DETAIL_STATE::BATTLE;
    if (!enemy.IsKnown()) return {};
    if (!isThere) return Dissolved();
    return FaceOf(enemy.enemyGuildInfo, enemy.enemyGuildBattleGuild.league,
                  battle.guild_my_info.guild_battle_guild.server_id_offence);
}

GuildFace GuildFace::Dissolved() {
    return {.name = LocalizedText::Get("Common_DeleteGuildName")};
}

void GuildFace::Show(const ScreenPart& place) const {
    place.SetText("GuildName", name);
    place.SetText("Text_Server", server);
    if (place.RootObj()->FindOptional("Text_GuildLV")) place.SetText("Text_GuildLV", level);
    GuildEmblem::CreateGuildEmblem(place.Find("GuildMark"), mark, league);
    // Where a guild is introduced. All in a ranking have the same.
    Says::On(place.Get("GuildMark"), level.empty() || league < 1 ? "" : GuildUtil::GetGuildLeagueName(league));
}

}  // namespace gh
