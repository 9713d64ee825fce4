#include "app/startup/TextureFileManager.h"

#include "app/startup/DeviceFilePathManager.h"
#include "data/GameCachePath.h"
#include "engine/controls/Sprite.h"
#include "engine/io/Files.h"
#include "engine/view/Texture.h"
#include "support/StartupTest.h"

namespace gh {
namespace {

using namespace testing;

class TextureFileManagerTest : public StartupTest {
protected:
    // The callback given in Ask holds the address of this Portrait, so the struct has to stay in
    // place while a request is open, even if its game object is destroyed.
    struct Portrait {
        GameObject& root = Make("Portrait sprite 64x64\n  Default sprite 64x64");
        Sprite& sprite = *root.GetComponent<Sprite>();
        int callbacks = 0;

        void Ask(const std::string& address, std::string_view name, bool forced = false) {
            TextureFileManager::SetTextureWithCache(&sprite, root.Find("Default"), address, name, forced,
                                                    [this] { ++callbacks; });
        }
        // Also checks on each call that exactly one of the two is visible, the default object or
        // the texture. A loaded texture carries the name it was asked under.
        std::string Shown() const {
            EXPECT_NE(root.Get("Default").ActiveSelf(), sprite.CurrentTexture() != nullptr);
            return sprite.CurrentTexture() ? sprite.CurrentTexture()->name : "default";
        }
    };

    TextureFileManagerTest() {
        RunToTitle();
        // Drops what the start itself asked for, so that the tests count their own fetches only.
        servers->content.TakeAsked();
    }

    std::string Photo(std::string_view name) const { return servers->content.PictureAddress(name); }
    std::vector<std::string> Fetched() {
        // The steps come first, since a request is still open until the game has run on.
        Step(5);
        return servers->content.TakeAsked();
    }
};

TEST_F(TextureFileManagerTest, FetchesAPhotoOnceUntilItChangesOrIsDamaged) {
    Portrait first, second;
    first.Ask(Photo("ada"), "7");
    second.Ask(Photo("ada"), "7");
    EXPECT_EQ(first.Shown(), "default");
    EXPECT_THAT(Fetched(), ElementsAre("ada"));
    EXPECT_EQ(second.callbacks, 1);
    // One fetch has served both sprites. Taking the picture off one must leave it on the other.
    second.sprite.SetTexture(nullptr);
    EXPECT_EQ(first.Shown(), "7");

    second.Ask(Photo("ada"), "7");
    EXPECT_EQ(second.Shown(), "7");
    EXPECT_THAT(Fetched(), IsEmpty());
    EXPECT_TRUE(PictureStore().Read("7", Photo("ada"))) << "the next run has it too";

    // Same address and name as the stored photo, so only the forced flag can cause this fetch.
    first.Ask(Photo("ada"), "7", true);
    EXPECT_THAT(Fetched(), ElementsAre("ada"));
    // The name is unchanged, but a new address under it counts as a new photo.
    first.Ask(Photo("ada2"), "7");
    EXPECT_THAT(Fetched(), ElementsAre("ada2"));
    // Spoils the stored file while its address still matches, so the content must be checked as
    // well.
    Files::WriteText(DeviceFilePathManager::internalPath() + "/Pictures/7.png", "half");
    first.Ask(Photo("ada2"), "7");
    EXPECT_THAT(Fetched(), ElementsAre("ada2"));

    // The picture file is sound again after the last fetch. Without a readable record of its
    // address it still does not count as stored.
    Files::WriteText(GameCachePath::GameCachePath_TextureInfoData(), "rubbish");
    EXPECT_FALSE(PictureStore().Read("7", Photo("ada2")));
}

TEST_F(TextureFileManagerTest, ALatePhotoLeavesASpriteThatIsGoneOrShowsAnotherAlone) {
    Portrait reused, gone;
    reused.Ask(Photo("bo"), "8");
    Fetched();
    // Photo 8 is stored by now and 7 is not, so 7 arrives after the sprite has moved on to 8.
    reused.Ask(Photo("ada"), "7");
    reused.Ask(Photo("bo"), "8");
    gone.Ask(Photo("ada"), "7");
    gone.root.DestroyImmediate();
    Fetched();
    EXPECT_EQ(reused.Shown(), "8");
    EXPECT_EQ(gone.callbacks, 0);
}

TEST_F(TextureFileManagerTest, TheDefaultPictureStaysWhenThereIsNoPhotoToBeHad) {
    // The damage lasts for as many attempts as a download makes, so no retry gets a sound copy.
    servers->content.BreakNext("ada", StandInContentServer::Mishap::Corrupt, Download::kAttempts);
    const std::pair<std::string, std::string> cases[] = {{Photo("ada"), "7"},
                                                         {servers->content.Address() + "/nothing", "7"},
                                                         {"", "7"},
                                                         {Photo("bo"), ""},
                                                         {Photo("bo"), "../7"}};
    for (const auto& [address, name] : cases) {
        Portrait portrait;
        portrait.Ask(address, name);
        // The photo "bo" does exist. An empty name or one that climbs out of the folder must be
        // refused before anything is fetched.
        EXPECT_THAT(Fetched(), Not(Contains("bo")));
        EXPECT_EQ(portrait.Shown(), "default") << address << " as " << name;
        EXPECT_EQ(portrait.callbacks, 0);
    }
}

TEST_F(TextureFileManagerTest, TheOldestPhotoMakesRoom) {
    PictureStore store;
    // The loop includes the limit itself and so keeps one picture too many: number 0, the first
    // one in, has to go and number 1 stays.
    for (size_t i = 0; i <= PictureStore::kMostPictures; ++i) store.Keep(std::to_string(i), "here", AsBytes("photo"));
    EXPECT_FALSE(Files::Exists(DeviceFilePathManager::internalPath() + "/Pictures/0.png"));
    EXPECT_TRUE(store.Read("1", "here"));
}

}  // namespace
}  // namespace gh
