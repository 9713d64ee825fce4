#pragma once

#include <string_view>

#include "engine/base/Math.h"
#include "engine/controls/ListItemContainer.h"
#include "features/runes/screens/RuneStatBtn.h"

namespace gh {

class QFRuneInstance;
class ScrollList;

// One of a rune's options in a list: its name with its level, and below that what it does.
class RuneTextListItemContainer : public ListItemContainer {
public:
    using STAT_STATE = RuneStatBtn::STAT_STATE;

    // Of the options, by STAT_STATE, and of what they can still become.
    static constexpr Color kColors[] = {Color::FromBytes(208, 235, 165), Color::FromBytes(247, 205, 165),
                                        Color::FromBytes(211, 186, 238)},
                           kLater = Color::FromBytes(199, 193, 190);

    void Init(STAT_STATE type, std::string_view name, std::string_view effect, float width);

    // These take the place of the list's rows.
    static void ShowOptions(ScrollList& list, const QFRuneInstance& rune);                  // All that it has.
    static void ShowOption(ScrollList& list, STAT_STATE type, const QFRuneInstance& rune);  // One, as it is now.
    static void ShowOption(ScrollList& list, STAT_STATE type, std::string_view name, std::string_view effect);
};

}  // namespace gh
