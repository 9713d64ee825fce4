/*
 * Fills the popup once, when it starts. The guilds of GuildDataManager become rows numbered in the
 * order of that list, and the line "Popup/Record" tells whether and when the own guild finished
 * the past period's missions. A tap on a row's info button asks the server for that guild by its
 * id.
 */
#include "features/guild/screens/GuildBingoTopRankPopupState.h"

#include "core/UtilTime.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildEmblem.h"
#include "features/guild/requests/QFReqOpenGuildManageState.h"
#include "net/QFNetwork.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<GuildBingoTopRankPopupState> registered("Popup_Guild_BingoTop5");

struct RankedGuild {
    // Points into the manager's list and copies nothing, so the elements of that list must stay
    // where they are while rows show them.
    const GuildMissionTopRank* totalTopInfo;
    int32_t rank;  // From 1.

    // Compares the pointer and the rank, not what the guild's record holds.
    bool operator==(const RankedGuild&) const = default;
};

// A time that cannot be parsed gives a negative stamp and is shown as it came.
std::string OnPlayersClock(const std::string& time) {
    const int64_t stamp = Util::StringToTimeStamp(time);
    return stamp < 0 ? time : Util::StringFromDateTime(Util::OnLocalServerClock(stamp));
}

struct GuildMissionRankUI : ScreenComponent<> {
    void Show(const RankedGuild& guild) {
        GuildInfo info = guild.totalTopInfo->guildInfo;
        SetText("Text_Rank", std::to_string(guild.rank));
        SetText("Text_GuildName", info.guild_name);
        SetText("Text_GuildLV", info.LvText());
        SetTextById("Text_Time", "GuildMissionRankUI_TimeText", OnPlayersClock(guild.totalTopInfo->missionFinishTime));
        GuildEmblem::CreateGuildEmblem(Find("GuildMark"), info.GuildMark(), info.league);
    }
};

}  // namespace

void GuildBingoTopRankPopupState::Start() {
    BindTap("Popup/Close_Button", [this] { Close(); }, kChoose);
    auto& list = Records<GuildMissionRankUI>("Popup/Guilds");
    list.OnTap("Button_Info", [](const RankedGuild& guild) {
        QFReqOpenGuildManageState::infoType = GUILD_INFO_TYPE::GUILD_MISSION_TOP;
        QFNetwork::RequestPacket<QFReqOpenGuildManageState>(guild.totalTopInfo->guildInfo.guild_id);
    });
    std::vector<RankedGuild> guilds;
    for (const GuildMissionTopRank& guild : GuildDataManager::guildMissionTopRank())
        guilds.push_back({&guild, static_cast<int32_t>(guilds.size()) + 1});
    list.Show(std::move(guilds));

    const GuildMissionData& period = GuildDataManager::myGuildInfo().guildMissionData;
    if (period.mission_past_done == 1)
        SetTextById("Popup/Record", "GuildBingoTopRankPopupState_recordHistory",
                    OnPlayersClock(period.mission_past_done_time));
    else
        SetTextById("Popup/Record", "GuildBingoTopRankPopupState_recordEmpty");
}

}  // namespace gh
