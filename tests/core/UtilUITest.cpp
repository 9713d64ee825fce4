#include "core/UtilUI.h"

#include "engine/controls/Button.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/controls/SpriteText.h"
#include "engine/view/Material.h"
#include "support/EngineTest.h"
#include "ui/LocalizedText.h"

namespace gh::Util {
namespace {

using UtilUITest = EngineTest;

TEST_F(UtilUITest, LabelShowsAndRemembersItsKey) {
    LocalizedText::Init("ENG");
    GameObject& row = Make("Row\n  Time text");
    const auto& label = row.Get<SpriteText>("Time");
    SetUITextById(&row, "Time", "Common_Days", 3);
    SetUITextById(nullptr, "Common_Days", 3);
    EXPECT_EQ(label.Text(), "3 d");
    EXPECT_EQ(label.localizedTextKey, "Common_Days");
    SetUITextById(&row, "Time", "");
    EXPECT_EQ(label.Text() + label.localizedTextKey, "");
}

TEST_F(UtilUITest, HidingSkipsInactiveObjectsButShowingAndDisablingDoNot) {
    GameObject& row = Make("Row\n  Name text\n  Buy off button");
    auto& buy = row.Get<Button>("Buy");
    HideAllChildren_Of_SpriteAndText(row, true);
    SetLayer_UI_Stuff(row, 5);
    EXPECT_EQ(std::pair(row.Get<SpriteText>("Name").hidden, buy.hidden), std::pair(true, false));
    EXPECT_EQ(std::tuple(row.layer, row.Get("Name").layer, row.Get("Buy").layer), std::tuple(0, 5, 0));

    buy.hidden = true;
    UnHideChildAll_Sprite_Text(row);
    SetEnableUIObjects(row, false);
    EXPECT_FALSE(buy.hidden || buy.controlIsEnabled());
}

TEST_F(UtilUITest, BatchTakesTheSpritesOfItsMaterialOnce) {
    GameObject& hud = Make("Hud batch\n  {Shared,Tinted,Foreign} sprite");
    const auto atlas = std::make_shared<Material>();
    atlas->name = "atlas";
    auto& batch = *hud.GetComponent<SpriteBatch>();
    auto &shared = hud.Get<Sprite>("Shared"), &tinted = hud.Get<Sprite>("Tinted");
    for (Renderer* renderer : std::initializer_list<Renderer*>{&batch, &shared, &tinted})
        renderer->SetSharedMaterial(atlas);
    tinted.OwnMaterial().color = Color::Red();
    RegisterInSpriteManager(batch, hud, 10);
    RegisterInSpriteManager(batch, hud, 10);
    EXPECT_THAT(batch.Sprites(), testing::UnorderedElementsAre(&shared, &tinted));
    EXPECT_EQ(shared.drawLayer, 10);
}

TEST_F(UtilUITest, ObjectIsPinnedOnlyOnce) {
    Make("Menu");
    const auto* placement = CreateEZScreenPlacement("Menu", true, HorizontalEdge::Right, VerticalEdge::Top);
    EXPECT_EQ(CreateEZScreenPlacement("Menu", true, HorizontalEdge::Left, VerticalEdge::Top), placement);
    EXPECT_EQ(placement->horizontal, HorizontalEdge::Right);
    EXPECT_EQ(CreateEZScreenPlacement("Nothing", true, HorizontalEdge::Left, VerticalEdge::Top), nullptr);
}

}  // namespace
}  // namespace gh::Util
