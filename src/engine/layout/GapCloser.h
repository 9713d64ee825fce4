#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace gh {

// Keeps a row or a column of a template closed up while code hides some of its members: the word `closeup`.
// An object that code or a clip has moved is left where it is.
class GapCloser : public Component {
public:
    // The direction leads from one member to the next. Of the room that is set free, a share lies before the members.
    void SetLine(Vector2 direction, float shareBefore);
    // A member takes this much of the line, its gap included, and is shown while one of its objects is.
    void AddMember(float length, const std::vector<GameObject*>& objects);

    void CloseUp();
    void Open();                               // All members go where they are when all are shown.
    void CloseUpLike(const GapCloser& other);  // In the places and lengths of another layout.

    void OnEnable() override { CloseUp(); }
    void Fields(FieldList& field) override;

private:
    struct Member {
        float length = 0;
        size_t firstObject = 0, endObject = 0;
        float shift = 0;
    };

    bool IsShown(const Member& member) const;
    void Shift(Member& member, float shift);

    Vector2 direction_;
    float shareBefore_ = 0;
    std::vector<Member> members_;
    std::vector<Ref<GameObject>> objects_;
    std::vector<Vector2> homes_;
};

}  // namespace gh
