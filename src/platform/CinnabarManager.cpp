#include "platform/CinnabarManager.h"

#include <algorithm>
#include <array>
#include <memory>
#include <optional>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/PerRun.h"
#include "engine/controls/POINTER_INFO.h"
#include "engine/text/JSONObject.h"
#include "engine/text/Parse.h"
#include "features/events/CinnabarWebEvent.h"
#include "features/events/CinnabarWebEventIcon.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageSideIconManager.h"
#include "net/QFServerManager.h"
#include "platform/ModuleBuilder.h"
#include "platform/ModuleSupport.h"
#include "platform/QFWebView.h"
#include "platform/plugins/VlmCinnabarPlugin.h"
#include "player/PlayerInfo.h"
#include "ui/LanguageCode.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using Module = ICinnabarPlugin;
using Mark = VillageNotificationMarkCenter::NotificationType;

const AtLogout forgetBadges(CinnabarManager::IsNoticeBadge, CinnabarManager::IsEventBadge);
const ResetAtRunEnd resetCinnabarManager(CinnabarManager::isInitialized);

// The module's id of an event in the device's language; 0 when it has none.
int32_t PromotionOf(int32_t eventID) {
    static constexpr std::array<std::string_view, 7> kColumns = {"KOR", "ENG", "JPN", "CHI", "ZHO", "DEU", "FRA"};
    const CinnabarEventPid* row = Game::RSC().cinnabar_event_pid->tDic_android.Find(eventID);
    const auto column = std::ranges::find(kColumns, LanguageCode::GetGameLanguageCode());
    if (!row || column == kColumns.end()) return 0;
    const int32_t* promotion = row->tDic.Find(static_cast<int32_t>(column - kColumns.begin()));
    return promotion ? *promotion : 0;
}

struct CustomView {
    int32_t showType;
    std::string url;
};

std::optional<CustomView> ReadCustomView(const JSONObject& answer) {
    const JSONRef info = answer["customviewinfo"];
    const JSONRef origin = info["origin"];
    if (!origin || origin["count"].Int32() <= 0 || !origin["webview"] || !origin["webview"][0]) return {};

    const auto showType = TryParseNumber<int32_t>(origin["webview"][0]["showtype"].Str());
    const std::string url = info["url"].Str();
    if (!showType || url.empty()) return {};
    return CustomView{*showType, url};
}

// Events that share a page share its address. Answers the next event that lacks one.
const WebEventData* StoreAddress(const CustomView& view) {
    CinnabarWebEvent::SetUrl(view.showType, view.url);
    WebEventData* next = CinnabarWebEvent::QueryingEvent();
    for (; next && next->page_type == view.showType; next = CinnabarWebEvent::QueryingEvent())
        next->cinnabar_url = view.url;
    return next;
}

void MarkSideIcon(IconType icon, Mark mark) {
    if (VillageSideIconManager::Instance().IsbExistIcon(icon))
        VillageNotificationMarkCenter::Instance().SetMarkByType(mark, 1);
}

}  // namespace

class CinnabarManager::CinnabarCB : public ICinnabarCallback {
    void onCinnabarResult(int32_t result) override {
        if (Game::GameState != Game::PLAY_STATE) return;
        switch (result) {
            case Module::CINNABAR_BADGE_FOR_NOTICE_ONLY:
                IsNoticeBadge = true;
                return MarkSideIcon(IconType::Notice, Mark::Notification);
            case Module::CINNABAR_BADGE_FOR_NOTICE: return SetEventBadge(true);
            case Module::CINNABAR_CLOSE:
            case Module::CINNABAR_FORCED_CLOSE:  // The player may have collected a reward on the page.
                return CinnabarWebEventIcon::AskForNews();
        }
    }
};

CinnabarManager* CinnabarManager::instance() {
    return ModuleBuilder::ManagerOf<CinnabarManager>();
}

VlmCinnabarPlugin* CinnabarManager::Plugin() {
    const CinnabarManager* manager = instance();
    return manager ? manager->cinnabarPlugin : nullptr;
}

std::string CinnabarManager::getUID() {
    return ModuleSupport::UserId();
}

void CinnabarManager::Show(int32_t showType, std::string_view additionalInfo) {
    if (const auto* plugin = Plugin()) plugin->cinnabarShowEx(getUID(), showType, additionalInfo);
}

void CinnabarManager::InitializeByUserID() {
    if (const auto* plugin = Plugin()) plugin->setUid(getUID());
    if (!PlayerInfo::isTutorial()) OnShow();
}

void CinnabarManager::OnShow() {
    Show(Module::CINNABAR_SHOW_EVENT, QFServerManager::GetAdditionalInfoByServer());
}

void CinnabarManager::OnForcedShowNoticeEvent() {
    if (ModuleSupport::RequireNetwork(OnForcedShowNoticeEvent))
        Show(Module::CINNABAR_SHOW_FORCED_NOTICE_BOTTOM, QFServerManager::GetAdditionalInfoByServer());
}

void CinnabarManager::OnForcedShowNotice() {
    if (ModuleSupport::RequireNetwork(OnForcedShowNotice))
        Show(Module::CINNABAR_SHOW_FORCED_NOTICE_ONLY, QFServerManager::GetAdditionalInfoByServer());
}

void CinnabarManager::OnButtonForum(const POINTER_INFO& info) {
    if (!info.IsTap() || TutorialManager::IsTutorialPlaying()) return;
    QFSound::PlaySE("UI_Button_Choose");
    OnShowCustomView(CINNABAR_FORUM_TYPE);
}

void CinnabarManager::OnShowCustomView(int32_t showType) {
    if (showType == CINNABAR_FORUM_TYPE) return OnForcedShowNotice();
    if (auto* plugin = Plugin()) plugin->cinnabarGetCustomViewInfo(getUID(), showType, *instance());
}

void CinnabarManager::OnDirectShowTargetEvent(int32_t eventID) {
    if (!ModuleSupport::RequireNetwork(OnForcedShowNotice)) return;
    const int32_t promotion = PromotionOf(eventID);
    if (promotion == 0) return;
    auto info = JSONObject::Parse(QFServerManager::GetAdditionalInfoByServer());
    info.AddField("vn_redirect", promotion);
    info.AddField("api", "eventbanner");
    Show(Module::CINNABAR_SHOW_FORCED_NOTICE_BOTTOM, info.Print());
}

void CinnabarManager::UpdateBadge() {
    if (const auto* plugin = Plugin()) {
        plugin->cinnabarGetBadge(Module::CINNABAR_BADGE_FOR_NOTICE);
        plugin->cinnabarGetBadge(Module::CINNABAR_BADGE_FOR_NOTICE_ONLY);
    }
}

void CinnabarManager::SetEventBadge(bool isNew) {
    IsEventBadge = isNew;
    if (isNew && Game::GameState == Game::PLAY_STATE) MarkSideIcon(IconType::EventNotice, Mark::EventNotice);
}

// The addresses of the direct events are fetched one after another, each answer asking for the next.
void CinnabarManager::onCinnabarResultWithData(int32_t result, std::string_view jsonData) {
    if (result != Module::CINNABAR_SUCCESS) return;
    const auto view = ReadCustomView(JSONObject::Parse(jsonData));
    if (!view) return ModuleSupport::DropAnswer("the promotions", "it names no view");

    if (CinnabarWebEvent::GetEventData(view->showType).empty())
        return QFWebView::Instance().OpenWithURLString(view->url);
    if (const WebEventData* next = StoreAddress(*view)) OnShowCustomView(next->page_type);
}

void CinnabarManager::startModule() {
    cinnabarPlugin = &Object().GetOrAddComponent<VlmCinnabarPlugin>();
    cinnabarPlugin->createPlugin();
    cinnabarPlugin->setCallback(std::make_unique<CinnabarCB>());
    cinnabarPlugin->setIsUsingStaging(false);
    cinnabarPlugin->setLog(false);
}

void CinnabarManager::destroyModule() {
    isInitialized = false;
    cinnabarPlugin = nullptr;
    DestroyComponent();
}

void CinnabarManager::OnApplicationPause(bool paused) {
    if (cinnabarPlugin) paused ? cinnabarPlugin->setPaused() : cinnabarPlugin->setResumed();
}

}  // namespace gh
