/*
 * Checks how icons get from atlas descriptions onto sprites. Descriptions are parsed into frame
 * tables, which are kept by icon type; a type and an id then pick the frame and material for an
 * existing sprite or a newly made object. The tables are shared by the whole game, so some tests
 * clear or reload them through routines before they look anything up. Others provide small atlases
 * of their own as named resources, which must be in place before the template that names them is
 * shown.
 */
#include "ui/widgets/ZORIconCreater.h"

#include "WidgetTest.h"
#include "app/ContentsManager.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "engine/animation/Animation.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Missing.h"
#include "engine/controls/Sprite.h"
#include "engine/view/Texture.h"
#include "net/QFServerManager.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/widgets/ZOR_SMSprite_Connector.h"

namespace gh {
namespace {

using Icons = ZORIconCreater;
using ZORIconCreaterTest = WidgetTest;

// Hero pictures are spread over two atlases, so a lookup by id alone has to try both; 20001, for
// example, is not in HERO but is found in HERO2.
constexpr Icons::ZOR_TYPE kHeroTypes[] = {Icons::HERO, Icons::HERO2};

std::shared_ptr<TextAsset> Description(std::string_view text) {
    return std::make_shared<TextAsset>(Bytes(text.begin(), text.end()));
}

TEST_F(ZORIconCreaterTest, EveryTypeHasAnAtlasWithTheIconsOfTheSampleData) {
    // Of the types 0 to 23, only 21 has no atlas.
    for (int type = 0; type <= 23; ++type) EXPECT_EQ(Icons::IsValidZOR(Icons::ZOR_TYPE(type)), type != 21) << type;
    std::map<int32_t, Color> colours;  // A hero's picture tells its element.
    for (const auto& [id, row] : Game::RSC().unit->dic) {
        const GameObject* icon = Icons::ZORArrayIconCreate(kHeroTypes, nullptr, 1, 1, 0, row.img_id);
        ASSERT_TRUE(icon) << id;
        const Color colour = icon->Get<Sprite>("").framePlate;
        // try_emplace stores the colour of the first hero with an attribute and returns that
        // stored one for later heroes, so they are compared with the first.
        EXPECT_EQ(colours.try_emplace(row.attribute, colour).first->second, colour) << id;
    }
    for (const auto& [id, row] : Game::RSC().equipment->dic)
        EXPECT_TRUE(Icons::IsValidId(Icons::EQUIPMENT, row.img_id)) << id;
}

TEST_F(ZORIconCreaterTest, AMissingAtlasDoesNotHoldUpTheStart) {
    Icons::ClearZORInfo();
    for (const char* folder : {"Prefabs/Nowhere/", "Texts/"}) {
        // The routine has to end within StartRoutine even when the folder holds no usable atlas;
        // one that kept waiting would still be running here.
        EXPECT_FALSE(Game::Instance()->StartRoutine(Icons::AddZORInfo(Icons::PET, folder)).IsRunning());
        EXPECT_FALSE(Icons::IsValidZOR(Icons::PET));
    }
    Missing::Take();

    // On the second pass PET is already loaded and the folder is another one, yet pet 30001 must
    // still be found.
    for (const char* folder : {"Prefabs/PetIcons/", "Prefabs/Rune/"}) {
        Game::Instance()->StartRoutine(Icons::AddZORInfo(Icons::PET, folder));
        EXPECT_TRUE(Icons::IsValidId(Icons::PET, 30001));
    }
}

TEST_F(ZORIconCreaterTest, SetsAFrameOrLeavesThePicture) {
    GameObject& row = Show("Row\n  Icon sprite 10x10");
    const auto& sprite = row.Get<Sprite>("Icon");
    EXPECT_FALSE(Icons::SetZORIconByPath(Icons::RUNE, &row, "Icon", 102, 64, 48));
    EXPECT_FALSE(Icons::SetForcedZORIcon(Icons::RUNE, nullptr, 102, 64, 48));

    // The same sprite and arguments that failed without forcing succeed here.
    EXPECT_TRUE(Icons::SetForcedZORIconPath(Icons::RUNE, &row, "Icon", 102, 64, 48));
    EXPECT_EQ(sprite.SharedMaterial(), Icons::GetZORMaterial(Icons::RUNE));
    // frame.x is a fraction of the texture's width, so multiplying by the width gives the frame's
    // left edge in pixels.
    EXPECT_FLOAT_EQ(sprite.frame.x * static_cast<float>(sprite.CurrentTexture()->width), 128);

    // An unknown name hides the sprite but keeps its last picture and its 64x48 size; the 1x1
    // passed here is not applied.
    EXPECT_FALSE(Icons::SetZORIcon(Icons::RUNE, &sprite.Object(), "none", 1, 1, true));
    EXPECT_TRUE(sprite.hidden);
    EXPECT_EQ(sprite.picture, "102.png");
    EXPECT_EQ(sprite.Size(), (Vector2{64, 48}));
}

TEST_F(ZORIconCreaterTest, MakesAnObjectOnlyForAnIconThatItCanShow) {
    GameObject& parent = Show("Parent");
    const std::shared_ptr<const AnimationClip> clips[] = {AnimationClip::Create("Blink", 1)};
    EXPECT_FALSE(Icons::ZORIconCreate(Icons::HERO, &parent, 64, 64, 0, 20001));
    // An empty clip list is refused as well, and neither failed call may leave a child under the
    // parent.
    EXPECT_FALSE(Icons::ZORIconCreateAni(Icons::HERO, &parent, 64, 64, 0, 10001, {}));
    EXPECT_EQ(parent.ChildCount(), 0);

    // The new object is named after the icon's id, which is how the lines below find it, and 9
    // becomes its layer.
    EXPECT_TRUE(Icons::ZORArrayIconCreateAni(kHeroTypes, &parent, 64, 64, 9, 20001, clips));
    EXPECT_EQ(parent.Get<Sprite>("20001").SharedMaterial(), Icons::GetZORMaterial(Icons::HERO2));
    EXPECT_EQ(parent.Get("20001").layer, 9);
    EXPECT_TRUE(parent.Get<Animation>("20001").HasClip("Blink"));
}

TEST_F(ZORIconCreaterTest, AnItemHasOneGlowOfOneColour) {
    GameObject& item = Show("Item");
    Icons::CreateGlow(Icons::GLOW_TYPE::BLUE, &item);
    EXPECT_THAT(item.GetComponentsInChildren<Sprite>(), testing::ElementsAre(item.Find<Sprite>("glow/BLUE")));
    // The zero value of the enum, given to an item that already glows blue, must leave one child
    // with no sprite under it.
    Icons::CreateGlow(Icons::GLOW_TYPE{}, &item);
    EXPECT_EQ(item.ChildCount(), 1);
    EXPECT_THAT(item.GetComponentsInChildren<Sprite>(), testing::IsEmpty());
}

TEST_F(ZORIconCreaterTest, ReadsDescriptionsWithoutBlanksAndBackslashes) {
    // The raw string passes the backslash on to the parser, where "a \b.png" becomes "ab.png". The
    // entry "odd" is a number instead of an object and must not spoil the rest of the table.
    // Lookups respect case, and text that is cut off gives no table at all.
    const auto table = ZOR_SMSprite_Connector::MakeZOR(*Description(
        R"({"frames": {"a \b.png": {"frame": {"x": 1, "w": 3}, "rotated": true}, "odd": 5}, "meta": {"scale": 2}})"));
    ASSERT_TRUE(table && table->FindFrame("ab.png"));
    EXPECT_EQ(table->FindFrame("ab.png")->m_Frame.w, 3);
    EXPECT_TRUE(table->FindFrame("ab.png")->m_Rotated);
    EXPECT_FALSE(table->FindFrame("AB.png"));
    EXPECT_EQ(table->m_MetaData.mScale, 2);
    EXPECT_FALSE(ZOR_SMSprite_Connector::MakeZOR(*Description(R"({"frames": {)")));
}

TEST_F(ZORIconCreaterTest, TheLastSpriteOfAnAtlasLetsItsPictureGo) {
    const auto material = std::make_shared<Material>();
    material->mainTexture = Texture::Create("Title", 64, 64);
    Resources::Provide("Title", material);
    Resources::Provide("Frames", Description(R"({"frames": {"logo.png": {"frame": {"w": 32, "h": 32}}}})"));
    GameObject& first = Show(
        "Logo sprite ZOR_UISprite_Connector imageName=logo.png globalSize=40x10 pixelToUnit=2 globalMaterial=Title "
        "globalFrames=Frames");
    GameObject& second = first.Instantiate();
    Step();
    // The size is globalSize times pixelToUnit: 40 * 2 = 80 by 10 * 2 = 20.
    EXPECT_EQ(second.Get<Sprite>("").Size(), (Vector2{80, 20}));
    // Two sprites share the material, so the texture must outlive the first and go with the
    // second. The test's own pointer keeps the material itself alive for the last check.
    first.DestroyImmediate();
    EXPECT_TRUE(material->mainTexture);
    second.DestroyImmediate();
    EXPECT_FALSE(material->mainTexture);
}

TEST_F(ZORIconCreaterTest, ATemplateMayNameTheFirstPictureOfAnIcon) {
    Resources::Provide("Keys", std::make_shared<Material>());
    Resources::Provide("Frames", Description(R"({"frames": {"key.png": {"frame": {"w": 32, "h": 16}}}})"));
    GameObject& icon = Show("Icon sprite ZOR_SMSprite_Connector imageName=key.png material=Keys frameAsset=Frames");
    // The template gives no size, so the sprite takes that of its frame, 32x16.
    EXPECT_EQ(icon.Get<Sprite>("").Size(), (Vector2{32, 16}));

    Icons::SetZORIcon(Icons::RUNE, &icon, 102, 64, 48);
    // A copy must keep the picture set at run time and not fall back to key.png from the template.
    EXPECT_EQ(icon.Instantiate().Get<Sprite>("").picture, "102.png");
}

TEST_F(ZORIconCreaterTest, ChinaHasAtlasesOfItsOwn) {
    QFServerManager::SetServer(SERVER_TYPE::REAL_SERVER_CHINA);
    UserDataManager::CommonData().currentLanguage.Set("CHI");
    // Server and language are set before this routine runs, because the atlases it loads depend on
    // them.
    Game::Instance()->StartRoutine(ContentsManager::SetupBundleCache());
    ASSERT_TRUE(Icons::IsValidZOR(Icons::SHOP_ICON) && Icons::IsValidZOR(Icons::RUNE));
    EXPECT_THAT(Icons::GetZOR(Icons::SHOP_ICON)->m_MetaData.mImage, testing::HasSubstr("_vorad"));
}

TEST_F(ZORIconCreaterTest, ASettingShowsItsIconInTheSpritesOwnPlace) {
    const auto& banner = Show("Banner sprite 200x90 anchor=upper-left ZOR_Setting imageName=1").Get<Sprite>("");
    banner.Object().SendMessage("LoadTexture");
    EXPECT_TRUE(banner.CurrentTexture());
    // The sprite hangs from its upper left corner, so the centre of 200x90 lies at 200 / 2 = 100
    // and -90 / 2 = -45.
    EXPECT_EQ(banner.LocalBounds().center, (Vector3{100, -45, 0}));
    banner.Object().SendMessage("RemoveTexture");
    EXPECT_FALSE(banner.CurrentTexture());
}

}  // namespace
}  // namespace gh
