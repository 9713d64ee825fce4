#pragma once

#include <memory>

#include "features/heroes/screens/sheet/CardWatch.h"
#include "features/heroes/screens/sheet/SkillReader.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// The page with a hero's skills, of which it explains the chosen one. The hero hall and the collection both have it.
class SkillInfoTabPanel : public AbstractTabPanel {
public:
    void init(PopupState& owner) override;
    void init(AbstractTabPanel& owner) override;
    void open() override;
    void update() override;  // The choice returns to the first skill.
    void GameLoop() override;
    void destroy() override;

    std::shared_ptr<QFUnitInstance> SelectedUnit() const;  // Its owner's; may be none.
    bool IsCollection() const;

private:
    void internalInit();

    SkillReader skills_;
    CardWatch cardWatch_;
};

}  // namespace gh
