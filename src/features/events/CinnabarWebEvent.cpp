#include "features/events/CinnabarWebEvent.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "engine/base/PerRun.h"
#include "features/events/CinnabarWebEventIcon.h"
#include "lobby/PlayState.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

const AtLogout webEvents(CinnabarWebEvent::event_data);

}  // namespace

bool WebEventData::IsProgressing() const {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    return start_time <= now && now <= end_time;
}

void CinnabarWebEvent::SetByJson(JSONRef list) {
    event_data.clear();
    for (const JSONRef json : CommonPacket::ElementsBeforeNull(list))
        event_data.push_back(std::make_shared<WebEventData>(FromJSON<WebEventData>(json)));
}

bool CinnabarWebEvent::IsExistNewEvent() {
    return std::ranges::any_of(event_data, [](const auto& event) { return event->is_on && event->reward_state; });
}

CinnabarWebEvent::Events CinnabarWebEvent::GetEventData(int32_t pageType) {
    Events events;
    for (const auto& event : event_data) {
        if (event->is_direct && event->is_on && (pageType == kAllPages || event->page_type == pageType))
            events.push_back(event);
    }
    return events;
}

void CinnabarWebEvent::SetUrl(int32_t pageType, std::string_view url) {
    if (const Events events = GetEventData(pageType); !events.empty()) events.front()->cinnabar_url = url;
}

WebEventData* CinnabarWebEvent::QueryingEvent() {
    for (const auto& event : GetEventData(kAllPages)) {
        if (event->cinnabar_url.empty()) return event.get();
    }
    return nullptr;
}

CinnabarWebEventIcon* CinnabarWebEvent::EventIcon() {
    GameObject* hud =
        Game::GameState == Game::PLAY_STATE && !Game::isFirstStarting ? PlayState::uiVillageHUD_obj() : nullptr;
    GameObject* icon = hud ? hud->Find("MainHUD/LeftSideIconGroup/CinnabarIcon") : nullptr;
    return icon ? &icon->GetOrAddComponent<CinnabarWebEventIcon>() : nullptr;
}

}  // namespace gh
