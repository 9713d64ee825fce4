#include "play/Terminal.h"

#include <algorithm>
#include <chrono>
#include <iostream>
#include <regex>
#include <set>

#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "engine/base/Time.h"
#include "engine/controls/TextField.h"
#include "engine/controls/UIManager.h"
#include "engine/device/Application.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "play/Pace.h"
#include "play/Walk.h"
#include "ui/ScreenNotice.h"

namespace gh {
namespace {

using Sections = std::vector<TextView::Section>;

constexpr double kMomentAfterLift = 1;

// The topmost popup, with what it points at; or else the scene.
Sections InFront(Sections sections) {
    std::erase_if(sections, &TextView::Section::isAside);
    for (size_t i = sections.size(); i-- > 1;) {
        if (sections[i].popup == sections[i - 1].popup || sections[i].pointsBehind) continue;
        sections.erase(sections.begin(), sections.begin() + i);
        break;
    }
    return sections;
}

// That a clock goes on is no news.
std::string WithoutClocks(const std::string& words) {
    return std::regex_replace(words, std::regex(R"(\d+(:\d+)+)"), "");
}

std::string WordsOf(const Sections& front) {
    std::string words = "\n";
    for (const TextView::Section& section : front) words += section.words + section.said + "\n";
    return WithoutClocks(words);
}

const GameObject* PopupOf(const Sections& front) {
    return front.empty() ? nullptr : front.back().popup;
}

// What makes a screen another one: what can be tapped, and what can be read where nothing flies about.
std::set<std::string> NewsIn(const Sections& front) {
    std::set<std::string> news;
    const bool hasFigures = std::ranges::any_of(front, &TextView::Section::hasFigures);
    for (const TextView::Section& section : front) {
        news.insert(section.choices.begin(), section.choices.end());
        if (!hasFigures) news.insert(section.texts.begin(), section.texts.end());
    }
    return news;
}

// A toast, which is soon gone.
bool IsAnswer(const TextView::Section& section) {
    const auto* notice = section.object->GetComponent<ScreenNotice>();
    return notice && notice->isAnswer;
}

bool LeadsOn(const Sections& front) {
    return std::ranges::any_of(front, [](const auto& section) { return !section.choices.empty(); }) ||
           TextView::HintPoint();
}

// That has the caret, or is the only one for words.
TextField* FieldToTypeInto() {
    if (TextField* field = UIManager::Instance().Focus()) return field;
    TextField* found = nullptr;
    for (Control* control : Finger::ReachableControls()) {
        auto* field = dynamic_cast<TextField*>(control);
        if (field && field->keyboard != KeyboardKind::NumberPad && std::exchange(found, field)) return nullptr;
    }
    return found;
}

// What is typed takes the place of what stood there. Answers whether there is a field.
bool Type(std::string_view line) {
    TextField* field = FieldToTypeInto();
    if (!field) return false;
    if (!field->HasFocus()) Finger::Tap(*field);
    Finger::Erase(static_cast<int>(Utf::Length(field->Text())));
    Finger::Type(line);
    return true;
}

// Touches what asks for it.
void GoOn() {
    const TextField* field = UIManager::Instance().Focus();
    if (field && !field->Text().empty())
        Finger::Done();
    else if (const auto hint = TextView::HintPoint())
        Finger::TapAt(*hint);
    else if (const GameObject* skill = BattleTeller::SkillToBegin())
        Finger::Tap(*skill);
}

}  // namespace

Terminal::Terminal()
    : teller_(std::make_shared<BattleTeller>([this](std::string_view deed) { Tell(std::string(deed) + "\n"); })) {
    AddFrameHook(FramePhase::End, [this, teller = std::weak_ptr(teller_)] {
        if (const auto listening = teller.lock()) {
            listening->Look();
            ExcuseServer();
        }
    });
}

void Terminal::Play() {
    Time::SetWallClock(Time::WallClock());  // A fight's minutes pass at once, and for the stand-in servers as well.
    std::cout << "Enter goes on. Type the number of what you want to tap, or its name. \"help\" tells more, \"quit\" "
                 "ends.\n";
    Watch({}, /*awaitsNews=*/false);
    while (!Application::IsQuitRequested()) {
        std::cout << "> ";
        const auto asked = Clock::now();
        std::string line;
        if (!std::getline(std::cin, line)) break;
        Time::SkipRealtime(std::chrono::duration<double>(Clock::now() - asked).count());
        hasTold_ = false;
        answered_ = Clock::now();
        const std::string_view answer = Strings::Trim(line);
        Answer(answer);
        if (!hasTold_) {
            std::cout << (answer.empty() ? "Here it is for you to choose a number. " : "Nothing new. ")
                      << "\"look\" tells the screen again, \"hold 5\" more about number 5.\n";
        }
    }
    std::cout << '\n';
}

void Terminal::Tell(std::string_view words) {
    std::cout << TextView::Printable(words);
    hasTold_ |= !words.empty();
}

// Only that takes real time.
void Terminal::ExcuseServer() {
    constexpr std::chrono::seconds kPatience{3};
    if (!hasTold_ && Clock::now() - answered_ > kPatience) Tell("The server takes its time ...\n");
}

void Terminal::Answer(std::string_view line) {
    if (line == "help")
        return Tell(Walk::Help() + "Anything else is typed where there is a field, and Enter sends it.\n");
    if (line == "look") {
        told_.clear();
        bars_.clear();
        heard_.clear();
        return TellScreen();
    }
    const Sections before = InFront(TextView::Sections());
    const std::string known = told_;
    try {
        line.empty() ? GoOn() : Walk::Take(line);
    } catch (const Error& error) {
        if (line.empty() || !Type(line)) return Tell(std::string(error.what()) + "\n");
        Tell("Enter sends it.\n");
    }
    const bool isHolding = Input::PrimaryHeld(), runsOn = isHolding && teller_->RunsOn();
    runsOn ? TellScreen() : Watch(before, /*awaitsNews=*/line.empty());
    if (!isHolding) return;
    InputQueue::CancelTouch();  // It was meant for reading, and touches nothing.
    if (runsOn) return;
    Walk::RunFor(kMomentAfterLift);
    if (PopupOf(InFront(TextView::Sections())) == PopupOf(before)) told_ = known;
    TellScreen();
}

// Nobody can watch a show here, so it is over before the screen is told.
void Terminal::Watch(const Sections& before, bool awaitsNews) {
    constexpr double kBetweenLooks = 0.25, kQuiet = 1.5, kLongestShow = 20, kLongestWait = 10, kLongestFight = 600;
    Sections front;
    std::set<std::string> known = NewsIn(before);
    double quiet = 0, passed = 0, longest = 0;
    bool hasLeft = false, leadsOn = false;
    do {
        Walk::RunFor(kBetweenLooks);
        if (teller_->RunsOn()) {
            awaitsNews = false;
            if (teller_->Asks()) break;
            quiet = passed = 0;
            longest = kLongestFight;
            continue;
        }
        const Sections sections = TextView::Sections();
        Hear(sections);
        front = InFront(sections);
        hasLeft |= PopupOf(front) != PopupOf(before);
        std::set<std::string> news = NewsIn(front);
        if (hasLeft || !std::ranges::includes(known, news)) awaitsNews = false;
        passed += kBetweenLooks;
        leadsOn = LeadsOn(front) && !Walk::IsAskingServer() && std::ranges::none_of(sections, IsAnswer);
        quiet = leadsOn && news == known ? quiet + kBetweenLooks : 0;
        known = std::move(news);
        longest = !leadsOn ? kLongestFight : awaitsNews ? kLongestWait : kLongestShow;
    } while (!Application::IsQuitRequested() && (quiet < kQuiet || awaitsNews) && passed < longest);
    TellPassed();
    if (hasLeft) told_.clear();
    TellScreen();
}

// What could be read on a notice or a popup is told afterwards, if it has gone by then.
void Terminal::Hear(const Sections& sections) {
    std::set<std::string> lines;
    const auto note = [&](const TextView::Section& section) {
        for (std::string& line : Strings::Lines(section.said)) {
            const bool isHeard = section.passes && !IsAnswer(section) && heard_.contains(line);
            if (lines_.contains(line) && !isHeard && std::ranges::count(passing_, line) == 0) passing_.push_back(line);
            lines.insert(std::move(line));
        }
    };
    for (const TextView::Section& section : sections) {
        if (section.passes) note(section);
    }
    for (const TextView::Section& section : InFront(sections)) {
        if (section.popup && !BattleSpeed::IsRepeating()) note(section);
    }
    lines_ = std::move(lines);
}

void Terminal::TellPassed() {
    std::string known = told_;
    for (const TextView::Section& section : TextView::Sections()) known += section.said + section.words;
    known = TextView::LettersOf(known);
    for (const std::string& line : std::exchange(passing_, {})) {
        if (Strings::Contains(known, TextView::LettersOf(line))) continue;
        Tell(line + "\n");
        heard_.insert(line);
    }
}

void Terminal::TellScreen() {
    const Sections sections = TextView::Sections(), front = InFront(sections);
    const auto offers = [](const TextView::Section& section) { return !section.choices.empty(); };
    const bool isTalk = std::ranges::none_of(front, offers);
    const bool isLed = std::ranges::any_of(front, &TextView::Section::pointsBehind);
    for (const TextView::Section& section : sections) {
        if (section.passes) {
            for (const std::string& line : Strings::Lines(section.words)) {
                if (heard_.insert(line).second) Tell(line + "\n");
            }
            for (std::string& line : Strings::Lines(section.said)) heard_.insert(std::move(line));
            continue;
        }
        const bool isDue = section.isAside && !isTalk && (!isLed || offers(section));
        std::string words = WithoutClocks(section.words);
        if (isDue && std::exchange(bars_[section.object], words) != words) Tell(section.words);
    }
    const auto isKnown = [&](const TextView::Section& section) {
        return Strings::Contains(told_, WithoutClocks(section.words));
    };
    const bool isSameScreen = std::ranges::all_of(front, isKnown);
    for (const TextView::Section& section : front) {
        if (!Battle::Instance()) {  // Where a tap changes little of a long screen.
            const std::vector<std::string> lines = Strings::Lines(section.words);
            std::vector<std::string> news = lines;
            std::erase_if(news,
                          [this](auto& line) { return Strings::Contains(told_, "\n" + WithoutClocks(line) + "\n"); });
            const bool isOther = 2 * news.size() > lines.size();
            for (const std::string& line : isOther ? lines : news) Tell(line + "\n");
        } else if (!isSameScreen && (offers(section) || !isKnown(section))) {
            Tell(section.words);
        }
    }
    told_ = WordsOf(front);
}

}  // namespace gh
