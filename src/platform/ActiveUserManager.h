#pragma once

#include <string_view>

#include "platform/IModuleManager.h"
#include "platform/plugins/VlmActiveUserPlugin.h"

namespace gh {

// The module that asks for the player's consent to the terms, shows the publisher's notice and hands out the device id.
class ActiveUserManager : public IModuleManager {
public:
    static inline bool isInitialized = false;
    static inline bool ActiveUserInitialized = false;  // The start-up sets it when it first asks for consent.
    static inline bool ActiveUserGetDID = false;       // The module has answered, so DeviceInfo::did is known.

    static VlmActiveUserPlugin& activeUser();

    static void SetServerID(std::string_view server_id);
    static void SetGameLanguage(std::string_view language);  // A two-letter code.
    static void StartUserAgreeProcess();
    static void UpdateUserAgreeProcess();  // Only the notice, for the server and language set since.
    static void setLogged(bool bLogged);

    void startModule() override;
    void destroyModule() override;

    void Start() override { isInitialized = true; }
    void OnApplicationPause(bool paused) override;
    void Methods(MethodList& method) override;

private:
    void UserAgreeCallback(std::string_view msg);
    void ActiveUserCallback();
};

}  // namespace gh
