#include "engine/controls/UIManager.h"
#include "engine/text/Format.h"
#include "engine/view/Camera.h"
#include "engine/words/TextView.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

struct LabelsTest : EngineTest {};

TEST_F(LabelsTest, ALabelThatRepeatsItsPictureOrCountsItIsToldWithIt) {
    const struct {
        std::string_view picture, label, told;
    } cases[] = {
        {"Steel Sword, 3 stars, +3", "+3 Steel Sword", "Steel Sword, 3 stars, +3"},
        {"Gilded Scroll, 3 to 6 stars", "x5", "Gilded Scroll x5, 3 to 6 stars"},
        {"Gilded Scroll, 3 to 6 stars", "Gilded Scroll x5", "Gilded Scroll x5, 3 to 6 stars"},
        {"Heart Emerald", "Lv.6 Heart Emerald", "Heart Emerald, Lv.6"},
        {"Steel Sword, +6", "Attack +6%", "Steel Sword, +6  Attack +6%"},
        {"Steel Sword, +6", "+6", "Steel Sword, +6  +6"},  // That may be its attack.
        {"Crystal x5", "x10", "Crystal x5  x10"},
    };
    Camera& camera = *Make("Camera at=0,0,-100 camera size=360").GetComponent<Camera>();
    UIManager::Instance().SetCamera(camera, kAllLayers);
    for (const auto& [picture, label, told] : cases) {
        GameObject& root = Make(Format(R"(Row
            Icon     at=-100,0 sprite 80x80 says "{0}"
            Label    at=40,0 text "{1}" size=20)",
                                       picture, label));
        Step();
        EXPECT_EQ(TextView::Describe(), std::string(told) + "\n");
        root.DestroyImmediate();
    }
}

}  // namespace
}  // namespace gh
