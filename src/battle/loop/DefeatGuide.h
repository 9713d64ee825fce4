#pragma once

#include <memory>

#include "battle/loop/BattleMember.h"

namespace gh {

class GameObject;
class QFUnitInstance;

// After a lost battle: six buttons to the screens that make heroes stronger, lit where one of the squad could gain.
class DefeatGuide : public BattleMember {
public:
    using BattleMember::BattleMember;

    bool IsShowContentsGuideInLoseState() const;
    void Show();

private:
    void SetContentsGuideTextUI();
    void SetContentsGuideButtonFocus();
    void OnButton(int index);
    void OfferGameGuide(GameObject* icon);
    GameObject* ButtonOf(int index) const;
    GameObject* Group() const;

    std::shared_ptr<QFUnitInstance> filteredUnit;  // Whose gear the equipment screens open with.
};

}  // namespace gh
