// The quests that lead a beginner. Both kinds count deeds and open the next quest of their chain; what they pay comes
// by mail.

#include <algorithm>
#include <map>
#include <vector>

#include "core/SaturatingAdd.h"
#include "data/schema/QuestRows.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {
namespace {

struct QuestProgress {
    int32_t count = 0;
    bool claimed = false;

    void Fields(auto&& f) { f("count", count), f("claimed", claimed); }
};

// --- What differs

struct GuideQuests {
    static constexpr std::string_view kName = "guide quests";
    static constexpr std::string_view kId = "quest_guide_rsc_id", kProgress = "quest_guide_progress",
                                      kNow = "quest_guide_now", kNext = "quest_guide_next",
                                      kComplete = "quest_guide_complete";
    using Row = GuideQuest;
    using enum GuideQuest::QUEST_TYPE;

    std::map<int32_t, QuestProgress> of;  // By row.

    void Fields(auto&& f) { f("of", of); }

    static const auto& Rows(const Player& player) { return player.tables.guide_quest->dic; }
    // These count finished quests; the last quest of all is none of them.
    static bool IsMilestone(const Row& row) {
        return row.QuestType() >= REWARD_ADDTIONAL_BONUS_IN_PROGRESS_1 &&
               row.QuestType() <= REWARD_ADDTIONAL_BONUS_IN_PROGRESS_MAX;
    }
    static bool CountsForMilestones(const Row& row) {
        return !IsMilestone(row) && row.QuestType() != GUIDE_QUEST_COMPLETE;
    }
    static std::vector<Letter> Rewards(const Row& row) {
        return {{.goods = {GoodsType{row.reward_type}, row.reward_amount, row.reward_id},
                 .kind = IsMilestone(row) ? PostMessage::GuideQuestAchieve : PostMessage::GuideQuest}};
    }
};

struct BeginnerQuests {
    static constexpr std::string_view kName = "beginner quests";
    static constexpr std::string_view kId = "quest_beginner_rsc_id", kProgress = "quest_beginner_progress",
                                      kNow = "quest_beginner_now", kNext = "quest_beginner_next",
                                      kComplete = "quest_beginner_complete";
    using Row = BeginnerQuest;

    std::map<int32_t, QuestProgress> of;

    void Fields(auto&& f) { f("of", of); }

    static const auto& Rows(const Player& player) { return player.tables.beginner_quest->dic; }
    static bool IsMilestone(const Row&) { return false; }
    static bool CountsForMilestones(const Row&) { return false; }
    static std::vector<Letter> Rewards(const Row& row) {
        std::vector<Letter> letters{{.goods = {GoodsType{row.reward_type_1}, row.reward_amount_1, row.reward_id_1},
                                     .kind = PostMessage::GuideQuest}};
        if (row.reward_type_2 > 0)
            letters.push_back({.goods = {GoodsType{row.reward_type_2}, row.reward_amount_2, row.reward_id_2},
                               .kind = PostMessage::GuideQuest});
        return letters;
    }
};

// --- The rules

template <class Quests>
int32_t CountOf(Player& player, int32_t id, const typename Quests::Row& row) {
    const auto& progress = player.Of<Quests>().of;
    if (!Quests::IsMilestone(row)) return progress.contains(id) ? progress.at(id).count : 0;
    const auto finished = std::ranges::count_if(Quests::Rows(player), [&](const auto& entry) {
        return Quests::CountsForMilestones(entry.value) && progress.contains(entry.key) &&
               progress.at(entry.key).count >= entry.value.count;
    });
    return std::min(static_cast<int32_t>(finished), row.count);
}

template <class Quests>
int32_t StateOf(Player& player, int32_t id, const typename Quests::Row& row) {
    constexpr int32_t kOpen = 1;
    const auto opens = [&](const auto& before) {
        return before.value.next_id == id && CountOf<Quests>(player, before.key, before.value) >= before.value.count;
    };
    // What has been counted stays open, whatever stands before it by now.
    const bool isBegun = CountOf<Quests>(player, id, row) > 0;
    return isBegun || std::ranges::any_of(Quests::Rows(player), opens) ? kOpen : row.initial_state;
}

template <class Quests>
JSONObject QuestBlock(Player& player, int32_t id) {
    const auto& row = Quests::Rows(player).At(id);
    return JSONObject::Object({{Quests::kId, id},
                               {"count_done", CountOf<Quests>(player, id, row)},
                               {"rewarded", player.Of<Quests>().of[id].claimed ? 1 : 0},
                               {"state_locked", StateOf<Quests>(player, id, row)}});
}

template <class Quests>
void ListQuests(StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const auto& [id, row] : Quests::Rows(exchange.player)) list.Add(QuestBlock<Quests>(exchange.player, id));
    exchange.Answer(Quests::kProgress, list);
}

// A deed that comes late, when the quest is finished, changes nothing.
template <class Quests>
void CountDeed(StandInExchange& exchange) {
    Player& player = exchange.player;
    const int32_t id = exchange.Number(Quests::kId, 1, INT32_MAX),
                  deeds = exchange.Number("action_count", 0, INT32_MAX);
    const auto* row = Quests::Rows(player).Find(id);
    Require(row && !Quests::IsMilestone(*row) && StateOf<Quests>(player, id, *row) == 1);
    int32_t& count = player.Of<Quests>().of[id].count;
    const bool wasFinished = count >= row->count;
    count = std::min(SaturatingAdd(count, deeds), row->count);
    const bool isFinished = !wasFinished && count >= row->count;

    JSONObject now = QuestBlock<Quests>(player, id);
    if (isFinished) now.AddField("completed", 1);
    exchange.Answer(Quests::kNow, now);
    if (isFinished && row->next_id > 0) exchange.Answer(Quests::kNext, QuestBlock<Quests>(player, row->next_id));
    auto milestones = JSONObject::Array();
    for (const auto& [other, milestone] : Quests::Rows(player)) {
        if (isFinished && Quests::IsMilestone(milestone)) milestones.Add(QuestBlock<Quests>(player, other));
    }
    exchange.Answer(Quests::kComplete, milestones);
}

template <class Quests>
void PayQuest(StandInExchange& exchange) {
    Player& player = exchange.player;
    const int32_t id = exchange.Number(Quests::kId, 1, INT32_MAX);
    const auto* row = Quests::Rows(player).Find(id);
    Require(row && CountOf<Quests>(player, id, *row) >= row->count);
    QuestProgress& progress = player.Of<Quests>().of[id];
    Require(!progress.claimed, Code::FAILURE_REWARD_ALREADY_REWARDED);
    progress.claimed = true;
    for (const Letter& letter : Quests::Rewards(*row)) player.Mail(letter);
    exchange.Answer(Quests::kNow, JSONObject::Object({{Quests::kId, id}, {"rewarded", 1}}));
}

const StandInReply quests[] = {
    {"QFReqQuestGuideBeginnerState", ListQuests<GuideQuests>},
    {"QFReqQuestGuideBeginnerAction", CountDeed<GuideQuests>},
    {"QFReqQuestGuideBeginnerReward", PayQuest<GuideQuests>},
    {"QFReqQuestBeginnerState", ListQuests<BeginnerQuests>},
    {"QFReqQuestBeginnerAction", CountDeed<BeginnerQuests>},
    {"QFReqQuestBeginnerReward", PayQuest<BeginnerQuests>},
};

}  // namespace
}  // namespace gh::StandIn
