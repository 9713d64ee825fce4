#include "ui/widgets/BTSprite.h"

#include "engine/view/Texture.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

// A frame of 32 pixels: with borders of 8, a tile is 16 long.
class BTSpriteTest : public EngineTest {
protected:
    static BTSprite& Panel(const std::string& words) {
        auto& panel =
            Make("Panel BTSprite anchor=lower-left topLeftBorder=8,8 bottomRightBorder=8,8 " + words).Get<BTSprite>("");
        panel.SetTexture(Texture::Create("frame", 32, 32));
        return panel;
    }
    static Rect Quad(const Mesh& mesh, size_t i) {
        return Rect::Spanning(mesh.vertices.at(4 * i).XY(), mesh.vertices.at(4 * i + 2).XY());
    }
    static Rect Uv(const Mesh& mesh, size_t i) { return Rect::Spanning(mesh.uv.at(4 * i), mesh.uv.at(4 * i + 2)); }
};

TEST_F(BTSpriteTest, CoversItsAreaOnceWithCornersEdgesAndCentre) {
    const struct {
        std::string words;
        size_t quads;
        float area = 64 * 48;
    } cases[] = {
        {"", 5 * 4},
        {"stretchHorizontally", 3 * 4},
        {"stretchHorizontally stretchVertically", 9},
        {"hasCenter=false", 5 * 4 - 6, 64 * 48 - 48 * 32},
        {"tilingOffset=16,0", 5 * 4},
        {"tilingOffset=8,0", 6 * 4},
        {"tilingOffset=-8,0", 6 * 4},
        {"topLeftBorder=0,-5 bottomRightBorder=0,0", 2 * 2},
        {"topLeftBorder=16,16 bottomRightBorder=16,16", 9},
        {"sizePerTexel=0,0", 9},
    };
    for (const auto& c : cases) {
        const Mesh& mesh = Panel("64x48 " + c.words).Tiles();
        ASSERT_EQ(mesh.vertices.size(), 4 * c.quads) << c.words;
        float area = 0;
        for (size_t i = 0; i < c.quads; ++i) area += Quad(mesh, i).width * Quad(mesh, i).height;
        EXPECT_NEAR(area, c.area, 0.1) << c.words;
    }
}

TEST_F(BTSpriteTest, TheBorderKeepsItsSizeAndACutTileShowsItsPartOfThePicture) {
    BTSprite& panel = Panel("32x32 color=#FF0000");
    panel.width = 40;
    panel.UpdateSprite();
    const Mesh& mesh = panel.Tiles();
    EXPECT_EQ(Quad(mesh, 2), (Rect{32, 24, 8, 8}));
    EXPECT_EQ(Uv(mesh, 2), (Rect{0.75f, 0.75f, 0.25f, 0.25f}));
    EXPECT_THAT(mesh.colors, testing::Each(Color::Red()));

    panel.SetClipRect({12, 8, 4, 8});
    ASSERT_EQ(panel.Tiles().vertices.size(), 4);
    EXPECT_EQ(Uv(mesh, 0), (Rect{0.375f, 0.25f, 0.125f, 0.25f}));

    panel.SetTexture(nullptr);
    EXPECT_THAT(panel.Tiles().vertices, testing::IsEmpty());
}

TEST_F(BTSpriteTest, ButtonsAndListRowsTileAlike) {
    for (const std::string kind : {"BTButton", "BTListItem"}) {
        GameObject& control = Make("Control " + kind + " 64x48 topLeftBorder=8,8 bottomRightBorder=8,8");
        control.Get<Sprite>("").SetTexture(Texture::Create("frame", 32, 32));
        EXPECT_EQ(control.GetComponent<Tiled>()->Tiles().vertices.size(), 4 * 5 * 4) << kind;
    }
}

TEST_F(BTSpriteTest, TheWindingTurnsEveryTriangle) {
    BorderedTilingControlMirror sprite;
    sprite.Mirror(Panel("32x32 topLeftBorder=0,0 bottomRightBorder=0,0"));
    BorderedTilingSpriteMesh mesh;
    mesh.RebuildMesh(sprite);
    EXPECT_THAT(mesh.Quads().triangles, testing::ElementsAre(0, 3, 1, 3, 2, 1));
    mesh.SetWindingOrder(BorderedTilingSpriteMesh::Winding::CounterClockwise);
    EXPECT_THAT(mesh.Quads().triangles, testing::ElementsAre(0, 1, 3, 3, 1, 2));
}

}  // namespace
}  // namespace gh
