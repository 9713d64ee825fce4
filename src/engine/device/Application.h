#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

// The application's life on the device, and what it asks of the device. Whoever steps the frames follows it.
namespace gh::Application {

// The player has left the application or come back. Components hear of each change once (OnApplicationPause).
void SetPaused(bool paused);
bool IsPaused();

void Quit();  // The running frame is the last.
bool IsQuitRequested();

int TargetFrameRate();
void SetTargetFrameRate(int framesPerSecond);
int VSyncCount();
void SetVSyncCount(int count);  // n draws at every n-th refresh of the display; 0 leaves the target in force.
double FrameSeconds();          // How long a frame should last by these two.

enum class SleepTimeout { SystemSetting, NeverSleep };
SleepTimeout GetSleepTimeout();
void SetSleepTimeout(SleepTimeout timeout);

void Vibrate();
int VibrationCount();

// Addresses come from servers, so only those of the web reach the browser; any other is logged and dropped.
void OpenURL(std::string_view address);
const std::string& LastOpenedURL();
void SetBrowser(std::function<void(const std::string& address)> open);

// The language of the device as a tag: "en", "de", "zh-Hant". English until the program or a test says otherwise.
const std::string& SystemLanguage();
void SetSystemLanguage(std::string tag);

std::string OperatingSystem();
int SystemMemoryMegabytes();
int64_t PrivateMemoryBytes();  // Of this process; 0 when the system does not tell.

}  // namespace gh::Application
