#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace gh {

// Keeps objects of changing widths, such as a name and its marks, together in one group that is centred on its object.
//
//     Title   AlignCenterObjects objects=Mark,Text_Name spacing=8
class AlignCenterObjects : public Component {
public:
    // Which objects take no place: none, those that are inactive themselves, or also those under an inactive parent.
    enum class HideType { None, Self, All };

    float ObjectSpacing = 0;
    bool vertical = false;      // A column from the top down instead of a row.
    bool isForcedStop = false;  // It does not lay its objects out when it starts.

    int ListCount() const { return static_cast<int>(objects_.size()); }
    void ClearList() { objects_.clear(); }
    void AddObject(GameObject* object);
    void UpdatePosition(HideType hideType);

    void Start() override;
    void Fields(FieldList& field) override;

private:
    std::vector<Ref<GameObject>> objects_;
};

}  // namespace gh
