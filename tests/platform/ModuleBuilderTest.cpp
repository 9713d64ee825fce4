/*
 * Checks the life of the platform modules: which are built, how they start, pause and stop, and
 * what single managers hand to the phone. ModuleBuilder is the shared holder of the modules, and
 * Build adds one more of them to it. The phone is scripted, so an answer has to be set before the
 * call that asks for it. What the modules did is read from the recorded calls; TakeCalls also
 * removes them, which separates one stage of a test from the next.
 */
#include "platform/ModuleBuilder.h"

#include "engine/base/Error.h"
#include "engine/device/Application.h"
#include "platform/ActiveUserManager.h"
#include "platform/AdTrackManager.h"
#include "platform/AttributionManager.h"
#include "platform/DeviceInfo.h"
#include "platform/OfferwallManager.h"
#include "platform/PlatformTest.h"
#include "platform/PushManager.h"
#include "platform/plugins/VlmOfferwallPlugin.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using namespace testing;

using ModuleBuilderTest = PlatformTest;

TEST_F(ModuleBuilderTest, BuildsThreeModulesAtItsStartAndASecondBuilderNone) {
    const Ref<ModuleBuilder> first = ModuleBuilder::instance();
    GameObject& second = Make("Second ModuleBuilder");
    Step();
    // The second builder must neither take the place of the first nor clear the shared instance
    // when it is destroyed.
    second.DestroyImmediate();
    // Asking for type 2 adds nothing here, which the list below shows: it has 0, 7 and 9 but no 2.
    first->buildModule(ModuleBuilder::MODULE_TYPE{2}, true);

    EXPECT_EQ(ModuleBuilder::instance().get(), first.get());
    std::vector<int> built;
    for (int type = 0; type < 10; ++type) {
        if (first->hasModule(ModuleBuilder::MODULE_TYPE{type})) built.push_back(type);
    }
    EXPECT_THAT(built, ElementsAre(0, 7, 9));
    EXPECT_THAT(PhoneScript().Calls(), IsEmpty());
}

TEST_F(ModuleBuilderTest, StopsItsModulesWhenItGoes) {
    ConnectAccountPlatform();
    Build(ModuleBuilder::PUSH);
    Build(ModuleBuilder::OFFERWALL);
    // Drops the calls made while starting, so that the list below holds the stopping alone, in its
    // exact order.
    PhoneScript().ForgetCalls();
    // Destroying the object must both stop the modules and clear the instance.
    ModuleBuilder::instance()->Object().DestroyImmediate();

    EXPECT_THAT(PhoneScript().Calls(),
                ElementsAre(Field(&AndroidCall::method, "Uninitialize"),
                            Field(&AndroidCall::method, "unRegisterTesselCallbackHandler"),
                            Field(&AndroidCall::method, "destroy"), Field(&AndroidCall::method, "destroy")));
    EXPECT_FALSE(ModuleBuilder::instance());
}

TEST_F(ModuleBuilderTest, ConsentBringsTheDeviceIdAndStartsTheNotificationsOnce) {
    // The device id must arrive even when the builder's object no longer has its usual name.
    ModuleBuilder::instance()->Object().name = "Renamed";
    ModuleBuilder::ManagerOf<ActiveUserManager>()->startModule();
    // Before consent there is no registration, although the module has started.
    EXPECT_EQ(PushManager::GetRegistrationID(), "");

    ActiveUserManager::StartUserAgreeProcess();
    Step();
    EXPECT_TRUE(ActiveUserManager::ActiveUserGetDID);
    EXPECT_NE(DeviceInfo::did, 0);
    EXPECT_NE(PushManager::GetRegistrationID(), "");
    // Two calls to start belong to one beginning of the notifications, the first with the server
    // and a flag, the second without arguments.
    EXPECT_THAT(TakeCalls("start"), ElementsAre(Arguments{AndroidObject("LIVE_SERVER"), true}, Arguments{}));

    // An answer that is no number sets the id back to 0 instead of keeping the old one. The
    // repeated consent asks for the id again but must not start the notifications a second time.
    PhoneScript().Answer("getDID", "no number");
    ActiveUserManager::UpdateUserAgreeProcess();
    Step();
    EXPECT_EQ(DeviceInfo::did, 0);
    EXPECT_THAT(TakeCalls("start"), IsEmpty());
}

TEST_F(ModuleBuilderTest, TheGameGoesOnWithoutAModuleThatFailsToStart) {
    // Without an instance the push module cannot start. One error names it, and the calls below
    // must then return quietly, though nothing stands behind them.
    PhoneScript().Answer("getInstance", {});
    Build(ModuleBuilder::PUSH);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("PushManager")));
    PushManager::SetUid("7");
    PushManager::UnRegisterAllLocalPush();
}

TEST_F(ModuleBuilderTest, ModulesHearOfAPause) {
    Build(ModuleBuilder::OFFERWALL);
    Build(ModuleBuilder::CINNABAR);
    Application::SetPaused(true);
    Application::SetPaused(false);
    // Two modules are built and both hear of pausing and resuming, but stopping and starting reach
    // just one. The first pair fixes the type for the braces after it.
    for (const auto& [method, modules] : {std::pair{"onActivityStopped", 1},
                                          {"onActivityStarted", 1},
                                          {"onActivityPaused", 2},
                                          {"onActivityResumed", 2}})
        EXPECT_THAT(PhoneScript().CallsOf(method), SizeIs(modules)) << method;
}

using OfferwallManagerTest = PlatformTest;

TEST_F(OfferwallManagerTest, OpensForTheStoredGuestOnceTheNetworkIsBack) {
    // Both values must be there before Build, since the module passes the id on while it starts.
    // It travels as text; 90000000007 would not fit into 32 bits.
    PlayerInfo::isGuestPlay = true;
    StoredPreferences::SetString("guest_uid", "90000000007");
    Build(ModuleBuilder::OFFERWALL);
    EXPECT_THAT(TakeCalls("initializeBridge"), ElementsAre(Arguments{"90000000007", false, "ModuleBuilder"}));

    ThePhone().isOnline = false;
    // Offline the wall stays closed and an error dialog waits. Confirming it once the network is
    // back carries the same wish through, without a second OnShow.
    OfferwallManager::OnShow();
    RunRequests();
    EXPECT_THAT(TakeCalls("showEx"), IsEmpty());
    ThePhone().isOnline = true;
    ConfirmErrorDialog();
    EXPECT_THAT(TakeCalls("showEx"), SizeIs(1));
}

TEST_F(OfferwallManagerTest, OnlyAWholeRewardReachesItsCallback) {
    struct Rewards : VlmOfferwallRewardCallback {
        MOCK_METHOD(void, onOfferwallRewardCallback,
                    (int32_t, std::string_view, int32_t, std::string_view, std::string_view, int32_t), (override));
    };
    // A strict mock fails on any call that is not expected, so the incomplete answers are covered
    // too. The expectation has to be set before the plugin takes ownership, as `rewards` is empty
    // afterwards.
    auto rewards = std::make_unique<StrictMock<Rewards>>();
    EXPECT_CALL(*rewards, onOfferwallRewardCallback(0, Eq(""), 4, Eq("spring"), Eq("gem"), 30));
    Build(ModuleBuilder::OFFERWALL);
    ModuleBuilder::instance()->GetComponent<VlmOfferwallPlugin>()->initializeEx("7", false, nullptr,
                                                                                std::move(rewards));

    // Six fields separated by tabs make a reward, and the second of them may be empty. The others
    // lack two fields, have an amount that is no number, or are empty.
    for (const char* answer : {"0\t\t4\tspring\tgem\t30", "0\t\t4\tspring", "0\t\t4\tspring\tgem\tmany", ""})
        Receive("offerwallRewardCallbackBridge", answer);
}

using MarketingTest = PlatformTest;

TEST_F(MarketingTest, ReportsLevelsThreeAndTenAndPricesAsPrinted) {
    // Level 4 must stay silent. The event number is 10000 plus the level, so 3 gives 10003 and 10
    // gives 10010.
    for (const int level : {3, 4, 10}) {
        UserStat::MyStat().SetLevel(level);
        AdTrackManager::SendAdTrackEventLevelUp();
    }
    EXPECT_THAT(TakeCalls("event"), ElementsAre(Arguments{10003}, Arguments{10010}));

    // Widened directly, 0.99f would be about 0.9900000095; the price must arrive as 0.99.
    AdTrackManager::SendAdTrackPayment("gems", 1, "USD", 0.99f);
    EXPECT_THAT(TakeCalls("payment"), ElementsAre(Arguments{"gems", 1, "USD", 0.99}));
}

TEST_F(MarketingTest, NamesAGuestByTheStoredId) {
    PlayerInfo::socialInfo.uid = 55;
    AttributionManager::SetAmbrelUID();
    PlayerInfo::isGuestPlay = true;
    // A guest without a stored id is not reported, and the member's 55 must not be used for it.
    // Three calls therefore lead to two reports.
    AttributionManager::SetAmbrelUID();
    StoredPreferences::SetString("guest_uid", "90000000007");
    AttributionManager::SetAmbrelUID();
    EXPECT_THAT(TakeCalls("setCustomUserId"), ElementsAre(Arguments{"55"}, Arguments{"90000000007"}));
}

}  // namespace
}  // namespace gh
