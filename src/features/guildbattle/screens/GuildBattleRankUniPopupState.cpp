#include "features/guildbattle/screens/GuildBattleRankUniPopupState.h"

#include "engine/controls/RadioButton.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/QFReqOpenGuildManageState.h"
#include "features/guildbattle/screens/GuildBattleGuard.h"
#include "features/guildbattle/screens/GuildFace.h"
#include "features/guildbattle/screens/GuildLeagueLines.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {
namespace guildranks {

const PopupClass<GuildBattleRankUniPopupState> registered("Guild/Popup_GBranking1", kFullScreen);

using Category = GuildBattleRankUniPopupState::GB_RANK_CATEGORY;

struct Tab {
    Category category;
    std::string_view path, tipKey;
    GuildBattleRankInfoData::Ranks GuildBattleRankInfoData::* guilds;
};
constexpr Tab kTabs[] = {
    {Category::GROUP, "Tap_01", "GuildBattleRankUniPopupState_TipText",
     &GuildBattleRankInfoData::group_guild_rank_data},
    {Category::TOP, "Tap_03", "GuildBattleRankUniPopupState_TipText", &GuildBattleRankInfoData::top_guild_rank_data},
    {Category::TOP_GROUP, "Tap_02", "GuildBattleRankUniPopupState_Tip2Text",
     &GuildBattleRankInfoData::top_group_guild_rank_data},
};

}  // namespace guildranks

struct GBRankListItemContainner : ScreenComponent<> {
    void Show(const GuildBattleRankData& guild) const {
        constexpr int32_t topRankMax = 5;
        const bool isTop = guild.rank <= topRankMax;
        GuildFace::Of(guild.guild_name, guild.guild_mark, guild.league, static_cast<GS_SEVER_TYPE>(guild.server_id))
            .Show(*this);
        SetText("Text_Score", std::to_string(guild.score));
        SetActive("02Top3", isTop);
        SetActive("03Rank", !isTop);
        for (int32_t place = 1; place <= topRankMax; ++place)
            SetActive(Format("02Top3/NO{0}", place), place == guild.rank);
        SetText("03Rank/Text_Rank", std::to_string(guild.rank));
    }
};

}  // namespace

void GuildBattleRankUniPopupState::Start() {
    bars = {.frame = true};
    currentCategory = GB_RANK_CATEGORY::GROUP;
    for (const guildranks::Tab& tab : guildranks::kTabs)
        BindClick(tab.path, [this, &tab] { OnTabButton(tab.category); });
    BindTap("Close_Button", &GuildBattleRankUniPopupState::OnClose, "Silence");
    Records<GBRankListItemContainner>("02GuildList")
        .OnTap(
            "Button_Info",
            [](const GuildBattleRankData& guild) {
                QFReqOpenGuildManageState::infoType = GUILD_INFO_TYPE::GUILD_MISSION_TOP;
                QFNetwork::RequestPacketByServerId<QFReqOpenGuildManageState>(
                    QFServerManager::ConvertServerTypeToClientType(static_cast<GS_SEVER_TYPE>(guild.server_id)),
                    guild.guild_id);
            },
            kChoose);
    SetUI();
}

void GuildBattleRankUniPopupState::SetUI() {
    const GuildBattleRankInfoData& ranks = GuildDataManager::guildBattleInfo().guild_rank_info;
    const auto& tab = *std::ranges::find(guildranks::kTabs, currentCategory, &guildranks::Tab::category);
    Get<RadioButton>(tab.path).SetValue(true);
    SetTextById("01Title/Text_Tip", tab.tipKey);

    const bool isKnown = ranks.IsDataCompleted();
    const bool showsMine = isKnown && currentCategory == GB_RANK_CATEGORY::TOP_GROUP && ranks.my_guild_rank_data;
    SetActive("04Loading", !isKnown);
    SetActive("02GuildList", isKnown);
    SetActive("03Info", isKnown);
    SetActive("02MyGuildList", showsMine);
    if (!isKnown) return;
    if (showsMine)
        Get("02MyGuildList/Row").GetOrAddComponent<GBRankListItemContainner>().Show(*ranks.my_guild_rank_data);
    GuildLeagueLines::Show(ObjectPart(Get("03Info")), ranks.grade_up_rank, ranks.grade_down_rank);
    auto& list = Records<GBRankListItemContainner>("02GuildList");
    list.Show(ranks.*tab.guilds);
    list.View().ScrollTo(0);
}

void GuildBattleRankUniPopupState::OnTabButton(GB_RANK_CATEGORY category) {
    if (std::exchange(currentCategory, category) != category) SetUI();
}

void GuildBattleRankUniPopupState::OnClose() {
    if (GuildBattleGuard::MayGoOn(*this)) Close();
}

}  // namespace gh
