#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/io/Android.h"
#include "engine/scene/Component.h"

namespace gh {

// Hears of the notifications that arrive while the game runs.
class VlmPushCallback {
public:
    virtual ~VlmPushCallback() = default;
    virtual void onReceivedGCMPush(int32_t pushID, int32_t remainPushCallback) = 0;
    virtual void onReceivedLocalPush(int32_t pushID, int32_t remainPushCallback) = 0;
};

// The calls and answers of the push module.
class VlmPushPlugin : public Component {
public:
    using Text = std::string_view;

    static constexpr int32_t GCMPush = 1, LocalPush = 2;
    static constexpr int32_t DEFAULT_FALSE = 0, DEFAULT_TRUE = 1, USER_FALSE = 2, USER_TRUE = 3;  // Switches.
    static constexpr int32_t Push_FALSE = 0, Push_TRUE = 1;                                       // Consents.

    // --- Starting and ending

    void createPlugin();
    void start() const { pushLibrary.Call("start"); }
    void startEx() const { start(); }
    void destroy() const { pushLibrary.Call("destroy"); }
    void setLogged(bool on) const { pushLibrary.Call("setLogged", on); }
    void setUseTestServer(bool on) const { pushLibrary.Call("setUseTestServer", on); }
    void setUseThirdPartyPush(bool on) const { pushLibrary.Call("setUseThirdPartyPush", on); }
    void setAppIdForIdentity(Text appId) const { pushLibrary.Call("setAppIdForIdentity", appId); }
    bool setExtendsSenderIDs(const std::vector<std::string>& senderIDs) const;
    bool setUid(Text uid) const { return pushLibrary.Call<bool>("setUID", uid); }
    std::string getVersion() const { return pushLibrary.Call<std::string>("getVersion"); }
    std::string getRegistrationId() const { return pushLibrary.Call<std::string>("getRegistrationId"); }

    // --- The player's switches and consents

    void setPush(int32_t state) const { pushLibrary.Call("setPush", state); }
    void setSound(int32_t state) const { pushLibrary.Call("setSound", state); }
    void setVib(int32_t state) const { pushLibrary.Call("setVib", state); }
    int32_t getPush() const { return pushLibrary.Call<int32_t>("getPush"); }
    int32_t getSound() const { return pushLibrary.Call<int32_t>("getSound"); }
    int32_t getVib() const { return pushLibrary.Call<int32_t>("getVib"); }
    void setAgree(int32_t notice, int32_t night) const { pushLibrary.Call("setAgree", notice, night); }
    int32_t getAgreeNotice() const { return pushLibrary.Call<int32_t>("getAgreeNotice"); }
    int32_t getAgreeNight() const { return pushLibrary.Call<int32_t>("getAgreeNight"); }

    // --- Local notifications, due `after` so many seconds

    void registerLocalpush(int32_t pushID, Text title, Text msg, Text ticker, Text type, Text icon, Text sound,
                           Text active, int64_t after) const {
        Register(pushID, title, msg, ticker, type, icon, sound, active, after);
    }
    void registerLocalpush(int32_t pushID, Text title, Text msg, Text ticker, Text type, Text icon, Text sound,
                           Text active, int64_t after, Text broadcastAction) const {
        Register(pushID, title, msg, ticker, type, icon, sound, active, after, broadcastAction);
    }
    void registerLocalpush(int32_t pushID, Text title, Text msg, Text bigmsg, Text ticker, Text type, Text icon,
                           Text sound, Text active, int64_t after, Text broadcastAction) const {
        Register(pushID, title, msg, bigmsg, ticker, type, icon, sound, active, after, broadcastAction);
    }
    void registerLocalpush(int32_t pushID, Text title, Text msg, Text bigmsg, Text ticker, Text type, Text icon,
                           Text sound, Text active, int64_t after, Text broadcastAction, int32_t buckettype,
                           int32_t bucketsize) const {
        Register(pushID, title, msg, bigmsg, ticker, type, icon, sound, active, after, broadcastAction, buckettype,
                 bucketsize);
    }
    void registerLocalpush(Text jsonPushData) const { Register(jsonPushData); }
    void unRegisterLocalpush(int32_t pushID) const { pushLibrary.Call("unRegisterLocalpush", pushID); }
    void unRegisterAllLocalpush() const { pushLibrary.Call("unRegisterAllLocalpush"); }

    // --- While the game runs

    void registerTesselCallbackHandler(std::unique_ptr<VlmPushCallback> callback);
    void unRegisterTesselCallbackHandler() const { pushLibrary.Call("unRegisterTesselCallbackHandler"); }
    void setOperationOnRunning(bool on) const { pushLibrary.Call("setOperationOnRunning", on); }
    void setOperationLocalPushOnRunning(bool on) const { pushLibrary.Call("setOperationLocalPushOnRunning", on); }
    void setOperationGCMPushOnRunning(bool on) const { pushLibrary.Call("setOperationGCMPushOnRunning", on); }
    bool getOperationLocalPushOnRunning() const { return pushLibrary.Call<bool>("getOperationLocalPushOnRunning"); }
    bool getOperationGCMPushOnRunning() const { return pushLibrary.Call<bool>("getOperationGCMPushOnRunning"); }

    // --- Android has no counterpart of these, so they do not reach the module

    static void setUNUserNotification() {}
    static void setForeground(int32_t /*remote*/, int32_t /*local*/) {}
    static int32_t getForegroundRemote() { return 0; }
    static int32_t getForegroundLocal() { return 0; }

    void Methods(MethodList& method) override;

private:
    void Register(const auto&... arguments) const { pushLibrary.Call("registerLocalpush", arguments...); }

    void setOnReceivedGCMPush(Text answer) { Tell(&VlmPushCallback::onReceivedGCMPush, answer); }
    void setOnReceivedLocalPush(Text answer) { Tell(&VlmPushCallback::onReceivedLocalPush, answer); }
    void Tell(void (VlmPushCallback::*received)(int32_t, int32_t), Text answer) const;

    AndroidObject pushLibrary;
    std::unique_ptr<VlmPushCallback> pushCB;
};

}  // namespace gh
