#include "play/Program.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <iostream>
#include <optional>
#include <set>
#include <thread>

#include "app/startup/StartClient.h"
#include "engine/audio/SoundRecording.h"
#include "engine/audio/Speaker.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/device/Application.h"
#include "engine/display/Window.h"
#include "engine/io/Files.h"
#include "engine/io/HttpRequest.h"
#include "engine/io/Settings.h"
#include "engine/scene/Frame.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/words/TextView.h"
#include "net/RequestKind.h"
#include "play/Options.h"
#include "play/Pace.h"
#include "play/SleepWatch.h"
#include "play/Terminal.h"
#include "play/Walk.h"
#include "standin/StandInPhone.h"
#include "standin/StandInServers.h"
#include "standin/player/ServerClock.h"

namespace gh {
namespace {

using Clock = std::chrono::steady_clock;
using Duration = std::chrono::duration<double>;

// Of a frame that took longer the game gets no more than this.
constexpr double kLongestFrame = 1.0 / 3;

std::filesystem::path DataFolder(std::string_view name) {
    if (const auto named = Settings::Find("data")) return std::filesystem::absolute(*named);
    if (const char* shared = std::getenv("XDG_DATA_HOME"); shared && *shared)
        return std::filesystem::path(shared) / name;
    if (const char* home = std::getenv("HOME"); home && *home)
        return std::filesystem::path(home) / ".local/share" / name;
    throw ArgumentError("There is no home folder; name the game's folder with --data.");
}

void ChooseSeed() {
    const auto text = Settings::Find("seed");
    if (!text) return;
    const auto seed = TryParseNumber<uint32_t>(*text);
    if (!seed) throw ArgumentError(Format("The seed \"{0}\" is no whole number from 0 on.", *text));
    Random::Seed(*seed);
}

// The server's date, so that the player's day ends at midnight.
void ChooseDate() {
    const auto text = Settings::Find("date");
    if (!text) return;
    const auto date = DateTime::TryParse(*text);
    if (!date) throw ArgumentError(Format("\"{0}\" is no date like \"2026-12-27 23:58\".", *text));
    Time::SetWallClock(StandIn::UtcOf(StandIn::dayZone, *date));
}

// By an unknown one the phone would go on in another zone, and end the player's day there.
void CheckZone() {
    const auto name = Settings::Find("time-zone");
    if (name && !ZoneOffset(*name, Time::WallClock()))
        throw ArgumentError(Format("There is no time zone \"{0}\".", *name));
}

void TellNote(std::string_view text, std::string_view where, LogType type) {
    const std::string line =
        TextView::Printable(where.empty() ? std::string(text) : Format("{0} (in {1})", text, where));
    if (type == LogType::Log) {
        std::cout << line << '\n';
    } else {
        std::cerr << (type == LogType::Warning ? "Warning: " : "Error: ") << line << '\n';
    }
}

// Whoever plays on the terminal reads the game there, and no notes for developers. What fails in each frame is told
// once.
Log::Listener TellFaults() {
    return [told = std::set<std::string>()](std::string_view text, std::string_view where, LogType type) mutable {
        if (type != LogType::Log && type != LogType::Warning && told.emplace(text).second) TellNote(text, where, type);
    };
}

void TellOfBrowser(const std::string& address) {
    std::cout << TextView::Printable("The phone's browser would open " + address) << '\n';
}

// A reply is handed on as soon as it is there, also one that came while the frame was drawn, and the next request
// follows at once. So a chain of requests is not held to the frame rate.
void WaitForNextFrame(Clock::time_point due) {
    const bool isInChain = Http::IsBusy() || (Walk::IsAskingServer() && !Application::IsPaused());
    if (!isInChain) return std::this_thread::sleep_until(due);
    Http::WaitUntilIdle(std::chrono::ceil<std::chrono::milliseconds>(due - Clock::now()));
}

void PlayInWindow(Window& window) {
    Speaker speaker;
    SleepWatch sleep;
    for (auto last = Clock::now(); !Application::IsQuitRequested();) {
        const auto now = Clock::now();
        const double passed = Duration(now - std::exchange(last, now)).count();
        window.TakeEvents();
        speaker.SetPaused(Application::IsPaused());
        const double frame = Application::IsPaused() ? 0 : std::min(passed, kLongestFrame);
        Time::SkipRealtime(passed - frame);
        sleep.CatchUp();
        if (!Application::IsPaused()) {
            StepFrame(frame);
            window.Show();
        }
        WaitForNextFrame(now + std::chrono::round<Clock::duration>(Duration(Application::FrameSeconds())));
    }
}

// The screen is shown, and picture and sound are kept, also where the walk is blocked.
ExitStatus TakeWalk() {
    std::optional<SoundRecording> recording;
    if (Settings::Find("sound")) recording.emplace();
    std::optional<std::string> obstacle;
    try {
        const auto goal = Settings::Find("until");
        goal ? Walk::Take("until " + *goal) : Walk::Settle();
        for (const std::string& step : Strings::Split(Settings::Get("walk"), ';')) Walk::Take(step);
    } catch (const Error& error) {
        obstacle = error.what();
    }
    Walk::Take("look");
    if (const auto file = Settings::Find("picture")) SavePicture(*file);
    if (const auto file = Settings::Find("sound")) recording->SaveWav(*file);
    if (!obstacle) return ExitStatus::Success;
    std::cerr << *obstacle << '\n';
    return ExitStatus::Blocked;
}

ExitStatus Play(const Edition& edition) {
    const std::filesystem::path& data = Folders::Get().data = DataFolder(edition.dataFolder);
    std::error_code failure;
    const bool isNew = create_directories(data, failure);
    if (failure) throw Error(Format("{0} can't be made. Name another folder with --data.", data.string()));
    if (isNew) permissions(data, std::filesystem::perms::owner_all, failure);  // A memory stick knows no owners.
    const Descriptor claim = Files::Claim(data);  // Two clients would undo each other's purchases.
    if (!claim) throw Error(Format("it runs already with {0}. Name another folder with --data.", data.string()));
    constexpr std::string_view kWalkOptions[] = {"until", "walk", "picture", "sound"};
    const bool walks =
        std::ranges::any_of(kWalkOptions, [](auto option) { return Settings::Find(option).has_value(); });
    std::cout << std::unitbuf;
    Application::SetBrowser(TellOfBrowser);
    if (walks) Log::AddListener(TellNote);
    ChooseDate();
    CheckZone();
    ChooseSeed();

    const auto player = Settings::Find("until") ? StandInPhone::Player::Agreeing : StandInPhone::Player::Present;
    std::optional<StandInServers> servers;
    if (Settings::Find("server")) {
        StandInPhone::Install(player);
    } else {
        servers.emplace(player, /*offersServers=*/true);
    }
    // The game says its goodbyes while the servers are still there.
    struct Run {
        ~Run() { EndRun(); }
    } run;
    edition.addTools();
    StartClient();

    if (walks) return TakeWalk();
    const auto window = Settings::IsOn("text") ? nullptr : Window::Open("Glimmerhold");
    Log::AddListener(window ? TellNote : TellFaults());
    window ? PlayInWindow(*window) : Terminal().Play();
    return ExitStatus::Success;
}

// For the authors of game servers.
void TellReplyNeeds() {
    for (const RequestKind* kind : RequestKind::All()) {
        if (kind->needs.empty()) continue;
        std::cout << kind->name << '\n';
        for (const std::string_view member : kind->needs) std::cout << "    " << member << '\n';
    }
}

}  // namespace

ExitStatus RunProgram(int argc, const char* const* argv, const Edition& edition) {
    try {
        Options::Read(argc, argv);
    } catch (const ArgumentError& error) {
        std::cerr << error.what() << " --help tells the options.\n";
        return ExitStatus::WrongUsage;
    }
    if (Settings::IsOn("help")) {
        std::cout << Options::Help();
        return ExitStatus::Success;
    }
    if (Settings::IsOn("reply-needs")) {
        TellReplyNeeds();
        return ExitStatus::Success;
    }
    try {
        return Play(edition);
    } catch (const std::exception& error) {
        std::cerr << "The client cannot go on: " << error.what() << '\n';
        return ExitStatus::Blocked;
    }
}

}  // namespace gh
