#include "net/QFServerManager.h"

#include <algorithm>
#include <optional>
#include <string_view>
#include <utility>

#include "app/Game.h"
#include "app/startup/ServerSelectPopupState.h"
#include "engine/controls/SpriteText.h"
#include "engine/io/Settings.h"
#include "engine/text/Format.h"
#include "engine/text/JSONObject.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"
#include "ui/LanguageCode.h"
#include "ui/LocalizedText.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

using enum SERVER_TYPE;
using enum GS_SEVER_TYPE;

struct Server {
    SERVER_TYPE type;
    GS_SEVER_TYPE id;
    std::string_view gateway;  // NAME of the setting "server-NAME"
    std::string_view label;    // Its name is this text as it stands,
    std::string_view nameKey;  // followed by the text of "Server_" and this.
    std::string_view region;   // A title text's key, or a text that is none.
    SERVER_TYPE guild;
};

constexpr std::string_view kGlobal = "ServerManager_SERVER_GLOBAL";
constexpr std::string_view kGlobalZ = "ServerManager_SERVER_GLOBALZ";
constexpr std::string_view kAsia = "ServerManager_SERVER_ASIA";

// The first row also serves every number that has none of its own.
// clang-format off
constexpr Server kServers[] = {
    {DEFAULT_SERVER,         _NONE,         "global",          "",                "Global",      kGlobalZ,   REAL_SERVER_GUILD},
    {DEV_SERVER,             _DEV,          "dev",             "DEV",             "",            "DEV",      DEV_SERVER_GUILD},
    {DEV_SERVER_SECOND,      _DEV2,         "dev2",            "DEV_2",           "",            "DEV_2",    DEV_SERVER_GUILD},
    {DEV_SERVER_GUILD,       _DEV_GUILD,    "dev-guild",       "DEV_GUILD",       "",            "",         DEV_SERVER_GUILD},
    {QA_SERVER_GLOBAL,       _QA,           "qa-global",       "QA_",             "Global",      kGlobal,    QA_SERVER_GUILD},
    {QA_SERVER_KOREA,        _QA_KR,        "qa-korea",        "QA_",             "Korea",       "",         QA_SERVER_GUILD},
    {QA_SERVER_JAPAN,        _QA_KR,        "qa-korea",        "QA_",             "Japan",       "",         QA_SERVER_GUILD},
    {QA_SERVER_CHINA,        _QA_CN,        "qa-china",        "QA_",             "China",       "",         QA_SERVER_GUILD},
    {QA_SERVER_ASIA,         _QA_CN,        "qa-china",        "QA_",             "Asia",        kAsia,      QA_SERVER_GUILD},
    {QA_SERVER_GLOBALZ,      _QA,           "qa-global",       "QA_",             "GlobalZ",     kGlobalZ,   QA_SERVER_GUILD},
    {QA_GUILD_BATTLE_SERVER, _NONE,         "qa-guild-battle", "QA_",             "GuildBattle", kGlobal,    REAL_SERVER_GUILD},
    {QA_SERVER_GUILD,        _QA_GUILD,     "qa-guild",        "QA_Server_Guild", "",            "",         QA_SERVER_GUILD},
    {STAGING_SERVER_GLOBAL,  _GLOBAL,       "global",          "STAGING_",        "Global",      kGlobal,    STAGING_SERVER_GUILD},
    {STAGING_SERVER_KOREA,   _KOREA,        "global",          "STAGING_",        "Korea",       "",         STAGING_SERVER_GUILD},
    {STAGING_SERVER_JAPAN,   _JAPAN,        "global",          "STAGING_",        "Japan",       "",         STAGING_SERVER_GUILD},
    {STAGING_SERVER_CHINA,   _CHINA,        "global",          "STAGING_",        "China",       "",         STAGING_SERVER_GUILD},
    {STAGING_SERVER_ASIA,    _ASIA,         "global",          "STAGING_",        "Asia",        kAsia,      STAGING_SERVER_GUILD},
    {STAGING_SERVER_GLOBALZ, _GLOBALZ,      "global",          "STAGING_",        "GlobalZ",     kGlobalZ,   STAGING_SERVER_GUILD},
    {STAGING_SERVER_GUILD,   _GUILD,        "global",          "STAGING_GUILD",   "",            "",         STAGING_SERVER_GUILD},
    {IN_REVIEW_SERVER,       _QA_APP,       "review",          "",                "Inreview",    "INREVIEW", IN_REVIEW_SERVER_GUILD},
    {IN_REVIEW_SERVER_GUILD, _QA_APP_GUILD, "review-guild",    "INREVIEW_GUILD",  "",            "",         IN_REVIEW_SERVER_GUILD},
    {REAL_SERVER_GLOBAL,     _GLOBAL,       "global",          "",                "Global",      kGlobal,    REAL_SERVER_GUILD},
    {REAL_SERVER_KOREA,      _KOREA,        "korea",           "",                "Korea",       "",         REAL_SERVER_GUILD},
    {REAL_SERVER_JAPAN,      _JAPAN,        "japan",           "",                "Japan",       "",         REAL_SERVER_GUILD},
    {REAL_SERVER_CHINA,      _CHINA,        "china",           "",                "China",       "",         REAL_SERVER_GUILD},
    {REAL_SERVER_ASIA,       _ASIA,         "asia",            "",                "Asia",        kAsia,      REAL_SERVER_GUILD},
    {REAL_SERVER_GLOBALZ,    _GLOBALZ,      "globalz",         "",                "GlobalZ",     kGlobalZ,   REAL_SERVER_GUILD},
    {REAL_SERVER_GUILD,      _GUILD,        "guild",           "GUILD",           "",            "",         REAL_SERVER_GUILD},
};
// clang-format on

constexpr std::pair<GS_SEVER_TYPE, SERVER_TYPE> kServerOfId[] = {
    {_GLOBALZ, REAL_SERVER_GLOBALZ},
    {_GLOBAL, REAL_SERVER_GLOBAL},
    {_ASIA, REAL_SERVER_ASIA},
    {_CHINA, REAL_SERVER_CHINA},
    {_JAPAN, REAL_SERVER_JAPAN},
    {_KOREA, REAL_SERVER_KOREA},
    {_GUILD, REAL_SERVER_GUILD},
    {_DEV, DEV_SERVER},
    {_DEV2, DEV_SERVER_SECOND},
    {_DEV_GUILD, DEV_SERVER_GUILD},
    {_QA, QA_SERVER_GLOBAL},
    {_QA_CN, QA_SERVER_CHINA},
    {_QA_KR, QA_SERVER_KOREA},
    {_QA_GUILD, QA_SERVER_GUILD},
    {_QA_APP, IN_REVIEW_SERVER},
    {_QA_AND, IN_REVIEW_SERVER},
    {_QA_APP_GUILD, IN_REVIEW_SERVER_GUILD},
};

constexpr SERVER_TYPE kLiveWorlds[] = {REAL_SERVER_GLOBAL, REAL_SERVER_KOREA, REAL_SERVER_JAPAN,
                                       REAL_SERVER_CHINA,  REAL_SERVER_ASIA,  REAL_SERVER_GLOBALZ};

constexpr std::pair<std::string_view, SERVER_TYPE> kHomeServerOfLanguage[] = {
    {"KOR", REAL_SERVER_KOREA}, {"JPN", REAL_SERVER_JAPAN}, {"CHI", REAL_SERVER_CHINA}, {"ZHO", REAL_SERVER_ASIA}};

constexpr std::pair<SERVER_COUNTRY_TYPE, COUNTRY_TYPE> kCountries[] = {
    {SERVER_COUNTRY_TYPE::GLOBALZ, COUNTRY_TYPE::GLOBALZ}, {SERVER_COUNTRY_TYPE::GLOBAL, COUNTRY_TYPE::GLOBAL},
    {SERVER_COUNTRY_TYPE::ASIA, COUNTRY_TYPE::ASIA},       {SERVER_COUNTRY_TYPE::CHINA, COUNTRY_TYPE::CHINA},
    {SERVER_COUNTRY_TYPE::JAPAN, COUNTRY_TYPE::JAPAN},     {SERVER_COUNTRY_TYPE::KOREA, COUNTRY_TYPE::KOREA}};

template <class Key, class Value, size_t N>
Value LookUp(const std::pair<Key, Value> (&table)[N], const auto& key, Value otherwise) {
    const auto found = std::ranges::find(table, key, &std::pair<Key, Value>::first);
    return found == std::end(table) ? otherwise : found->second;
}

const Server& RowOf(SERVER_TYPE type) {
    const auto found = std::ranges::find(kServers, type, &Server::type);
    return found == std::end(kServers) ? kServers[0] : *found;
}

bool PlaysInChinese() {
    return UserDataManager::CommonData().currentLanguage() == "CHI";
}

void ShowInCorner(std::string_view path, std::string_view text) {
    if (const Ref<GameObject> commonUI = GameUI::uiCommonUI()) {
        if (auto* label = commonUI->Find<SpriteText>(path)) label->SetText(text);
    }
}

// None when the player is to choose.
std::optional<SERVER_TYPE> SettledServer() {
    const SERVER_TYPE stored = QFServerManager::GetDefaultServer();
    if (stored != DEFAULT_SERVER) return QFServerManager::isInReview ? IN_REVIEW_SERVER : stored;
    if (!QFServerManager::isLimitedOpen) return REAL_SERVER_GLOBALZ;
    if (QFServerManager::isInReview) return IN_REVIEW_SERVER;
    if (QFServerManager::IsChinaUser()) return REAL_SERVER_CHINA;
    return std::nullopt;
}

SERVER_TYPE SuggestedServer() {
    const COUNTRY_TYPE country = QFServerManager::CountryCode;
    if (country == COUNTRY_TYPE::GLOBALZ) return REAL_SERVER_GLOBALZ;
    return LookUp(kHomeServerOfLanguage, LanguageCode::GetGameLanguageCode(),
                  country == COUNTRY_TYPE::ASIA ? REAL_SERVER_ASIA : REAL_SERVER_GLOBAL);
}

}  // namespace

const ResetAtRunEnd QFServerManager::reset_(CountryCode, supportServerList, ServerTimeZoneID, LocalServerTimeZoneID,
                                            isLimitedOpen, isInReview, _serverType);

// --- The current server and country

SERVER_TYPE QFServerManager::GetCurrentGuildServer() {
    return RowOf(_serverType).guild;
}

std::string QFServerManager::ServerAddress() {
    return ServerAddressByServerType(_serverType);
}

std::string QFServerManager::ServerName() {
    return GetServerNameByServerType(_serverType);
}

std::string QFServerManager::GetAdditionalInfoByServer() {
    const bool inReview = _serverType == IN_REVIEW_SERVER || _serverType == IN_REVIEW_SERVER_GUILD;
    if (!inReview && std::ranges::count(kLiveWorlds, _serverType) == 0) return "";
    return JSONObject::Object({{"server", FormatValue(inReview ? _QA_APP : RowOf(_serverType).id)}}).Print();
}

void QFServerManager::SetServer(SERVER_TYPE type) {
    _serverType = type;
    UserDataManager::CommonData().defaultServer.Set(static_cast<int32_t>(type));
    ShowInCorner("Version/Text_ServerType", "Ser." + ServerName());
    ShowInCorner("Version/Text_Revision", Format("Rev.{0}", Game::Revision_Version));
}

bool QFServerManager::IsChinaUser() {
    return CountryCode == COUNTRY_TYPE::CHINA;
}

bool QFServerManager::IsKoreaUser() {
    return CountryCode == COUNTRY_TYPE::KOREA && LocalizedText::GetLanguageCode() == "KOR";
}

bool QFServerManager::IsChinaServer() {
    return _serverType == QA_SERVER_CHINA || _serverType == STAGING_SERVER_CHINA || _serverType == REAL_SERVER_CHINA;
}

bool QFServerManager::IsJapanServer() {
    return _serverType == QA_SERVER_JAPAN || _serverType == STAGING_SERVER_JAPAN || _serverType == REAL_SERVER_JAPAN;
}

bool QFServerManager::IsJapanServerAndUser() {
    return CountryCode == COUNTRY_TYPE::JAPAN && IsJapanServer();
}

bool QFServerManager::IsChinaServerAndLanguage() {
    return IsChinaServer() && PlaysInChinese();
}

bool QFServerManager::IsChinaUserAndLanguage() {
    return IsChinaUser() && PlaysInChinese();
}

// --- Any server

GS_SEVER_TYPE QFServerManager::ConvertClientTypeToServerType(SERVER_TYPE type) {
    return RowOf(type).id;
}

SERVER_TYPE QFServerManager::ConvertServerTypeToClientType(GS_SEVER_TYPE type) {
    return LookUp(kServerOfId, type, DEFAULT_SERVER);
}

std::string QFServerManager::ServerAddressByServerType(SERVER_TYPE type) {
    const std::string_view gateway = RowOf(type == DEFAULT_SERVER ? _serverType : type).gateway;
    if (auto own = Settings::Find(std::string("server-").append(gateway))) return std::move(*own);
    if (auto common = Settings::Find("server")) return std::move(*common);
    return Format("https://{0}.glimmerhold.example/quillfen/gateway.php", gateway);
}

std::string QFServerManager::GetServerNameByServerType(SERVER_TYPE type) {
    const Server& server = RowOf(type);
    const std::string name = server.nameKey.empty() ? "" : TitleText::Get(Format("Server_{0}", server.nameKey));
    return std::string(server.label) + name;
}

std::string QFServerManager::GetServerTimeNameByServerType(SERVER_TYPE type) {
    const std::string_view region = RowOf(type).region;
    return region.starts_with("ServerManager_") ? TitleText::Get(region) : std::string(region);
}

std::string QFServerManager::GetGuildServerNameByGSServerType(GS_SEVER_TYPE gsType) {
    const Server& server = RowOf(ConvertServerTypeToClientType(gsType));
    const std::string name =
        server.nameKey.empty() ? "" : LocalizedText::Get(Format("ServerGuild_{0}", server.nameKey));
    return std::string(server.label) + name;
}

// --- The choice at the start

void QFServerManager::InitSupportServer() {
    supportServerList.assign(std::begin(kLiveWorlds), std::end(kLiveWorlds));
}

SERVER_TYPE QFServerManager::GetDefaultServer() {
    const auto stored = static_cast<SERVER_TYPE>(UserDataManager::CommonData().defaultServer());
    return std::ranges::count(supportServerList, stored) > 0 ? stored : DEFAULT_SERVER;
}

SERVER_TYPE QFServerManager::GetCountryCheckFirstServer() {
    const std::string language = LanguageCode::GetGameLanguageCode();
    return LookUp(kHomeServerOfLanguage, language, language == "ENG" ? REAL_SERVER_GLOBAL : REAL_SERVER_GLOBALZ);
}

void QFServerManager::SetCountryCheckServer() {
    InitSupportServer();
    const SERVER_TYPE stored = GetDefaultServer();
    _serverType = stored != DEFAULT_SERVER ? stored : GetCountryCheckFirstServer();
}

void QFServerManager::ConvertServerCountryToClientCountry(SERVER_COUNTRY_TYPE conturyCode) {
    CountryCode = LookUp(kCountries, conturyCode, CountryCode);
}

void QFServerManager::DealWithByLocale() {
    if (CountryCode == COUNTRY_TYPE::NONE) CountryCode = COUNTRY_TYPE::GLOBAL;
    if (const auto settled = SettledServer()) return SetServer(*settled);
    Game::Popup<ServerSelectPopupState>().select_server = SuggestedServer();
    Game::Push<ServerSelectPopupState>();
}

}  // namespace gh
