#pragma once

#include <string>
#include <vector>

#include "engine/base/PerRun.h"
#include "net/ServerType.h"

namespace gh {

// The directory of the game's servers: their two numberings, gateways and names, the current one and how it is chosen.
//
// A gateway is the setting "server-NAME" ("server-korea", "server-qa-guild"), else the setting "server", which points
// all of them at one address. The setting "certificate" names a file with the certificate of a private server.
class QFServerManager {
public:
    static inline COUNTRY_TYPE CountryCode = COUNTRY_TYPE::NONE;
    static inline std::vector<SERVER_TYPE> supportServerList;  // The live servers that the player may choose.
    static inline std::string ServerTimeZoneID = "Asia/Seoul";
    static inline std::string LocalServerTimeZoneID = "US/Pacific";
    static inline bool isLimitedOpen = false;
    static inline bool isInReview = false;

    // --- The current server and country

    static SERVER_TYPE GetCurrentServer() { return _serverType; }
    static SERVER_TYPE GetCurrentGuildServer();  // Where requests about cross-server content go.
    static std::string ServerAddress();
    static std::string ServerName();
    static std::string GetAdditionalInfoByServer();  // For the platform's modules; empty on a test server.
    static void SetServer(SERVER_TYPE type);         // Also the default of the next start.

    static bool IsChinaUser();
    static bool IsKoreaUser();
    static bool IsChinaServer();
    static bool IsJapanServer();
    static bool IsJapanServerAndUser();
    static bool IsChinaServerAndLanguage();
    static bool IsChinaUserAndLanguage();
    static bool IsLimitOpenDate() { return isLimitedOpen; }
    static bool IsInReview() { return isInReview; }

    static SERVER_TYPE GetGlobalServer() { return SERVER_TYPE::REAL_SERVER_GLOBAL; }
    static SERVER_TYPE GetKoreaServer() { return SERVER_TYPE::REAL_SERVER_KOREA; }
    static SERVER_TYPE GetJapanServer() { return SERVER_TYPE::REAL_SERVER_JAPAN; }
    static SERVER_TYPE GetChinaServer() { return SERVER_TYPE::REAL_SERVER_CHINA; }
    static SERVER_TYPE GetAsiaServer() { return SERVER_TYPE::REAL_SERVER_ASIA; }
    static SERVER_TYPE GetGlobalZServer() { return SERVER_TYPE::REAL_SERVER_GLOBALZ; }
    static SERVER_TYPE GetInReviewServer() { return SERVER_TYPE::IN_REVIEW_SERVER; }

    // --- Any server

    // Not each other's inverse: several test servers share one server-side id.
    static GS_SEVER_TYPE ConvertClientTypeToServerType(SERVER_TYPE type);
    static SERVER_TYPE ConvertServerTypeToClientType(GS_SEVER_TYPE type);
    static std::string ServerAddressByServerType(SERVER_TYPE type);
    static std::string GetServerNameByServerType(SERVER_TYPE type);
    static std::string GetServerTimeNameByServerType(SERVER_TYPE type);  // The name of its region.
    static std::string GetGuildServerNameByGSServerType(GS_SEVER_TYPE gsType);

    // --- The choice at the start

    static void InitSupportServer();
    static SERVER_TYPE GetDefaultServer();  // The stored choice, or DEFAULT_SERVER when it is no supported one.
    static SERVER_TYPE GetCountryCheckFirstServer();
    static void SetCountryCheckServer();  // The provisional choice; not stored.
    static void ConvertServerCountryToClientCountry(SERVER_COUNTRY_TYPE conturyCode);  // Sets CountryCode.
    static void DealWithByLocale();  // The final choice, which may be left to the player.

private:
    static inline SERVER_TYPE _serverType = SERVER_TYPE::DEFAULT_SERVER;
    static const ResetAtRunEnd reset_;
};

}  // namespace gh
