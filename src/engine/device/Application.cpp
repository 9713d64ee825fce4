#include "engine/device/Application.h"

#include <sys/utsname.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/text/Strings.h"

namespace gh::Application {
namespace {

constexpr int kRefreshRate = 60;

struct State {
    bool paused = false;
    bool quitRequested = false;
    int targetFrameRate = kRefreshRate;
    int vSyncCount = 0;
    SleepTimeout sleepTimeout = SleepTimeout::SystemSetting;
    int vibrations = 0;
    std::string language = "en";
    std::string lastUrl;
    std::function<void(const std::string&)> browser;
};

State& Current() {
    return PerRun<State>();
}

bool IsWebAddress(std::string_view address) {
    const std::string lower = Strings::ToLower(address);
    return (lower.starts_with("https://") || lower.starts_with("http://")) &&
           std::ranges::none_of(address, [](unsigned char c) { return c < ' '; });
}

}  // namespace

void SetPaused(bool paused) {
    if (std::exchange(Current().paused, paused) == paused) return;
    if (paused) InputQueue::CancelTouch();
    BroadcastApplicationPause(paused);
}

bool IsPaused() {
    return Current().paused;
}

void Quit() {
    Current().quitRequested = true;
}

bool IsQuitRequested() {
    return Current().quitRequested;
}

int TargetFrameRate() {
    return Current().targetFrameRate;
}

void SetTargetFrameRate(int framesPerSecond) {
    Current().targetFrameRate = framesPerSecond;
}

int VSyncCount() {
    return Current().vSyncCount;
}

void SetVSyncCount(int count) {
    Current().vSyncCount = count;
}

double FrameSeconds() {
    if (VSyncCount() > 0) return static_cast<double>(VSyncCount()) / kRefreshRate;
    return 1.0 / (TargetFrameRate() > 0 ? TargetFrameRate() : kRefreshRate);
}

SleepTimeout GetSleepTimeout() {
    return Current().sleepTimeout;
}

void SetSleepTimeout(SleepTimeout timeout) {
    Current().sleepTimeout = timeout;
}

void Vibrate() {
    ++Current().vibrations;
}

int VibrationCount() {
    return Current().vibrations;
}

void OpenURL(std::string_view address) {
    if (!IsWebAddress(address)) return Log::Warning("an address that is not of the web was not opened");
    State& state = Current();
    state.lastUrl = address;
    if (state.browser) state.browser(state.lastUrl);
}

const std::string& LastOpenedURL() {
    return Current().lastUrl;
}

void SetBrowser(std::function<void(const std::string&)> open) {
    Current().browser = std::move(open);
}

const std::string& SystemLanguage() {
    return Current().language;
}

void SetSystemLanguage(std::string tag) {
    Current().language = std::move(tag);
}

std::string OperatingSystem() {
    utsname system{};
    return uname(&system) == 0 ? std::string(system.sysname) + " " + system.release : "unknown";
}

int SystemMemoryMegabytes() {
    return static_cast<int>(int64_t{sysconf(_SC_PHYS_PAGES)} * sysconf(_SC_PAGESIZE) >> 20);
}

int64_t PrivateMemoryBytes() {
    int64_t allPages = 0, residentPages = 0, sharedPages = 0;
    char buffer[256];  // The village asks in an idle frame, which must not allocate.
    std::ifstream file;
    file.rdbuf()->pubsetbuf(buffer, sizeof buffer);
    file.open("/proc/self/statm");
    file >> allPages >> residentPages >> sharedPages;
    return (residentPages - sharedPages) * sysconf(_SC_PAGESIZE);
}

}  // namespace gh::Application
