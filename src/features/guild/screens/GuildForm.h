#pragma once

#include <cstdint>
#include <string_view>

#include "features/guild/GuildInfo.h"
#include "ui/ScreenPart.h"

namespace gh {

struct GeneralProtocol;

// What the founding of a guild and its settings ask alike: a text or two, who may join, and the emblem. It is a part of
// the panel that has the children "Introduction" and perhaps "Notice" (style .guild-text), "JoinCondition"
// (.guild-condition) and "Emblem" (.guild-emblem).
class GuildForm : public ScreenComponent<> {
public:
    // A text with its field and its length.
    struct TextRow {
        std::string_view path, tooLongKey;
        std::string GuildInfo::* text;
        int32_t GeneralProtocol::* mostBytes;
    };
    static const TextRow kIntroduction, kNotice;

    GuildInfo guild;  // As the player wants it.

    void Show(const GuildInfo& start);
    void SetJoinType(GuildState::GUILD_JOIN_TYPE type);
    // Takes the text from its field. What cannot stay is taken out of it, and the player is told; then the answer is
    // false, for the player should read the text again before it is sent.
    bool TakeText(const TextRow& row);

private:
    void ShowText(const TextRow& row);
    void ShowLength(const TextRow& row) const;
    void SetMark(int32_t mark);
    void StepJoinType(int32_t step);
};

}  // namespace gh
