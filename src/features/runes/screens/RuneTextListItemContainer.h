#pragma once

#include <string_view>

#include "engine/controls/ListItemContainer.h"

namespace gh {

class QFRuneInstance;
class ScrollList;

// One of a rune's options in a list: its name with its level, and below that what it does.
class RuneTextListItemContainer : public ListItemContainer {
public:
    enum class ATTRIBUTE_TYPE { POTENTIAL, BLESSING, CURSE };

    void Init(ATTRIBUTE_TYPE type, std::string_view name, std::string_view effect, float width);

    static void ShowOptions(ScrollList& list, const QFRuneInstance& rune);  // All that it has, in place of the rows.
};

}  // namespace gh
