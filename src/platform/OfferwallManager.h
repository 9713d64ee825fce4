#pragma once

#include <string>

#include "platform/IModuleManager.h"

namespace gh {

class VlmOfferwallPlugin;

// The publisher's wall of offers. The game only opens it; offers and their rewards are settled outside.
class OfferwallManager : public IModuleManager {
public:
    static inline bool isInitialized = false;

    static OfferwallManager* instance();
    static bool IsActivated() { return m_isActivated; }  // Whether the shop lists it.
    static void OnShow();
    static std::string getUID();

    void startModule() override;
    void destroyModule() override;

    void Start() override { isInitialized = true; }
    void OnApplicationPause(bool paused) override;

private:
    class OfferwallCallback;

    static constexpr bool m_isActivated = true;

    Ref<VlmOfferwallPlugin> offerwallPlugin;
};

}  // namespace gh
