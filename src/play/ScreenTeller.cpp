#include "play/ScreenTeller.h"

#include <algorithm>
#include <regex>
#include <utility>

#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "engine/text/Strings.h"
#include "ui/ScreenNotice.h"

namespace gh {
namespace {

// That a clock goes on is no news, nor that some heroes can't be chosen beside the one just chosen. The repetitions are
// bounded, as std::regex takes a call for each, and a server's text may hold a long row of digits.
std::string Lasting(const std::string& words) {
    return std::regex_replace(words, std::regex(R"(\d{1,3}(:\d\d){1,2}| \(dimmed\))"), "");
}

// The ways on through several lists are called the same: each is told with the line that it follows.
std::vector<std::string> LinesWithWaysOn(const std::string& words) {
    static const std::regex wayOn(R"(\[\d{1,3} further \w{2,5}\])");
    std::vector<std::string> lines;
    for (std::string& line : Strings::Lines(words)) {
        if (!lines.empty() && std::regex_match(line, wayOn))
            lines.back() += "\n" + line;
        else
            lines.push_back(std::move(line));
    }
    return lines;
}

bool Offers(const TextView::Section& section) {
    return !section.choices.empty();
}

}  // namespace

bool ScreenTeller::IsAnswer(const TextView::Section& section) {
    const auto* notice = section.object->GetComponent<ScreenNotice>();
    return notice && notice->isAnswer;
}

void ScreenTeller::Hear(const TextView::Reading& screen) {
    std::set<std::string> lines;
    const auto hear = [&](const TextView::Section& section) {
        const bool isKnown = section.passes && !IsAnswer(section);
        for (std::string& line : Strings::Lines(section.said)) {
            const bool isNew = std::ranges::count(passing_, line, &Passing::line) == 0;
            if (lines_.contains(line) && !(isKnown && heard_.contains(line)) && isNew)
                passing_.push_back({section.popup, line, IsAnswer(section)});
            lines.insert(std::move(line));
        }
    };
    for (const TextView::Section& section : screen.aside) {
        if (section.passes) hear(section);
    }
    const Battle* battle = Battle::Instance();
    const bool isResult = battle && battle->state == BATTLE_STATE::RESULT;  // Something may soon lie over it.
    for (const TextView::Section& section : screen.front) {
        if ((section.popup || isResult) && !BattleSpeed::IsRepeating()) hear(section);
    }
    lines_ = std::move(lines);
}

std::string ScreenTeller::News() {
    const TextView::Reading screen = TextView::Read();
    const GameObject* popup = screen.Popup();
    const bool hasLeft = popup_ != popup || lasting_ != popup;
    if (hasLeft) std::erase_if(passing_, [this](const Passing& one) { return one.popup && one.popup == popup_; });
    std::string news = WhatHasPassed(screen);
    const Battle* battle = Battle::Instance();
    if (hasLeft || battle_ != battle) former_ = std::exchange(told_, {});
    battle_ = battle;
    popup_ = popup;
    lasting_ = popup;
    news += NewsAside(screen) + NewsInFront(screen.front);

    told_ = "\n";
    for (const TextView::Section& section : screen.front) told_ += Lasting(section.words + section.said) + "\n";
    return news;
}

void ScreenTeller::Forget() {
    told_.clear();
    bars_.clear();
    asides_.clear();
    heard_.clear();
}

std::string ScreenTeller::WhatHasPassed(const TextView::Reading& screen) {
    std::string known = told_ + former_, news;
    for (const Sections* sections : {&screen.aside, &screen.front}) {
        for (const TextView::Section& section : *sections) known += section.said + section.words;
    }
    known = TextView::LettersOf(known);
    const auto isKnown = [&](auto& phrase) { return Strings::Contains(known, TextView::LettersOf(phrase)); };
    for (const auto& [from, line, isAnswer] : std::exchange(passing_, {})) {
        if (!isAnswer && std::ranges::all_of(Strings::Split(line, "  "), isKnown)) continue;
        known += TextView::LettersOf(line);
        news += line + "\n";
        heard_.insert(line);
    }
    return news;
}

// While somebody talks or a lesson leads, only what can be tapped.
std::string ScreenTeller::NewsAside(const TextView::Reading& screen) {
    const bool isLed = std::ranges::none_of(screen.front, Offers) ||
                       std::ranges::any_of(screen.front, &TextView::Section::pointsBehind);
    std::string news;
    for (const TextView::Section& section : screen.aside) {
        if (section.passes) {
            for (const std::string& line : Strings::Lines(section.words)) {
                if (heard_.insert(line).second) news += line + "\n";
            }
            for (std::string& line : Strings::Lines(section.said)) heard_.insert(std::move(line));
        } else if (!isLed || Offers(section)) {
            bool isNew = false;
            const std::vector<std::string> phrases = Strings::Split(Strings::Trim(section.words), "  ");
            const std::vector<std::string> former = std::exchange(asides_[section.object], phrases);
            for (size_t i = 0; former.size() == phrases.size() && i < phrases.size(); ++i) {
                const std::string old = TextView::LettersOf(former[i]);
                if (old != TextView::LettersOf(phrases[i])) bars_.erase(old);  // A switch that may be turned back.
            }
            for (const std::string& phrase : phrases) {
                std::string words = Lasting(phrase);
                isNew |= std::exchange(bars_[TextView::LettersOf(phrase)], words) != words;
            }
            if (isNew) news += section.words;
        }
    }
    return news;
}

std::string ScreenTeller::NewsInFront(const Sections& front) const {
    const auto isKnown = [this](const TextView::Section& section) {
        return Strings::Contains(told_, Lasting(section.words));
    };
    std::string news;
    if (std::ranges::all_of(front, isKnown)) return news;
    for (const TextView::Section& section : front) {
        if (Battle::Instance() && !section.popup) {  // Its skills are all told again, whichever are ready.
            if (Offers(section) || !isKnown(section)) news += section.words;
            continue;
        }
        std::vector<std::string> lines = LinesWithWaysOn(section.words);
        const size_t count = lines.size();
        std::erase_if(lines, [this](auto& line) { return Strings::Contains(told_, "\n" + Lasting(line) + "\n"); });
        const bool isOther = 2 * lines.size() > count;  // Else a tap has changed a little of a long screen.
        news += isOther ? section.words : Strings::Join(lines, "\n") + (lines.empty() ? "" : "\n");
    }
    return news;
}

}  // namespace gh
