#pragma once

#include <string_view>
#include <vector>

#include "features/guides/GameGuideDB.h"
#include "ui/ScreenPart.h"

namespace gh {

// Fills a template of the game guide. Its children are off until the guide names them: `text` objects, and for heroes a
// button with a UnitIcon.
class GameGuideUI : public ScreenComponent<> {
public:
    void Show(const GameGuideDB::Guide& guide);

protected:
    GameObject* SwitchOn(std::string_view path);
    void ShowUnit(std::string_view path, GameGuideDB::GuideUnit unit);

private:
    std::vector<Ref<GameObject>> shown_;
};

// A row of the details: a stage, or a group of them, with the heroes most used there.
class GameGuideRow : public GameGuideUI {
public:
    void Show(const GameGuideDB::GuideListItem* row);
};

}  // namespace gh
