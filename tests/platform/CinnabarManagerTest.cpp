/*
 * Checks when the Cinnabar web views open and what the manager does with the answers that come
 * back from the phone. The phone is scripted: a test calls the manager or delivers a callback,
 * lets some frames pass with Step, and then takes the recorded calls. Taking them empties the
 * record, which lets one test check several rounds. Event pages are kept in the shared
 * CinnabarWebEvent::event_data.
 */
#include "platform/CinnabarManager.h"

#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/POINTER_INFO.h"
#include "engine/device/Application.h"
#include "features/events/CinnabarWebEvent.h"
#include "platform/PlatformTest.h"

namespace gh {
namespace {

using namespace testing;

class CinnabarManagerTest : public PlatformTest {
protected:
    CinnabarManagerTest() { Build(ModuleBuilder::CINNABAR); }
};

TEST_F(CinnabarManagerTest, ATapOnTheForumOpensTheNotices) {
    // The press must do nothing by itself: after press and tap together there is one call and one
    // sound.
    CinnabarManager::OnButtonForum({.event = PointerEvent::PRESS});
    CinnabarManager::OnButtonForum({.event = PointerEvent::TAP});
    EXPECT_THAT(TakeCalls("cinnabarShowEx"), ElementsAre(ElementsAre(_, AndroidValue(-17), _)));
    EXPECT_THAT(TakeSounds(), ElementsAre("UI_Button_Choose"));
}

TEST_F(CinnabarManagerTest, FetchesEachPagesAddressOnceAndOpensOnlyOtherPages) {
    // Page 300005 is in the list twice, so that both of its entries must receive the address.
    for (const int32_t page : {300005, 300006, 300005}) {
        CinnabarWebEvent::event_data.push_back(
            std::make_shared<WebEventData>(WebEventData{.is_on = true, .is_direct = true, .page_type = page}));
    }
    CinnabarManager::OnShowCustomView(300005);
    Step(10);
    for (const auto& event : CinnabarWebEvent::event_data)
        EXPECT_THAT(event->cinnabar_url, EndsWith(std::to_string(event->page_type)));
    EXPECT_THAT(PhoneScript().CallsOf("OpenWithURLString"), IsEmpty());
    // Three entries make three requests; asking to show 300005 adds no fourth and opens nothing,
    // since that page belongs to an event in the list.
    EXPECT_THAT(TakeCalls("cinnabarGetCustomViewInfoTessel"), SizeIs(3));

    // No event has this page, so here the address is opened as soon as it arrives.
    CinnabarManager::OnShowCustomView(300009);
    Step();
    EXPECT_THAT(TakeCalls("OpenWithURLString"), ElementsAre(Arguments{"https://events.glimmerhold.invalid/300009"}));
}

TEST_F(CinnabarManagerTest, AnAnswerThatNamesNoViewOpensNothing) {
    // The origin is inserted without quotes, so it can be an object, as in `whole`, or a bare
    // number, as in the "7" below.
    const auto view = [](const std::string& origin) {
        return R"({"customviewinfo":{"url":"https://e/1","origin":)" + origin + "}}";
    };
    const std::string whole = view(R"({"count":1,"webview":[{"showtype":"7"}]})");
    // An answer is a number, a tab and the JSON. In turn these have a negative number, no number,
    // no tab, no JSON, an origin that is no object, a count of 0, an empty webview list, and a
    // showtype that is not numeric. The explicit std::string is needed because the elements of the
    // list must share one type.
    for (const std::string& answer :
         {"-1\t" + whole, "x\t" + whole, whole, std::string("0\t"), "0\t" + view("7"),
          "0\t" + view(R"({"count":0,"webview":[{"showtype":"7"}]})"), "0\t" + view(R"({"count":1,"webview":[]})"),
          "0\t" + view(R"({"count":1,"webview":[{"showtype":"page"}]})")}) {
        ThePhone().AnswerNext("setCinnabarCallbackWithData", answer);
        CinnabarManager::OnShowCustomView(7);
        Step();
        EXPECT_THAT(TakeCalls("OpenWithURLString"), IsEmpty()) << answer;
    }
}

TEST_F(CinnabarManagerTest, ADirectEventOpensInTheDevicesLanguage) {
    // Four languages are tried against two entries and a single call comes out, the one with 905.
    // The 0 stored under 6 opens no page, and a language without an entry does not borrow that of
    // another.
    CinnabarEventPid row;
    row.tDic.Add(5, 905);
    row.tDic.Add(6, 0);
    Game::RSC().cinnabar_event_pid.Ensure().tDic_android.Add(4711, row);
    for (const char* language : {"de-DE", "fr-FR", "en-US", "th-TH"}) {
        Application::SetSystemLanguage(language);
        CinnabarManager::OnDirectShowTargetEvent(4711);
    }
    EXPECT_THAT(
        TakeCalls("cinnabarShowEx"),
        ElementsAre(ElementsAre(_, AndroidValue(-15),
                                VariantWith<std::string>(EndsWith(R"("vn_redirect":905,"api":"eventbanner"})")))));
}

TEST_F(CinnabarManagerTest, ResultsCountOnlyInTheVillage) {
    // Outside the village comes first, because the badges set in the second round would spoil the
    // check for false.
    for (const bool inVillage : {false, true}) {
        if (inVillage) Enter(Game::PLAY_STATE);
        // Sends what entering the village has queued and drops it from the record, so that just
        // the requests caused by the results are counted.
        RunRequests();
        TakeSentApis();
        for (const char* result : {"-22", "-21", "1", "2", "rubbish"}) Receive("setCinnabarCallback", result);
        RunRequests();
        EXPECT_EQ(CinnabarManager::IsNoticeBadge, inVillage);
        EXPECT_EQ(CinnabarManager::IsEventBadge, inVillage);
        // The bool serves as the number: none outside the village, and one inside, although five
        // results arrive.
        EXPECT_THAT(TakeSentApis(), Contains("QFReqCommonInfoNoti").Times(inVillage));
    }
}

}  // namespace
}  // namespace gh
