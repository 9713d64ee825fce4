#include "features/guildbattle/screens/GuildBattleRankRewardPreviewPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildBattleRows.h"
#include "engine/controls/RadioButton.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/screens/GuildBattleGuard.h"
#include "features/worldboss/screens/BossRaidRewardPreviewPopupState.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {
namespace guildrewards {

const PopupClass<GuildBattleRankRewardPreviewPopupState> registered("Guild/Popup_GBRankRewardPreview", kFullScreen);

using QFGuild::LEGUE_CATEGORY;
using QFGuild::LEGUE_GRADE;

constexpr size_t kMostBands = 6;

const std::vector<GuildBattleRankReward>& RowsOf(LEGUE_GRADE grade, LEGUE_CATEGORY category) {
    static const std::vector<GuildBattleRankReward> kNone;
    const auto* table = Game::RSC().guild_battle_rank_reward_info.Get();
    const auto* rows = table ? table->dic.Find(GuildUtil::GetGuildBattleLeague(grade, category)) : nullptr;
    return rows ? *rows : kNone;
}

}  // namespace guildrewards

// Some ranks, in the upper and in the lower league of a grade.
struct GuildRewardBand {
    const GuildBattleRankReward *major = nullptr, *minor = nullptr;
    bool isLast = false;
    const GuildBattleRankReward* own = nullptr;  // Where the player's guild stands.
};

struct RankRewardGroupUI : ScreenComponent<> {
    void Show(const GuildRewardBand& band) const {
        SetText("Text_Rank", RanksOf(band));
        ShowCell("MAJOR", band.major, band.own);
        ShowCell("MINOR", band.minor, band.own);
    }

private:
    static std::string RanksOf(const GuildRewardBand& band) {
        constexpr int32_t kByRank = 1;
        const GuildBattleRankReward& row = band.major ? *band.major : *band.minor;
        if (band.isLast) return LocalizedText::Get("Common_ETCRank");
        if (row.rank_type != kByRank) return Format("~{0}%", row.rank_end);
        return BossRaidRewardPreviewPopupState::RankWord(row.rank_end);
    }
    void ShowCell(std::string_view path, const GuildBattleRankReward* row, const GuildBattleRankReward* own) const {
        SetActive(path, row != nullptr);
        if (!row) return;
        const ObjectPart cell(Get(path));
        cell.Get<GoodsLine>("Reward").Show(static_cast<QFGoodsType::Type>(row->reward_type), row->reward_qty);
        cell.Get<GoodsLine>("Bonus").Show(static_cast<QFGoodsType::Type>(row->bonus_type), row->reward_bonus_qty,
                                          row->bonus_rsc_id);
        cell.SetActive("SelectPos", row == own);
    }
};

}  // namespace

void GuildBattleRankRewardPreviewPopupState::OnOpen(int32_t league, int32_t ranking) {
    Game::Push<GuildBattleRankRewardPreviewPopupState>({league, ranking});
}

void GuildBattleRankRewardPreviewPopupState::Start() {
    bars = {.frame = true};
    currentLeagueGradeTab = GuildUtil::GetGuildBattleLeagueGrade(given.league);
    for (const auto& [grade, name] : GuildUtil::kGradeNames)
        BindClick(Format("02Top_TapMenu/{0}", name), [this, grade] { OnTabButton(grade); });
    BindClick("Close_Button", &GuildBattleRankRewardPreviewPopupState::OnClose);
    SetUI();
    GameLoop();
}

void GuildBattleRankRewardPreviewPopupState::GameLoop() {
    constexpr int32_t kSoon = 600;
    const int32_t seconds = GuildDataManager::guildBattleInfo().guild_battle_time.WeeklyRemainTime();
    SetTextById("01Title/Text_Day", "GuildBattleRankRewardPopupState_RemainTime",
                Util::TimeStampToTimeString(seconds, false, kSoon, "[#f00000]"));
}

void GuildBattleRankRewardPreviewPopupState::SetUI() {
    using enum QFGuild::LEGUE_CATEGORY;
    for (const auto& [grade, name] : GuildUtil::kGradeNames) {
        const bool isShown = grade == currentLeagueGradeTab;
        Get<RadioButton>(Format("02Top_TapMenu/{0}", name)).SetValue(isShown);
        SetActive(Format("03Line/{0}", name), isShown);
    }
    const auto& major = guildrewards::RowsOf(currentLeagueGradeTab, MAJOR);
    const auto& minor = guildrewards::RowsOf(currentLeagueGradeTab, MINOR);

    // The guild's rank lies above one band's start, and up to its end.
    const bool isOwnGrade = GuildUtil::GetGuildBattleLeagueGrade(given.league) == currentLeagueGradeTab;
    const auto& own = GuildUtil::GetGuildBattleLeagueCategory(given.league) == MAJOR ? major : minor;
    const auto mine = std::ranges::find_if(own, [this](const GuildBattleRankReward& row) {
        return row.rank_start < given.ranking && given.ranking <= row.rank_end;
    });

    std::vector<GuildRewardBand> bands(std::min(std::max(major.size(), minor.size()), guildrewards::kMostBands));
    for (size_t index = 0; index < bands.size(); ++index) {
        bands[index] = {.major = index < major.size() ? &major[index] : nullptr,
                        .minor = index < minor.size() ? &minor[index] : nullptr,
                        .isLast = index + 1 == guildrewards::kMostBands,
                        .own = isOwnGrade && mine != own.end() ? &*mine : nullptr};
    }
    Records<RankRewardGroupUI>("05RewardInfo").Show(std::move(bands));
}

void GuildBattleRankRewardPreviewPopupState::OnTabButton(QFGuild::LEGUE_GRADE grade) {
    if (std::exchange(currentLeagueGradeTab, grade) != grade) SetUI();
}

void GuildBattleRankRewardPreviewPopupState::OnClose() {
    if (GuildBattleGuard::MayGoOn(*this)) Close();
}

}  // namespace gh
