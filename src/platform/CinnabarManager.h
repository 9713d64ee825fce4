#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/IModuleManager.h"
#include "platform/plugins/ICinnabarPlugin.h"

namespace gh {

class VlmCinnabarPlugin;
struct POINTER_INFO;

// The promotion module: the publisher's notice and event pages, and whether new ones wait. Until it is built, after
// the opening tutorial, no page opens.
class CinnabarManager : public IModuleManager, public ICinnabarCallbackWithData {
public:
    static constexpr int32_t CINNABAR_FORUM_TYPE = 300001;

    static inline bool isInitialized = false;
    static inline bool IsNoticeBadge = false, IsEventBadge = false;  // The village clears them.

    static CinnabarManager* instance();

    static void InitializeByUserID();  // Also shows the event page, unless the first tutorial is still running.
    static void OnShow();
    static void OnForcedShowNoticeEvent();
    static void OnForcedShowNotice();
    static void OnButtonForum(const POINTER_INFO& info);
    // Asks for the view's address: a direct web event keeps it, any other view opens in the web view.
    static void OnShowCustomView(int32_t showType);
    static void OnDirectShowTargetEvent(int32_t eventID);
    static void UpdateBadge();
    static void SetEventBadge(bool isNew);  // And marks the village's icon, which only a touch clears.

    static std::string getUID();

    void onCinnabarResultWithData(int32_t result, std::string_view jsonData) override;

    void startModule() override;
    void destroyModule() override;

    void Start() override { isInitialized = true; }
    void OnApplicationPause(bool paused) override;

private:
    class CinnabarCB;

    static VlmCinnabarPlugin* Plugin();
    static void Show(int32_t showType, std::string_view additionalInfo);

    Ref<VlmCinnabarPlugin> cinnabarPlugin;
};

}  // namespace gh
