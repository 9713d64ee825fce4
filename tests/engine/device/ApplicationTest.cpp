#include "engine/device/Application.h"

#include "engine/scene/Component.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using testing::ElementsAre;
using ApplicationTest = EngineTest;

TEST_F(ApplicationTest, TellsEachPauseAndResumeOnce) {
    struct Watcher : Component {
        std::vector<bool> told;
        void OnApplicationPause(bool paused) override { told.push_back(paused); }
    };
    const auto& watcher = GameObject::Create("Watcher").AddComponent<Watcher>();
    for (const bool paused : {false, true, true, false}) Application::SetPaused(paused);
    EXPECT_THAT(watcher.told, ElementsAre(true, false));
}

TEST_F(ApplicationTest, VerticalSyncOverrulesTheTargetRate) {
    Application::SetTargetFrameRate(50);
    EXPECT_DOUBLE_EQ(Application::FrameSeconds(), 0.02);
    Application::SetVSyncCount(2);
    EXPECT_DOUBLE_EQ(Application::FrameSeconds(), 1.0 / 30);
}

TEST_F(ApplicationTest, OpensOnlyWebAddresses) {
    std::vector<std::string> opened;
    Application::SetBrowser([&](const std::string& address) { opened.push_back(address); });
    for (const char* address : {"file:///etc/passwd", "--help", "", "http://a\nb", "HTTPS://example.org/news"}) {
        Application::OpenURL(address);
    }
    EXPECT_THAT(opened, ElementsAre("HTTPS://example.org/news"));
}

}  // namespace
}  // namespace gh
