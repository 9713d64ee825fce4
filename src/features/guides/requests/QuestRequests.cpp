#include "features/guides/requests/QuestRequests.h"

#include <memory>

#include "data/GeneralData.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestInstance.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guides/screens/BeginnerGuidePopupState.h"
#include "features/social/requests/QFReqMessageList.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

// The kinds' replies differ in a word of the names.
struct Names {
    const char *id, *progress, *now, *next, *complete;
};

struct Guide {
    using Record = GuideQuestInstance;
    using Manager = GuideQuestManager;
    static constexpr Names names{"quest_guide_rsc_id", "quest_guide_progress", "quest_guide_now", "quest_guide_next",
                                 "quest_guide_complete"};
    static auto& Records() { return Game::guidequestInstanceDic(); }
    static void Begin(Record&) {}  // Locked, until the server says more.
};

struct Beginner {
    using Record = BeginnerGuideInstance;
    using Manager = BeginnerGuideManager;
    static constexpr Names names{"quest_beginner_rsc_id", "quest_beginner_progress", "quest_beginner_now",
                                 "quest_beginner_next", "quest_beginner_complete"};
    static auto& Records() { return Game::beginnerguideInstanceDic(); }
    static void Begin(Record& record) { record.Init(); }
};

template <class Kind>
void MakeReport(JSONObject& json, const QuestRecords::Report& report) {
    json.AddField(Kind::names.id, report.questId);
    json.AddField("action_count", report.quantity);
}

// The record that an entry is about, with what the entry tells. None when this client's data lack the quest.
template <class Kind>
std::shared_ptr<typename Kind::Record> Read(JSONRef entry) {
    const int32_t id = entry[Kind::names.id].Int32();
    auto& records = Kind::Records();
    std::shared_ptr<typename Kind::Record> record = records[id];
    if (!record) {
        record = std::make_shared<typename Kind::Record>();
        record->rsc_id = id;
        if (!record->RSC()) return nullptr;
        Kind::Begin(*record);
        records.Add(id, record);
    }
    record->do_cnt = entry["count_done"].Int32();
    record->rewarded = entry["rewarded"].Int32Or(record->rewarded);
    record->locked = entry["state_locked"].Int32Or(record->locked);
    return record;
}

template <class Kind>
void ReadState(JSONRef json) {
    for (const JSONRef entry : CommonPacket::ElementsWith(Kind::names.id, json[Kind::names.progress]))
        Read<Kind>(entry);
}

void ShowProgress() {
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::MisionnCollection, 0);
    BeginnerGuidePopupState::RefreshIfOpen();
}

// A banner tells of a finished guide quest, and then the village opens the list.
void Announce(const std::shared_ptr<GuideQuestInstance>& record, JSONRef entry) {
    if (!record || entry["completed"].Int32() != 1) return;
    GuideQuestManager::EnqueueInQuestQueue(record);
    if (!Game::IsStackedSubGameState(BeginnerGuidePopupState::kId))
        GeneralData::GetGeneralData().isUpdatedGuideQuest = true;
}
void Announce(const std::shared_ptr<BeginnerGuideInstance>&, JSONRef) {}

template <class Kind>
void ReadAction(JSONRef json) {
    const auto apply = [](JSONRef entry) {
        if (entry.Count() > 0) Announce(Read<Kind>(entry), entry);
    };
    const JSONRef next = json[Kind::names.next];
    apply(json[Kind::names.now]);
    apply(next);
    if (next.Count() > 0) Kind::Manager::CheckQuestAutoClear();  // The player may have done it already.
    for (const JSONRef entry : CommonPacket::Elements(json[Kind::names.complete])) apply(entry);
    Kind::Manager::CheckQuestAllClear();
    ShowProgress();
}

template <class Kind>
void ReadReward(JSONRef json) {
    const JSONRef claimed = json[Kind::names.now];
    const auto record = Kind::Records()[claimed[Kind::names.id].Int32()];
    if (record) {
        record->rewarded = claimed["rewarded"].Int32();
        record->HaveReward();
    }
    ShowProgress();
    QFNetwork::RequestPacketByUnLock<QFReqMessageList>();
}

}  // namespace

void QFReqQuestGuideBeginnerAction::MakePacket(JSONObject& json, const QuestRecords::Report& report) {
    MakeReport<Guide>(json, report);
}
void QFReqQuestGuideBeginnerAction::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadAction<Guide>(json);
}
void QFReqQuestGuideBeginnerReward::MakePacket(JSONObject& json, int32_t questId) {
    json.AddField(Guide::names.id, questId);
}
void QFReqQuestGuideBeginnerReward::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadReward<Guide>(json);
}
void QFReqQuestGuideBeginnerState::ReqQuestGuideBeginnerState(JSONRef json, QFNetResult&) {
    ReadState<Guide>(json);
}

void QFReqQuestBeginnerAction::MakePacket(JSONObject& json, const QuestRecords::Report& report) {
    MakeReport<Beginner>(json, report);
}
void QFReqQuestBeginnerAction::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadAction<Beginner>(json);
}
void QFReqQuestBeginnerReward::MakePacket(JSONObject& json, int32_t questId) {
    json.AddField(Beginner::names.id, questId);
}
void QFReqQuestBeginnerReward::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadReward<Beginner>(json);
}
void QFReqQuestBeginnerState::ReqQuestBeginnerState(JSONRef json, QFNetResult&) {
    ReadState<Beginner>(json);
}

}  // namespace gh
