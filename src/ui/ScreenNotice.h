#pragma once

#include "engine/base/Math.h"
#include "engine/words/Aside.h"

namespace gh {

// On the object of whatever tells the player something for a while. Each screen has one lane for all of them, in which
// they stand one below the other, the more important first. What finds no room waits out of sight.
//
//     Ticker   at=0,0,-7000 ScreenNotice importance=2
//
// The lane lies below the upper bar where the screen keeps that free (`NoticeRoom` of its state or popup), as the
// village, the maps and a fight do. Elsewhere it is the upper edge: over a dialog its middle, and on a screen the place
// of the title.
class ScreenNotice : public Aside {
public:
    int importance = 0;
    bool isAnswer = false;  // To the player, who waits for it: it is also seen in a fight and over a dialog.

    bool IsSeen() const { return hasRoom_ && MayStand(); }  // Ask before its time runs.
    bool HasRoomFor(Vector2 size) const;                    // Below the more important ones.
    static Rect Lane();                                     // Of the present screen, in the world.

    bool Passes() const override { return true; }
    void OnEnable() override;
    void OnDisable() override;
    void Fields(FieldList& field) override;

private:
    friend class NoticeLane;

    Rect Extent() const;  // Of what it shows.
    bool MayStand() const;

    bool hasRoom_ = true;
};

}  // namespace gh
