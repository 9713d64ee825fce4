#pragma once

#include <optional>
#include <span>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace gh {

// On the object of whatever tells the player something for a while. It keeps all that the object shows off controls,
// texts, what the finger drags and more important bands, and if possible off figures: from where the template puts it,
// it makes way to the best place near by. Without one it waits out of sight, as it does while a fight needs the
// player's eyes.
//
//     Ticker   at=0,380,-7000 NoticeBand importance=2 margin=160
class NoticeBand : public Component {
public:
    int importance = 0;     // Lesser ones make way for it.
    float margin = 0;       // It stays so near the screen's upper or lower edge; 0 for anywhere.
    bool isAnswer = false;  // To the player, who waits for it: it shows in a fight too, and would rather cover a text.

    bool IsSeen() const { return way_ != kAway; }
    // Which of these sizes has a good place now, the first for preference; none if it must wait.
    std::optional<size_t> FindRoom(std::span<const Vector2> sizes) const;

    void OnEnable() override;
    void OnDisable() override;
    void Fields(FieldList& field) override;

private:
    friend class NoticeRoom;

    static constexpr Vector2 kAway{0, 9000};

    bool MayStand() const;
    bool Measure();  // Answers whether that has changed.
    void Move(Vector2 way);

    Rect extent_;         // Of what it shows, where the template puts it.
    Vector2 way_;         // From there.
    bool isNew_ = false;  // Until it shows all that it is to show.
};

}  // namespace gh
