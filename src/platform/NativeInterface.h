#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/EdgeInsets.h"

namespace gh {

// The facts and services of the device. NativeBridgeInterface::getInstance() gives those of this run.
class NativeInterface {
public:
    virtual ~NativeInterface() = default;

    // --- The application

    virtual std::string getAppVersion() = 0;  // "major.minor.patch"
    virtual std::string getBundleID() = 0;
    virtual int64_t GetAppSize() = 0;
    virtual int64_t getMemoryUsage() = 0;  // Whole MiB.

    // --- The store that it comes from

    virtual int32_t GetMarket() = 0;        // An InAppInfo::MarketType.
    virtual int64_t GetCrestBalance() = 0;  // What the player has there, in the currency of the Crest market.

    // --- The device

    virtual std::string getDeviceName() = 0;
    virtual std::string GetISO639_2LanguageCode() = 0;
    virtual std::string GetCountryCode() = 0;
    virtual bool GetPushState() = 0;
    virtual std::string GetDeviceToken() = 0;
    virtual EdgeInsets GetSafetyArea() = 0;
    virtual bool IsMultiWindow() = 0;
    virtual void DeviceVibrate() = 0;

    // --- Storage, in bytes

    virtual int64_t getDeviceFreeSpace() = 0;
    virtual std::string GetInternalMemoryPath() = 0;
    virtual std::string GetExternalMemoryPath() = 0;  // Empty when there is none.
    virtual int64_t GetMemoryCapacityByPath(std::string_view path) = 0;
    virtual bool IsExistDir(std::string_view path) = 0;

    // --- Time zones, by ids such as "Asia/Seoul". The answers are offsets in seconds.

    virtual void setServerTimeZone(std::string_view zone) = 0;
    virtual void setLocalServerTimeZone(std::string_view zone) = 0;
    virtual void setUtcServerTimeZone(std::string_view zone) = 0;
    virtual int32_t getTimeUtcToServer(int64_t utcSeconds) = 0;
    virtual int32_t getTimeUtcToLocalServer(int64_t utcSeconds) = 0;
    virtual int32_t getTimeZoneTime(std::string_view s, std::string_view d) = 0;

    // --- Other applications

    virtual bool openApp(std::string_view appUrl, std::string_view bundleID) = 0;
    virtual void inviteBySMS(std::string_view username) = 0;
    virtual std::string GetCouponString() = 0;  // The code of a coupon link that opened the game, or empty.
    virtual std::string GetClipboard() = 0;
    virtual void SetClipboard(std::string_view text) = 0;
};

}  // namespace gh
