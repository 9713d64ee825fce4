/*
 * Loads assets by path from a temporary content folder and checks caching, unloading, path rules,
 * error messages, joined text tables and asset lists. Each test writes its files first and then
 * asks Resources for them. Paths under Prefabs lead to the ui folder, those under Texts to texts,
 * and others to resources. A failed load gives null and leaves either a note in Missing or an
 * error that names the file.
 */
#include "engine/assets/Resources.h"

#include "engine/animation/AnimationClip.h"
#include "engine/assets/TextAsset.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Folders.h"
#include "engine/base/Missing.h"
#include "engine/codes/Png.h"
#include "engine/controls/Sprite.h"
#include "engine/device/Screen.h"
#include "engine/io/Files.h"
#include "engine/scene/Template.h"
#include "engine/view/Font.h"
#include "engine/view/Material.h"
#include "engine/view/Texture.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

class ResourcesTest : public EngineTest {
protected:
    // Points the content folder at the temporary one, which as a member is already there when this
    // body runs.
    ResourcesTest() { Folders::Get().content = content_.Path(); }
    void Write(const std::string& path, std::string_view text) { Files::WriteText(content_.Path() / path, text); }

private:
    TempFolder content_;
};

TEST_F(ResourcesTest, GivesTheSameObjectUntilItIsUnloaded) {
    // A use with a full path starts at Prefabs, while the bare name Badge is found beside the file
    // that uses it.
    Write("ui/Lists/Row.ui", "Row use=Prefabs/Frame\n  Mark use=Badge");
    Write("ui/Lists/Badge.ui", "Badge\n  Count");
    Write("ui/Frame.ui", "Frame\n  Edge");
    const auto row = Resources::Load<Template>("Prefabs/Lists/Row");
    ASSERT_TRUE(row);
    EXPECT_TRUE(row->Root().Find("Edge") && row->Root().Find("Mark/Count"));

    // The weak pointer keeps nothing alive, so it shows that UnloadUnused drops Frame, even though
    // Row was built from it. Row stays because the test holds it.
    const std::weak_ptr unused = Resources::Load<Template>("Prefabs/Frame");
    Resources::UnloadUnused();
    EXPECT_TRUE(unused.expired());
    EXPECT_EQ(Resources::Load<Asset>("Prefabs/Lists/Row"), row);
    // Unload forgets the asset even while it is held, so the next load builds a new object and row
    // keeps the old one.
    Resources::Unload(*row);
    EXPECT_NE(Resources::Load<Template>("Prefabs/Lists/Row"), row);

    // A provided object goes before the file: Frame.ui still exists, but row is given.
    Resources::Provide("Prefabs/Frame", row);
    EXPECT_EQ(Resources::Load<Template>("Prefabs/Frame"), row);
}

TEST_F(ResourcesTest, AScreenIsLaidOutAnewForAnotherShapeOfDisplay) {
    Write("ui/Hall.ui", "Hall display=1920x960 sprite");
    Write("ui/Door.ui", "Door sprite");
    // Asks Resources afresh on each call, so a template laid out for an earlier display would show
    // up as a wrong width.
    const auto widthOfHall = [] { return Resources::Load<Template>("Prefabs/Hall")->Root().Get<Sprite>("").width; };
    const auto door = Resources::Load<Template>("Prefabs/Door");
    for (const float width : {1428, 1706, 1920}) {
        Screen::SetRoom({width, 960});
        EXPECT_EQ(widthOfHall(), width);
    }
    // The width follows the room up to the 1920 given in the description and no further. Door
    // names no display, so it stays the same object through all four changes.
    Screen::SetRoom({2400, 960});
    EXPECT_EQ(widthOfHall(), 1920);
    EXPECT_EQ(Resources::Load<Template>("Prefabs/Door"), door);
}

TEST_F(ResourcesTest, GivesNoneForWhatIsAbsentOrOutsideTheContent) {
    Write("secret.txt", "key");
    Write("texts/Note.txt", "\xEF\xBB\xBFhello");
    EXPECT_EQ(Resources::Load<TextAsset>("Texts/Note")->Text(), "hello");
    // Climbing out with two dots, a slash at the end, a doubled slash and an empty path are
    // refused just like a file that is absent.
    for (const char* path : {"Texts/../secret", "../secret", "Texts/", "Texts//Note", "", "Texts/Gone"}) {
        EXPECT_FALSE(Resources::LoadOptional<TextAsset>(path)) << path;
    }
    EXPECT_FALSE(Resources::Load<Template>("Texts/Note"));
    // The failed optional loads leave no note. The one note comes from asking for a text as a
    // Template.
    EXPECT_THAT(Missing::Take(), ElementsAre("resources: Texts/Note"));
}

TEST_F(ResourcesTest, TellsWhereAFileIsBroken) {
    // Where a description or a list is broken, the error names the line. A template that uses
    // itself has to end in an error instead of building without end.
    const struct {
        const char *file, *text, *path, *error;
    } cases[] = {
        {"ui/Bad.ui", "Bad\n  Child nonsense", "Prefabs/Bad", "ui/Bad.ui:2: "},
        {"ui/Self/Loop.ui", "Loop use=Loop", "Prefabs/Self/Loop", "uses itself"},
        {"resources/A/a.list", "Fine font\nBad noise", "A/Bad", "A/a.list:2: "},
        {"resources/B/b.list", "Fine font\nBad sound long", "B/Bad", "B/b.list:2: "},
        {"resources/C/Bad.png", "no picture", "C/Bad", "C/Bad.png"},
    };
    for (const auto& [file, text, path, error] : cases) {
        Write(file, text);
        EXPECT_FALSE(Resources::Load<Asset>(path)) << path;
        EXPECT_THAT(TakeErrors(), Contains(HasSubstr(error)));
    }
}

TEST_F(ResourcesTest, JoinsTheFilesOfATextTable) {
    Write("texts/UI_str/Arena.txt", "# The arena\nWin|Victory\n\nOk|OK\r\nBad|a|b\n");
    Write("texts/UI_str/Shop.txt", "KEY|KOR|ENG\nBuy|구매|Buy\nOk|확인|Fine");
    // Columns are matched by name and come in the order first met, so ENG stays ahead of KOR. For
    // a repeated key the first value wins and later files fill only the gaps: Ok keeps OK from
    // Arena and gains its KOR text from Shop, while Fine is dropped.
    EXPECT_EQ(Resources::Load<TextAsset>("Texts/UI_str")->Text(),
              "KEY|ENG|KOR\nWin|Victory\nOk|OK|확인\nBuy|Buy|구매\n");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Arena.txt:5: ")));

    // A file and a folder may share a table's name. The file is read first, so its Gift stands.
    Write("texts/more/post_str.txt", "KEY|ENG\nGift|A gift");
    Write("texts/more/post_str/Arena.txt", "Gift|Another\nPrize|A prize");
    EXPECT_EQ(Resources::Load<TextAsset>("Texts/more/post_str")->Text(), "KEY|ENG\nGift|A gift\nPrize|A prize\n");
}

TEST_F(ResourcesTest, AListDescribesManyAssets) {
    Write("resources/Art/Dot.png", AsText(Png::Encode({1, 2, {255, 0, 0, 255, 0, 0, 0, 255}})));
    // The braces make three sounds of one line. Two assets may share the name Sky, since the type
    // asked for tells them apart, and Dot is found in the list's own folder.
    Write("resources/Art/art.list", R"(
Hit_{1..3}  sound 0.4
Sky         texture 512x256 color=#FF0000
Sky         material texture=Dot queue=3000
Round       font
Blink       clip 0.5 loop Done@0.5
)");
    EXPECT_EQ(Resources::Load<AudioClip>("Art/Hit_3")->length, 0.4f);
    EXPECT_EQ(Resources::Load<Texture>("Art/Sky")->Sample({}), Color::Red());
    // The picture is one pixel wide and two high, red above black. A sample at height 1 gives red,
    // so heights are counted from the bottom.
    EXPECT_EQ(Resources::Load<Material>("Art/Sky")->mainTexture->Sample({0, 1}), Color::Red());
    EXPECT_EQ(Resources::Load<Font>("Art/Round")->name, "Round");
    EXPECT_EQ(Resources::Load<AnimationClip>("Art/Blink")->Events().size(), 1u);

    // The two textures are Dot and Sky. Nothing in the test holds them any longer, so both go, Dot
    // along with the material that used it.
    EXPECT_EQ(Texture::AllLoaded().size(), 2u);
    Resources::UnloadUnused();
    EXPECT_TRUE(Texture::AllLoaded().empty());
}

}  // namespace
}  // namespace gh
