#include "engine/controls/Sprite.h"

#include "engine/controls/PackedSprite.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/view/Texture.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using SpriteTest = EngineTest;

TEST_F(SpriteTest, TakesTheSizeOfItsFrameUntilCodeSetsOne) {
    Sprite& sprite = Make("Icon sprite autoSize anchor=upper-left").Get<Sprite>("");
    EXPECT_FALSE(sprite.hasOwnSize);
    sprite.SetTexture(Texture::Create("atlas", 200, 100));
    sprite.SetPixelFrame({50, 0, 100, 25});
    EXPECT_EQ(sprite.frame, (Rect{0.25f, 0.75f, 0.5f, 0.25f}));
    EXPECT_EQ(sprite.LocalBounds().center, (Vector3{50, -12.5f, 0}));

    sprite.SetSize(-40, 30);
    sprite.SetPixelFrame({0, 0, 10, 10});
    EXPECT_EQ(sprite.Size(), (Vector2{-40, 30}));
}

TEST_F(SpriteTest, PlaysFramesAndEndsAsItsAnimationSays) {
    auto& flame = Make("Flame packed frames=a,b fps=10 loops=1 hideAtEnd").Get<PackedSprite>("");
    const auto play = [&] {
        flame.PlayAnimation(0);
        RunFor(0.05);
        std::string shown;
        for (int i = 0; i < 6; ++i, RunFor(0.1)) shown += flame.hidden ? "-" : flame.picture;
        return shown;
    };
    EXPECT_EQ(play(), "abab--");
    flame.animations[0].loopCount = FrameAnimation::kEndless;
    EXPECT_EQ(play(), "ababab");
}

TEST_F(SpriteTest, ABatchSortsTheSpritesThatAreLeft) {
    GameObject& root = Make("Hud batch\n  a sprite drawLayer=2\n  {b,c,d} sprite drawLayer=1");
    SpriteBatch& batch = root.Get<SpriteBatch>("");
    for (Sprite* sprite : root.GetComponentsInChildren<Sprite>()) batch.Add(*sprite);
    batch.Add(root.Get<Sprite>("b"));
    root.Get("c").DestroyImmediate();
    batch.Sort();

    std::string order;
    for (const Sprite* sprite : batch.Sprites()) order += sprite->IsManaged() ? sprite->Object().name : "?";
    EXPECT_EQ(order, "dba");
}

}  // namespace
}  // namespace gh
