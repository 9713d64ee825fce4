#include "engine/controls/UIManager.h"
#include "engine/view/Camera.h"
#include "engine/words/TextView.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

struct ReadingOrderTest : EngineTest {};

std::string Five(const std::string& lines) {
    return lines + lines + lines + lines + lines;
}

TEST_F(ReadingOrderTest, EachListIsReadBelowItsHeadingAndEachCardWhole) {
    const std::pair<const char*, std::string> cases[] = {
        {R"(Party
              Lenders    at=-300,200,-1 text "To borrow"
              Mine       at=300,200,-1 text "My heroes"
              Lent       at=-300,0 sprite 560x300
                {1..5}   text "Somebody's hero"
              Heroes     at=300,0 sprite 560x300
                {1..5}   text "One of my own"
              {Lent,Heroes}
                1        at=0,120,-1
                2        at=0,60,-1
                3        at=0,0,-1
                4        at=0,-60,-1
                5        at=0,-120,-1
                {1..5}/Level   at=200,0 text "Lv.20")",
         "To borrow\n" + Five("Somebody's hero  Lv.20\n") + "My heroes\n" + Five("One of my own  Lv.20\n")},
        {R"(Stats
              {1,2}      at=0,0 sprite 400x26 color=#00000070
                Name     at=-100,0,-1 text "Attack" size=30
                Value    at=100,0,-1 text "205" size=30 says "{0} points"
              1          at=0,14
              2          at=0,-14)",
         "Attack  205 points\nAttack  205 points\n"},
    };
    Camera& camera = *Make("Camera at=0,0,-100 camera size=360").GetComponent<Camera>();
    UIManager::Instance().SetCamera(camera, kAllLayers);
    for (const auto& [screen, told] : cases) {
        GameObject& root = Make(screen);
        Step();
        EXPECT_EQ(TextView::Describe(), told);
        root.DestroyImmediate();
    }
}

}  // namespace
}  // namespace gh
