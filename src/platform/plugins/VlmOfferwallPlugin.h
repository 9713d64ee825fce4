#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/io/Android.h"
#include "engine/scene/Component.h"
#include "platform/plugins/JavaNames.h"
#include "platform/plugins/VlmCommonPluginInterface.h"

namespace gh {

class VlmOfferwallCallback {
public:
    virtual ~VlmOfferwallCallback() = default;
    virtual void onOfferwallCallback(int32_t result) = 0;
};

class VlmOfferwallRewardCallback {
public:
    virtual ~VlmOfferwallRewardCallback() = default;
    virtual void onOfferwallRewardCallback(int32_t error, std::string_view errorMessage, int32_t result,
                                           std::string_view eventID, std::string_view assetCode,
                                           int32_t assetAmount) = 0;
};

// The calls and answers of the offerwall module.
class VlmOfferwallPlugin : public Component, VlmCommonPluginInterface {
public:
    static constexpr int32_t OFFERWALL_OPEN = -11, OFFERWALL_CLOSE = -12;
    static constexpr int32_t OFFERWALL_ACTIVATION = -14, OFFERWALL_DEACTIVATION = -15;
    static constexpr int32_t OFFERWALL_REWARD_CANCEL = 1, OFFERWALL_REWARD_FINISH = 2;
    static constexpr int32_t OFFERWALL_REWARD_IN_PROGRESS = 3, OFFERWALL_REWARD_SUCCESS = 4;

    void createPlugin() { offerwallPlugin = NewModule(JavaNames::kOfferwall); }
    void initialize(std::string_view uid, bool isUsingStaging, std::unique_ptr<VlmOfferwallCallback> callback);
    void initializeEx(std::string_view uid, bool isUsingStaging, std::unique_ptr<VlmOfferwallCallback> callback,
                      std::unique_ptr<VlmOfferwallRewardCallback> rewardCallback);

    void show() const { offerwallPlugin.Call("show"); }
    void showEx(std::string_view additionalInfo) const { offerwallPlugin.Call("showEx", additionalInfo); }
    int32_t getOfferwallState() const { return offerwallPlugin.Call<int32_t>("getOfferwallState"); }
    void rewardFinish() const { offerwallPlugin.Call("rewardFinish"); }

    void setLogged(bool b) const { offerwallPlugin.Call("setLogged", b); }
    std::string getVersion() const { return offerwallPlugin.Call<std::string>("getVersion"); }
    void onActivityResumed() const { offerwallPlugin.Call("onActivityResumed"); }
    void onActivityPaused() const { offerwallPlugin.Call("onActivityPaused"); }
    void destroy() const { offerwallPlugin.Call("destroy"); }

    void Methods(MethodList& method) override;

private:
    void offerwallCallbackBridge(std::string_view answer);
    void offerwallRewardCallbackBridge(std::string_view answer);

    AndroidObject offerwallPlugin;
    std::unique_ptr<VlmOfferwallCallback> offercallbackCB;
    std::unique_ptr<VlmOfferwallRewardCallback> offerwallRewardCallbackCB;
};

}  // namespace gh
