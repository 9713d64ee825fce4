#include "engine/view/Renderer.h"

#include "engine/view/Font.h"
#include "engine/view/TextMesh.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using RendererTest = EngineTest;

TEST_F(RendererTest, InstancesShareAMaterialUntilOneChangesIt) {
    GameObject& first = Make("Model mesh 10x10 tint=#FF0000 order=7");
    Renderer& hit = *first.GetComponent<Renderer>();
    const Renderer& other = *first.Instantiate().GetComponent<Renderer>();
    EXPECT_EQ(&hit.CurrentMaterial(), &other.CurrentMaterial());

    hit.OwnMaterial().color.a = -0.02f;
    Renderer& copy = *first.Instantiate().GetComponent<Renderer>();
    copy.OwnMaterial().color.g = 1;
    EXPECT_EQ(other.CurrentMaterial().color, Color::Red());
    EXPECT_EQ(hit.CurrentMaterial().color, (Color{1, 0, 0, -0.02f}));
    EXPECT_EQ(copy.CurrentMaterial().color, (Color{1, 1, 0, -0.02f}));
}

TEST_F(RendererTest, ATextMeshHangsOnItsAnchor) {
    const Bounds bounds =
        Make(R"(T textmesh "a\nlonger" fontSize=100 anchor=lower-right)").GetComponent<TextMesh>()->LocalBounds();
    EXPECT_EQ(bounds.Min(), (Vector3{-Font::Width("longer", 100), 0}));
    EXPECT_FLOAT_EQ(bounds.Max().y, 200 * Font::kLineHeight);
}

TEST(FontTest, WidthsAddUp) {
    EXPECT_FLOAT_EQ(Font::Width("Wi 한", 40),
                    Font::Width("Wi", 40) + Font::Advance(' ', 40) + Font::Advance(U'한', 40));
    EXPECT_GT(Font::Width("W", 40), Font::Width("i", 40));
    EXPECT_FLOAT_EQ(Font::Width("한", 40), 2 * Font::Width("é", 40));
    EXPECT_FLOAT_EQ(Font::Width("กี่", 40), Font::Width("ก", 40));
}

TEST(FontTest, EveryCornerOfAGlyphTellsItsCharacterAndWhetherItIsBold) {
    for (const char32_t character : {U'A', U'\u03FF', U'한', U'\U0010FFFF'}) {
        for (const FontStyle style : {FontStyle::Normal, FontStyle::Bold}) {
            const Glyph glyph = Font::GlyphOf(character, 40, style);
            for (const Vector2 corner : {glyph.uvBottomLeft, glyph.uvTopRight}) {
                EXPECT_EQ(Font::CharacterAt(corner), character);
                EXPECT_EQ(Font::StyleAt(corner), style);
            }
        }
    }
}

}  // namespace
}  // namespace gh
