#pragma once

#include <string_view>

#include "engine/base/Math.h"
#include "ui/ScreenPart.h"

namespace gh {

class ScrollList;
class UIDynamicLabel;

// The lines of a chat channel, the newest last.
class ChatHistory : public ScreenComponent<> {
public:
    static constexpr int MaxChatHistoryCount = 100;  // One more is kept until the next comes.

    struct Line {
        std::string_view text;
        std::string_view underline = {};  // These words of the text.
        Color underlineColor = Color::Clear();
        bool isByPlayer = false;  // What a player has said, with a badge in front of it, instead of the game.
    };

    // The new row, whose control "Button" lies over all of it and is off. Whoever reads older lines goes on reading
    // them.
    GameObject* Add(const Line& line);
    void ScrollToEnd();
    void SetWindow(float top, float height);

private:
    ScrollList& List() const;
    void DropOldest();
    void Underline(GameObject& row, const UIDynamicLabel& message, const Line& line) const;
};

}  // namespace gh
