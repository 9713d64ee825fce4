/*
 * Packs a small folder into one block of bytes and loads assets from it again. The same checks run
 * on a bundle from memory, from a file and straight from the folder, so the three sources have to
 * behave alike. The last test damages the packed bytes in each place and expects no bundle rather
 * than a broken one.
 */
#include "engine/assets/Bundle.h"

#include "engine/assets/TextAsset.h"
#include "engine/audio/AudioClip.h"
#include "engine/codes/Crc32.h"
#include "engine/io/Files.h"
#include "engine/scene/Template.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

class BundleTest : public EngineTest {
protected:
    BundleTest() {
        // Three kinds of source: a description, a plain text and a list that defines a sound. The
        // prefix given to Pack goes before their paths, so Model.ui is found as assets/hero/model.
        Files::WriteText(folder.Path() / "Model.ui", "Model");
        Files::WriteText(folder.Path() / "frame.json", "{}");
        Files::WriteText(folder.Path() / "Music/tracks.list", "3.Menu sound 60");
        packed = Bundle::Pack(folder.Path(), "assets/Hero/");
    }

    TempFolder folder;
    Bytes packed;
};

TEST_F(BundleTest, GivesWhatWasPackedByNamesInAnyCase) {
    const TempFolder downloads;
    Files::Write(downloads.Path() / "hero", packed);
    EXPECT_FALSE(Bundle::FromFile(downloads.Path() / "pet"));
    for (const auto& bundle : {Bundle::FromMemory(packed), Bundle::FromFile(downloads.Path() / "hero"),
                               Bundle::FromFolder(folder.Path(), "assets/Hero/")}) {
        // A name works with an extension or without, even if the packed file had a different one.
        // The sound 3.Menu has a dot of its own, which must not be taken for the start of an
        // extension.
        const auto model = bundle->Load<Template>("assets/hero/model.prefab");
        EXPECT_EQ(bundle->Load<Template>("Assets/Hero/Model"), model);
        EXPECT_EQ(bundle->Load<TextAsset>("assets/hero/frame.txt")->Text(), "{}");
        EXPECT_EQ(bundle->Load<AudioClip>("assets/hero/music/3.menu")->name, "3.Menu");
        EXPECT_EQ(bundle->Load<AudioClip>("assets/hero/music/3.menu.wav")->length, 60);
        // The name exists, but as another type, so nothing is given.
        EXPECT_FALSE(bundle->Load<AudioClip>("assets/hero/model"));

        // After Unload the bundle gives nothing more, yet an asset that is still held stays
        // usable.
        bundle->Unload();
        EXPECT_FALSE(bundle->Load<Template>("assets/hero/model"));
        EXPECT_EQ(model->Instantiate().name, "Model(Clone)");
    }
}

TEST_F(BundleTest, ARequestIsDoneInTheNextFrame) {
    const AssetRequest request = Bundle::FromMemory(packed)->LoadAsync("assets/hero/model", typeid(Template));
    EXPECT_FALSE(request.IsDone() || request.Get());
    Step();
    EXPECT_TRUE(request.Get<Template>());
}

TEST_F(BundleTest, RefusesWhatIsCutShortDamagedOrForged) {
    // Tries each shorter length and a flipped top bit in each byte, so no part of the format may
    // go unchecked.
    for (size_t place = 0; place < packed.size(); ++place) {
        EXPECT_FALSE(Bundle::FromMemory(ByteView(packed).first(place))) << place;
        Bytes damaged = packed;
        damaged[place] ^= 0x80;
        EXPECT_FALSE(Bundle::FromMemory(damaged)) << place;
    }
    // A path of gigabytes under a checksum that is right.
    packed[11] = 0xFF;
    // The checksum lies in bytes 4 to 7, low byte first, and covers all from byte 8 on. Without
    // renewing it the bundle would be refused for its checksum, and the length check would go
    // untested.
    const uint32_t checksum = Crc32(ByteView(packed).subspan(8));
    for (int i = 0; i < 4; ++i) packed[4 + i] = checksum >> 8 * i;
    EXPECT_FALSE(Bundle::FromMemory(packed));
    // The loop above has left errors of its own, so only the latest one is looked at.
    EXPECT_THAT(TakeErrors().back(), testing::HasSubstr("cut short"));
}

}  // namespace
}  // namespace gh
