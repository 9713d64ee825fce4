/*
 * Sets the changes in the server's record of currencies and goods against the numbers seen on the
 * screen. Read gathers texts, and TakeUntold compares the amounts with those of the call before,
 * then starts both afresh.
 */
#include "support/PurseWatch.h"

#include <cctype>
#include <cstdlib>
#include <utility>

#include "engine/text/Format.h"
#include "engine/words/TextView.h"
#include "standin/player/Player.h"

namespace gh {
namespace {

// For a number at the very start, at - 1 wraps to the largest size_t, which fails the bounds check
// and so counts as no digit.
bool IsPartOfNumber(const std::string& text, size_t at) {
    return at < text.size() && (std::isdigit(static_cast<unsigned char>(text[at])) || text[at] == ',');
}

// Finds whole numbers only: 500 is in "+500", but not in "1,500" or "5000".
bool Names(const std::string& text, const std::string& number) {
    for (size_t at = text.find(number); at != text.npos; at = text.find(number, at + 1)) {
        if (!IsPartOfNumber(text, at - 1) && !IsPartOfNumber(text, at + number.size())) return true;
    }
    return false;
}

}  // namespace

void PurseWatch::Read() {
    for (const std::string& text : TextView::Texts()) read_ += "\n" + text;
}

// Energy and points that come back by themselves say nothing of a deed.
PurseWatch::Amounts PurseWatch::Look() const {
    Amounts owned;
    server_.WithPlayer([&](const StandIn::Player& player) {
        for (const auto& [currency, amount] : player.purse) {
            if (!player.growing_since.contains(currency)) owned[currency] = amount;
        }
        // Stocks of the same type and id add up: 3 and 4 become 7.
        for (const StandIn::Goods& stock : player.stocks)
            owned[Format("{0} of {1}", static_cast<int32_t>(stock.type), stock.rsc_id)] += stock.amount;
    });
    return owned;
}

std::string PurseWatch::TakeUntold() {
    std::string untold;
    const Amounts before = std::exchange(owned_, Look());
    for (const auto& [name, amount] : owned_) {
        const auto known = before.find(name);
        // A name that is new counts from zero.
        const int64_t change = amount - (known == before.end() ? 0 : known->second);
        // The sign is left out of the search: a fall from 1,500 to 300 is looked for as "1,200".
        if (change != 0 && !Names(read_, Format("{0:N0}", std::abs(change))))
            untold += Format("{0} {1}{2:N0}; ", name, change > 0 ? "+" : "", change);
    }
    read_.clear();
    return untold;
}

}  // namespace gh
