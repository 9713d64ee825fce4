#include "features/secret/requests/QFReqSecretStageEventList.h"

#include "engine/text/Parse.h"
#include "features/chat/QFChatUI.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretBoss.h"
#include "features/secret/SecretDB.h"
#include "features/secret/SecretDungeonMarks.h"
#include "features/secret/screens/SecretDungeonUIPopupState.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"

namespace gh {

namespace {

using Timers = RefreshInstanceManager;

void WaitFor(const EventSecretDungeonInfo& event) {
    using Request = QFReqSecretStageEventList;
    constexpr auto kAtOnce = Timers::RefreshType::AllTime;
    constexpr auto kServerTime = Timers::RefreshTimeZone::ServerTime;
    if (QFNetwork::EstimatedCurrentServerTime() < event.StartTime()) {
        const std::string id = Format("{0}-{1}", Timers::EVENT_SECRET_DUNGEON_OPEN, event.event_id);
        Timers::UpdateInstance(id, event.StartTime(), Request::RegisterEventSecretDungeonOpen, kAtOnce, kServerTime);
    } else if (event.NextStartTime() >= 0) {
        Timers::UpdateInstance(Timers::EVENT_SECRET_DUNGEON_ENTERABLE, event.NextStartTime(),
                               Request::RegisterEventSecretDungeonEnterable, kAtOnce, kServerTime);
    }
}

void TellOfEvent(int64_t eventId) {
    const SecretDB::EventDungeon event = SecretDB::Instance().GetByEventID(eventId);
    QFChatUI* chat = event ? QFChatUI::Instance() : nullptr;
    if (chat) chat->SendSecretNotify_V2(ChatType::EventSecretDungeon_V2, SecretBoss::Hero(event->boss_rsc_id));
}

}  // namespace

void QFReqSecretStageEventList::ReqSecretStageList(JSONRef json, QFNetResult&) {
    SecretDB& secrets = SecretDB::Instance();
    secrets.SetExist(SecretDB::SubDB::EventState);
    secrets.eventStageList.clear();
    for (const JSONRef record : CommonPacket::Elements(json["secret_stage_event_info"])) {
        const auto event = std::make_shared<EventSecretDungeonInfo>();
        event->SetByJson(record);
        event->owner_name = LocalizedText::Get("Common_Zeded");
        event->myInfo->SetTotalHP(event->boss_max_hp);
        event->userInfoList.push_back(event->myInfo);
        secrets.eventStageList.push_back(event);
    }
    for (const JSONRef record : CommonPacket::Elements(json["secret_stage_event_user_info_list"])) {
        if (const auto event = secrets.GetByEventID(record["event_id"].Int64())) event->ReadRanked(record);
    }
    secrets.UpdateNotChallengedStageList();
    SecretDungeonMarks::Renew();
    for (const auto& event : secrets.eventStageList) WaitFor(*event);
    secrets.NotifyViewObserver(SecretDB::SubDB::EventState);
}

// The timer's id ends with that of the event.
void QFReqSecretStageEventList::RegisterEventSecretDungeonOpen(const Timers::Timer& timer) {
    timer->EndAction();
    const size_t dash = timer->strID.find('-');
    const auto eventId =
        dash == std::string::npos ? -1 : TryParseNumber<int64_t>(std::string_view(timer->strID).substr(dash + 1));
    if (!eventId) return;
    QFNetwork::RequestPacketByUnLock<QFReqSecretStageEventList>()->onAnswer = [eventId] { TellOfEvent(*eventId); };
}

void QFReqSecretStageEventList::RegisterEventSecretDungeonEnterable(const Timers::Timer& timer) {
    timer->EndAction();
    SecretDB::Instance().SetNeedUpdate(SecretDB::SubDB::EventState);
    SecretDungeonUIPopupState::Deselect();
    QFNetwork::RequestPacketByUnLock<QFReqSecretStageEventList>();
}

}  // namespace gh
