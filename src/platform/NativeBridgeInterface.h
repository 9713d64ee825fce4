#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/io/Android.h"
#include "platform/NativeInterface.h"

namespace gh {

// Asks the game's Android activity:  NativeBridgeInterface::getInstance().getAppVersion()
class NativeBridgeInterface : public NativeInterface {
public:
    static NativeInterface& getInstance();

private:
    using Text = std::string_view;

    std::string getAppVersion() override { return jObject.Call<std::string>("getAppVersion"); }
    std::string getBundleID() override;
    int64_t GetAppSize() override { return jObject.Call<int64_t>("GetAppSize"); }
    int64_t getMemoryUsage() override;

    int32_t GetMarket() override { return jObject.Call<int32_t>("GetMarket"); }
    int64_t GetCrestBalance() override { return jObject.Call<int64_t>("GetCrestBalance"); }

    std::string getDeviceName() override { return jObject.Call<std::string>("getDeviceName"); }
    std::string GetISO639_2LanguageCode() override { return jObject.Call<std::string>("GetISO639_2LanguageCode"); }
    std::string GetCountryCode() override { return jObject.Call<std::string>("GetCountryCode"); }
    bool GetPushState() override { return false; }  // On Android the push module knows these two.
    std::string GetDeviceToken() override { return {}; }
    EdgeInsets GetSafetyArea() override;
    bool IsMultiWindow() override { return jObject.Call<bool>("IsMultiWindow"); }
    void DeviceVibrate() override;

    int64_t getDeviceFreeSpace() override { return jObject.Call<int64_t>("getFreeSize"); }
    std::string GetInternalMemoryPath() override { return jObject.Call<std::string>("GetInternalMemoryPath"); }
    std::string GetExternalMemoryPath() override { return jObject.Call<std::string>("GetExternalMemoryPath"); }
    int64_t GetMemoryCapacityByPath(Text path) override { return jObject.Call<int64_t>("GetMemoryCapacity", path); }
    bool IsExistDir(Text path) override { return !path.empty() && jObject.Call<bool>("IsExistDir", path); }

    void setServerTimeZone(Text zone) override { jObject.Call("setServerTimeZone", zone); }
    void setLocalServerTimeZone(Text zone) override { jObject.Call("setLocalServerTimeZone", zone); }
    void setUtcServerTimeZone(Text zone) override { jObject.Call("setUtcTimeZone", zone); }
    int32_t getTimeUtcToServer(int64_t utc) override { return jObject.Call<int32_t>("getTimeUtcToServer", utc); }
    int32_t getTimeUtcToLocalServer(int64_t utc) override {
        return jObject.Call<int32_t>("getTimeUtcToLocalServer", utc);
    }
    int32_t getTimeZoneTime(Text s, Text d) override { return jObject.Call<int32_t>("getTimeZoneTime", s, d); }

    bool openApp(Text appUrl, Text bundleID) override { return jObject.Call<bool>("openApp", appUrl, bundleID); }
    void inviteBySMS(Text username) override { jObject.Call("inviteBySMS", username); }
    std::string GetCouponString() override { return jObject.Call<std::string>("GetCouponString"); }
    std::string GetClipboard() override { return jObject.Call<std::string>("GetClipboard"); }
    void SetClipboard(Text text) override { jObject.Call("SetClipboard", text); }

    AndroidObject jObject = Android::Activity();
};

}  // namespace gh
