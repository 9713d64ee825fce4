#include "play/Terminal.h"

#include <algorithm>
#include <chrono>
#include <iostream>
#include <set>

#include "engine/base/Time.h"
#include "engine/device/Application.h"
#include "engine/input/Finger.h"
#include "engine/text/Strings.h"
#include "play/Pace.h"
#include "play/Walk.h"

namespace gh {
namespace {

using Clock = std::chrono::steady_clock;
using Sections = std::vector<TextView::Section>;

// What makes a screen another one: what can be tapped, and what can be read where nothing flies about.
std::set<std::string> NewsIn(const Sections& sections) {
    std::set<std::string> news;
    const bool hasFigures = std::ranges::any_of(sections, &TextView::Section::hasFigures);
    for (const TextView::Section& section : sections) {
        if (section.isAside) continue;
        news.insert(section.choices.begin(), section.choices.end());
        if (!hasFigures) news.insert(section.texts.begin(), section.texts.end());
    }
    return news;
}

bool LeadsOn(const Sections& sections) {
    return std::ranges::any_of(sections,
                               [](const auto& section) { return !section.isAside && !section.choices.empty(); });
}

}  // namespace

Terminal::Terminal() : teller_([](std::string_view deed) { std::cout << TextView::Printable(deed) << '\n'; }) {}

void Terminal::Play() {
    std::cout << "Enter goes on. Type the number of what you want to tap, or its name. \"help\" tells more, \"quit\" "
                 "ends.\n";
    Watch(/*awaitsNews=*/false);
    while (!Application::IsQuitRequested()) {
        TellScreen();
        std::cout << "> ";
        const auto asked = Clock::now();
        std::string line;
        if (!std::getline(std::cin, line)) break;
        Time::SkipRealtime(std::chrono::duration<double>(Clock::now() - asked).count());
        Answer(Strings::Trim(line));
    }
    std::cout << '\n';
}

void Terminal::Answer(std::string_view line) {
    try {
        if (line.empty()) return GoOn();
        if (line == "help") {
            std::cout << Walk::Help();
            return;
        }
        if (line == "look") return told_.clear();
        Walk::Take(line);
    } catch (const Error& error) {
        std::cout << error.what() << '\n';
    }
    Watch(/*awaitsNews=*/false);
}

void Terminal::GoOn() {
    if (const auto hint = TextView::HintPoint()) Finger::TapAt(*hint);
    Watch(/*awaitsNews=*/true);
}

// Nobody can watch a show here, so it is over before the screen is told.
void Terminal::Watch(bool awaitsNews) {
    constexpr double kBetweenLooks = 0.25, kQuiet = 1.5, kLongestShow = 20, kLongestWait = 10, kLongestFight = 600;
    double quiet = 0, shown = 0, waited = 0;
    std::set<std::string> known = NewsIn(TextView::Sections());
    while (!Application::IsQuitRequested()) {
        Walk::RunUntil(kBetweenLooks, [this] { return teller_.Look(), false; });
        if (teller_.RunsOn()) continue;
        const Sections sections = TextView::Sections();
        Hear(sections);
        std::set<std::string> news = NewsIn(sections);
        if (!std::ranges::includes(known, news)) awaitsNews = false;
        quiet = news == known && LeadsOn(sections) && !Walk::IsAskingServer() ? quiet + kBetweenLooks : 0;
        known = std::move(news);
        if (awaitsNews) {
            waited += kBetweenLooks;
            if (waited > (teller_.RunsOn() ? kLongestFight : kLongestWait)) return;
            continue;
        }
        shown += kBetweenLooks;
        if (quiet >= kQuiet || (shown >= kLongestShow && LeadsOn(sections))) return;
    }
}

// What comes and goes by itself is told as it comes, and once.
void Terminal::Hear(const Sections& sections) {
    std::map<const GameObject*, std::string> notices;
    for (const TextView::Section& section : sections) {
        if (!section.passes) {
            if (!section.isAside && !told_.contains(section.object)) passing_[section.object] = section.said;
            continue;
        }
        if (!section.said.empty() && notices_[section.object] != section.said) std::cout << section.said;
        notices[section.object] = section.said;
    }
    notices_ = std::move(notices);
}

void Terminal::TellScreen() {
    const Sections sections = TextView::Sections();
    for (const TextView::Section& section : sections) passing_.erase(section.object);
    for (const auto& [object, said] : std::exchange(passing_, {})) std::cout << said;

    std::cout << '\n';
    std::map<const GameObject*, std::string> told;
    for (const TextView::Section& section : sections) {
        const bool isKnown = section.choices.empty() && told_[section.object] == section.words;
        const bool wasHeard = section.passes && section.choices.empty();
        if (!isKnown && !wasHeard) std::cout << section.words;
        told[section.object] = section.words;
    }
    told_ = std::move(told);
    std::cout << '\n';
}

}  // namespace gh
