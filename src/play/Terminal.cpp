#include "play/Terminal.h"

#include <fcntl.h>
#include <signal.h>
#include <termios.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <iostream>
#include <regex>
#include <set>
#include <utility>

#include "app/Game.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/setup/GameUIBattle.h"
#include "engine/base/Time.h"
#include "engine/controls/TextField.h"
#include "engine/controls/UIManager.h"
#include "engine/device/Application.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "features/chat/QFChatUI.h"
#include "features/events/AttendanceDB.h"
#include "play/Pace.h"
#include "play/Walk.h"
#include "ui/Undisturbed.h"

namespace gh {
namespace {

constexpr double kMomentAfterLift = 1, kMomentOfAnswers = 1;

// What makes a screen another one: what can be tapped, and what can be read where nothing flies about.
std::set<std::string> NewsIn(const std::vector<TextView::Section>& front) {
    std::set<std::string> news;
    const bool hasFigures = std::ranges::any_of(front, &TextView::Section::hasFigures);
    for (const TextView::Section& section : front) {
        for (const std::string& choice : section.choices) news.insert(TextView::LettersOf(choice));
        if (hasFigures) continue;
        for (const std::string& text : section.texts) news.insert(TextView::LettersOf(text));
    }
    return news;
}

// Else it ends by itself, or is there for as long as it is held.
bool WaitsForPlayer(const TextView::Reading& screen) {
    return Input::PrimaryHeld() || std::ranges::any_of(screen.front, [](const TextView::Section& section) {
               return section.asksForTouch || !section.choices.empty();
           });
}

// What is typed takes the place of what stood there.
void Type(const TextField& field, std::string_view line) {
    Finger::Erase(static_cast<int>(Utf::Length(field.Text())));
    Finger::Type(line);
}

// Sends what has been typed, touches what asks for it, lets that go on which waits for it, though never behind the
// chat, touches a bare place, or begins the next wave. It never chooses anything.
void GoOn() {
    constexpr Vector2 kCorner{3, 3};
    constexpr double kTimeToSee = 3;  // A hero who has just come can't be waved away at once.
    const TextField* field = UIManager::Instance().Focus();
    if (field && !field->Text().empty()) return Finger::Done();
    if (const auto hint = TextView::HintPoint()) return Finger::TapAt(*hint);
    if (!QFChatUI::IsWindowOpen() && Undisturbed::LetOneGoOn()) return;
    if (const GameObject* page = TextView::Read().Popup()) {
        Walk::RunFor(kTimeToSee);
        const bool isThere = TextView::Read().Popup() == page;
        if (isThere && !UIManager::Instance().Pick(kCorner).control) Finger::TapAt(kCorner);
    } else {
        GameUI::BattleFightStart();
    }
}

// The game stands still while somebody reads, and yet that is time spent in it.
void PassTime(double seconds) {
    for (; seconds > 0; --seconds) {
        Time::SkipRealtime(std::min(seconds, 1.0));
        Game::attendanceDB().AttendanceUpdate();
    }
}

// What is typed right after a touch on a field goes into it, whatever else it may mean, but for the ways out. A number
// does where the field is for numbers, also in place of the one that stands there; elsewhere it is rather one of those
// that were told.
void Act(std::string_view line) {
    if (line.empty()) return GoOn();
    const bool isNumber = line.find_first_not_of("0123456789") == line.npos;
    const TextField* field = UIManager::Instance().Focus();
    if (field && isNumber && field->keyboard == KeyboardKind::NumberPad) return Type(*field, line), Finger::Done();
    const bool leadsOut = line == "back" || line == "quit";
    if (field && !isNumber && !leadsOut && field->Text().empty()) return Type(*field, line);
    try {
        Walk::Take(line);
    } catch (const TextView::AmbiguousError&) {
        throw;
    } catch (const Error&) {
        if (!field) throw;
        Type(*field, line);
    }
}

// Ctrl-C and the like end what is typed, and so the game, as "quit" does. The second time they end it at once.
void EndInputBySignal() {
    struct sigaction end{};
    end.sa_handler = [](int) { dup2(open("/dev/null", O_RDONLY | O_CLOEXEC), STDIN_FILENO); };
    end.sa_flags = SA_RESETHAND;
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaction(signal, &end, nullptr);
}

}  // namespace

Terminal::Terminal()
    : teller_(std::make_shared<BattleTeller>([this](std::string_view deed) { Tell(std::string(deed) + "\n"); })) {
    AddFrameHook(FramePhase::End, [this, teller = std::weak_ptr(teller_)] {
        constexpr int kBetweenLooks = 15;  // Frames.
        const auto listening = teller.lock();
        if (!listening) return;
        stillness_.Keep();
        listening->Look();
        ExcuseServer();
        if (Time::FrameCount() % kBetweenLooks != 0) return;
        if (!listening->RunsOn() || Time::ExactRealtime() < listensUntil_) screen_.Hear(TextView::Read());
    });
}

void Terminal::Play() {
    EndInputBySignal();
    Time::LetFramesRunAhead();  // A fight's minutes pass at once, but not for the servers.
    std::cout << "Enter goes on. Type the number of what you want to tap, or its name. \"help\" tells more, \"quit\" "
                 "ends.\n";
    Watch({}, /*awaitsNews=*/false);
    Tell(screen_.News());
    while (!Application::IsQuitRequested()) {
        if (hasTold_) tcflush(STDIN_FILENO, TCIFLUSH);  // Typed ahead, it was for what stood there before.
        std::cout << "> ";
        std::string line;
        if (!std::getline(std::cin, line)) break;
        sleep_.CatchUp();
        const auto now = Clock::now();
        PassTime(std::chrono::duration<double>(now - std::exchange(answered_, now)).count());
        hasTold_ = false;
        const std::string_view answer = Strings::Trim(line);
        Answer(answer);
        stillness_.End();
        // After a lost farming battle the screen shows nothing that leads on.
        if (Undisturbed::IsWaiting() && !WaitsForPlayer(TextView::Read())) Tell("Enter fights again.\n");
        if (!hasTold_ && !Application::IsQuitRequested()) {
            std::cout << (!answer.empty()                 ? "Nothing new. "
                          : UIManager::Instance().Focus() ? "Type your answer. "
                                                          : "Here it is for you to choose a number. ")
                      << "\"look\" tells the screen again, \"hold 1\" more about number 1, and "
                         "\"back\" leaves most screens.\n";
        }
    }
    std::cout << '\n';
}

void Terminal::Tell(std::string_view words) {
    std::string printed = TextView::Printable(words);
    std::erase_if(printed, [](char letter) { return letter == '{' || letter == '}'; });  // They mark figures in tests.
    std::cout << printed;
    hasTold_ |= !words.empty();
}

// Only that takes real time.
void Terminal::ExcuseServer() {
    constexpr std::chrono::seconds kPatience{3};
    if (!hasTold_ && Walk::IsAskingServer() && Clock::now() - answered_ > kPatience)
        Tell("The server takes its time ...\n");
}

void Terminal::Answer(std::string_view line) {
    Undisturbed::AwaitEnter();
    if (line == "help")
        return Tell(Walk::Help() + "What you type after tapping a field goes into it, and Enter sends it.\n");
    if (line == "look") {
        screen_.Forget();
        if (!teller_->RunsOn()) Walk::RunFor(1);  // So that the clocks have moved.
        return Tell(screen_.News());
    }
    const TextView::Reading before = TextView::Read();
    const ScreenTeller known = screen_;
    const bool wasInFight = teller_->RunsOn();
    const bool isEnter = line.empty() && !QFChatUI::IsWindowOpen();
    const BattleTeller::Choice former = teller_->Chosen();
    if (wasInFight && !isEnter) stillness_.Begin();
    listensUntil_ = Time::ExactRealtime() + kMomentOfAnswers;
    try {
        Act(line);
    } catch (const Error& error) {
        Tell(std::string(error.what()) + "\n");
        return Tell(screen_.News());  // Something may have been done by then.
    }
    const bool isHolding = Input::PrimaryHeld(), isInFight = teller_->RunsOn();
    const bool isAnswer = isEnter || !wasInFight || teller_->Chosen().IsNewSince(former);
    if (!isInFight || (isAnswer && !isHolding)) {  // Nothing else lets a fight go on.
        stillness_.End();
        Watch(before, /*awaitsNews=*/line.empty());
    }
    if (!isHolding) return Tell(screen_.News());

    std::string shown = screen_.News();
    InputQueue::CancelTouch();  // It was meant for reading, and touches nothing.
    Walk::RunFor(kMomentAfterLift);
    if (TextView::Read().Popup() == before.Popup()) {  // What was shown has gone, and its numbers mean nothing.
        static const std::regex number(R"(\[\d+ )");
        shown = std::regex_replace(shown, number, "[");
        screen_ = known;
    }
    Tell(shown);
    if (!isInFight) Tell(screen_.News());
}

// --- The fight's rest

void Terminal::Stillness::Begin() {
    former_ = Time::TimeScale();
    Time::SetTimeScale(*former_ * kRest);
}

void Terminal::Stillness::Keep() {
    if (former_ && Time::TimeScale() != *former_ * kRest) Begin();  // The player has chosen another speed, or paused.
}

void Terminal::Stillness::End() {
    if (former_) Time::SetTimeScale(*std::exchange(former_, std::nullopt));
}

// --- The show

// Nobody can watch a show here, so it is over before the screen is told.
void Terminal::Watch(const TextView::Reading& before, bool awaitsNews) {
    constexpr double kBetweenLooks = 0.25, kQuiet = 1.5, kLongestShow = 30, kLongestWait = 10, kLongestFight = 600;
    std::set<std::string> known = NewsIn(before.front);
    double quiet = 0, passed = 0, longest = 0;
    bool isInFight = false;
    do {
        Walk::RunFor(kBetweenLooks);
        const bool wasInFight = std::exchange(isInFight, teller_->RunsOn());
        if (wasInFight != isInFight) passed = quiet = 0;
        passed += kBetweenLooks;
        if (isInFight) {
            if (teller_->Asks()) break;
            awaitsNews = false;
            longest = kLongestFight;
            continue;
        }
        const TextView::Reading screen = TextView::Read();
        std::set<std::string> news = NewsIn(screen.front);
        if (screen.Popup() != before.Popup()) awaitsNews = false;
        if (!std::ranges::includes(known, news)) awaitsNews &= BattleSpeed::IsRepeating();  // The next battle is news.
        const bool leadsOn = WaitsForPlayer(screen) && !Walk::IsAskingServer() &&
                             std::ranges::none_of(screen.aside, ScreenTeller::IsAnswer);
        quiet = leadsOn && news == known ? quiet + kBetweenLooks : 0;
        known = std::move(news);
        longest = !leadsOn ? kLongestFight : awaitsNews ? kLongestWait : kLongestShow;
    } while (!Application::IsQuitRequested() && (quiet < kQuiet || awaitsNews) && passed < longest);
}

}  // namespace gh
