#include "net/QFServerManager.h"

#include "Probe.h"
#include "app/Game.h"
#include "app/startup/ServerSelectPopupState.h"
#include "engine/device/Application.h"
#include "engine/io/Settings.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

using enum SERVER_TYPE;
using enum GS_SEVER_TYPE;

class QFServerManagerTest : public RequestProbeTest {
protected:
    static void Store(SERVER_TYPE type) { UserDataManager::CommonData().defaultServer.Set(static_cast<int32_t>(type)); }
};

TEST_F(QFServerManagerTest, TheDirectoryDescribesEveryKindOfServer) {
    struct Case {
        SERVER_TYPE type;
        GS_SEVER_TYPE id;
        SERVER_TYPE back, guild;
        std::string_view name, region, guildName, platformInfo;
    };
    const Case cases[] = {
        {REAL_SERVER_ASIA, _ASIA, REAL_SERVER_ASIA, REAL_SERVER_GUILD, "Asia", "Southeast Asia", "Asia",
         R"({"server":"3"})"},
        {REAL_SERVER_GUILD, _GUILD, REAL_SERVER_GUILD, REAL_SERVER_GUILD, "GUILD", "", "GUILD", ""},
        {QA_SERVER_JAPAN, _QA_KR, QA_SERVER_KOREA, QA_SERVER_GUILD, "QA_Japan", "", "QA_Korea", ""},
        {STAGING_SERVER_CHINA, _CHINA, REAL_SERVER_CHINA, STAGING_SERVER_GUILD, "STAGING_China", "", "China", ""},
        {DEV_SERVER_SECOND, _DEV2, DEV_SERVER_SECOND, DEV_SERVER_GUILD, "DEV_2", "DEV_2", "DEV_2", ""},
        {IN_REVIEW_SERVER_GUILD, _QA_APP_GUILD, IN_REVIEW_SERVER_GUILD, IN_REVIEW_SERVER_GUILD, "INREVIEW_GUILD", "",
         "INREVIEW_GUILD", R"({"server":"300"})"},
        {SERVER_TYPE{77}, _NONE, DEFAULT_SERVER, REAL_SERVER_GUILD, "Global", "Worldwide", "Global", ""},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.name);
        QFServerManager::SetServer(expected.type);
        EXPECT_EQ(QFServerManager::ConvertClientTypeToServerType(expected.type), expected.id);
        EXPECT_EQ(QFServerManager::ConvertServerTypeToClientType(expected.id), expected.back);
        EXPECT_EQ(QFServerManager::GetCurrentGuildServer(), expected.guild);
        EXPECT_EQ(QFServerManager::ServerName(), expected.name);
        EXPECT_EQ(QFServerManager::GetServerTimeNameByServerType(expected.type), expected.region);
        EXPECT_EQ(QFServerManager::GetGuildServerNameByGSServerType(expected.id), expected.guildName);
        EXPECT_EQ(QFServerManager::GetAdditionalInfoByServer(), expected.platformInfo);
    }
}

TEST_F(QFServerManagerTest, AGatewaysOwnSettingGoesBeforeTheCommonOne) {
    Settings::Set("server-korea", "https://korea.test/gate");
    QFServerManager::SetServer(REAL_SERVER_KOREA);
    EXPECT_EQ(QFServerManager::ServerAddressByServerType(DEFAULT_SERVER), "https://korea.test/gate");
    EXPECT_EQ(QFServerManager::ServerAddressByServerType(REAL_SERVER_JAPAN), server.Address());
}

TEST_F(QFServerManagerTest, TheStartChoosesAServerOrLetsThePlayerChoose) {
    using Country = SERVER_COUNTRY_TYPE;
    enum Circumstance { Open = 0, Limited = 1, InReview = 2 };
    enum Outcome { Settled, Suggested };
    struct Case {
        SERVER_TYPE stored;
        std::string_view language;
        Country country;
        int circumstances;
        SERVER_TYPE askedFirst;
        Outcome outcome;
        SERVER_TYPE chosen;
    };
    const Case cases[] = {
        {REAL_SERVER_JAPAN, "en", Country::CHINA, Limited, REAL_SERVER_JAPAN, Settled, REAL_SERVER_JAPAN},
        {REAL_SERVER_JAPAN, "en", Country::JAPAN, InReview, REAL_SERVER_JAPAN, Settled, IN_REVIEW_SERVER},
        {REAL_SERVER_GUILD, "de", Country::GLOBAL, Open, REAL_SERVER_GLOBALZ, Settled, REAL_SERVER_GLOBALZ},
        {DEFAULT_SERVER, "ko", Country::KOREA, InReview, REAL_SERVER_KOREA, Settled, REAL_SERVER_GLOBALZ},
        {DEFAULT_SERVER, "en", Country::CHINA, Limited | InReview, REAL_SERVER_GLOBAL, Settled, IN_REVIEW_SERVER},
        {QA_SERVER_CHINA, "en", Country::CHINA, Limited, REAL_SERVER_GLOBAL, Settled, REAL_SERVER_CHINA},
        {DEFAULT_SERVER, "ja", Country::GLOBALZ, Limited, REAL_SERVER_JAPAN, Suggested, REAL_SERVER_GLOBALZ},
        {DEFAULT_SERVER, "ja", Country::ASIA, Limited, REAL_SERVER_JAPAN, Suggested, REAL_SERVER_JAPAN},
        {DEFAULT_SERVER, "en", Country::ASIA, Limited, REAL_SERVER_GLOBAL, Suggested, REAL_SERVER_ASIA},
        {DEFAULT_SERVER, "fr", Country::NONE, Limited, REAL_SERVER_GLOBALZ, Suggested, REAL_SERVER_GLOBAL},
    };
    for (const Case& start : cases) {
        SCOPED_TRACE(&start - cases);
        Game::ClearSubGameState();
        Store(start.stored);
        Application::SetSystemLanguage(std::string(start.language));
        QFServerManager::SetCountryCheckServer();
        EXPECT_EQ(QFServerManager::GetCurrentServer(), start.askedFirst);

        QFServerManager::CountryCode = COUNTRY_TYPE::NONE;
        QFServerManager::ConvertServerCountryToClientCountry(start.country);
        QFServerManager::isLimitedOpen = start.circumstances & Limited;
        QFServerManager::isInReview = start.circumstances & InReview;
        QFServerManager::DealWithByLocale();

        const auto& choice = Game::Popup<ServerSelectPopupState>();
        EXPECT_EQ(choice.IsOpen(), start.outcome == Suggested);
        EXPECT_EQ(choice.IsOpen() ? choice.select_server : QFServerManager::GetCurrentServer(), start.chosen);
        EXPECT_EQ(SERVER_TYPE{UserDataManager::CommonData().defaultServer()},
                  choice.IsOpen() ? start.stored : start.chosen);
        EXPECT_NE(QFServerManager::CountryCode, COUNTRY_TYPE::NONE);
    }
}

TEST_F(QFServerManagerTest, TheCountryCheckWaitsForThePlayersChoice) {
    const RoutineHandle check = QFNetwork::Instance().StartRoutine(QFNetwork::Instance().CheckSecurityCoroutine());
    Game::Push<ServerSelectPopupState>();
    RunRequests();
    Step(5);
    EXPECT_TRUE(check.IsRunning());

    Game::PopSubGameState();
    Step();
    EXPECT_FALSE(check.IsRunning());
}

TEST_F(QFServerManagerTest, RefusingToRetryTheCountryCheckGoesOnWithTheDefault) {
    server.BreakNext(Mishap::Drop);
    const RoutineHandle check = QFNetwork::Instance().StartRoutine(QFNetwork::Instance().CheckSecurityCoroutine());
    RunRequests();
    CancelErrorDialog();
    Step(5);

    EXPECT_FALSE(check.IsRunning() || ErrorDialogText());
    EXPECT_EQ(QFServerManager::CountryCode, COUNTRY_TYPE::GLOBALZ);
    EXPECT_EQ(QFServerManager::GetCurrentServer(), REAL_SERVER_GLOBALZ);
}

}  // namespace
}  // namespace gh
