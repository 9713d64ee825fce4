#include "app/ContentsManager.h"

#include "app/CachingListIndexableAssetBundle.h"
#include "app/TexturesManager.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/io/Files.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/view/Texture.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

class ContentsManagerTest : public EngineTest {
protected:
    // A bundle with one file, as the download leaves it.
    void Download(const std::string& bundlePath, const std::string& file, std::string_view text) {
        const TempFolder source;
        Files::WriteText(source.Path() / file, text);
        Files::Write(downloads_.Path() / AssetBundleManager::FileNameOf(bundlePath),
                     Bundle::Pack(source.Path(), AssetBundleManager::NamePrefixOf(bundlePath)));
        AssetBundleManager::UseDownloadedBundles(downloads_.Path());
    }

    static std::string Name(std::string_view name, AssetBundleManager::BUNDLE_OBJECT_TYPE type) {
        return AssetBundleManager::GetBundleObjectName(name, type);
    }

private:
    TempFolder downloads_;
};

TEST_F(ContentsManagerTest, KeepsAResourceUntilItIsUnloaded) {
    const std::weak_ptr<Template> first = ContentsManager::Load<Template>("Prefabs/ItemGlow");
    ContentsManager::UnloadUnusedAssets();
    EXPECT_EQ(ContentsManager::Load<Template>("Prefabs/ItemGlow"), first.lock());
    ContentsManager::UnloadAsset(first.lock());
    EXPECT_TRUE(first.expired());
}

TEST_F(ContentsManagerTest, ReadsBundlesInPlaceUntilThereAreDownloads) {
    EXPECT_EQ(Name("model", AssetBundleManager::PREFAB), "model");
    EXPECT_TRUE(ContentsManager::LoadExcepted<TextAsset>("Texts/", "prohibited_chat"));
    EXPECT_FALSE(ContentsManager::LoadExcepted<TextAsset>("../texts/", "error_str"));

    Download("Texts/", "Note.txt", "downloaded");
    const std::string note = Name("Note", AssetBundleManager::TXT);
    EXPECT_EQ(ContentsManager::LoadExceptedDirect<TextAsset>("Texts/", note)->Text(), "downloaded");
    EXPECT_FALSE(AssetBundleManager::IsOpen("Texts/"));
    EXPECT_TRUE(ContentsManager::LoadExcepted<TextAsset>("Texts/", note, true));
    EXPECT_TRUE(AssetBundleManager::IsOpen("Texts/"));
    EXPECT_FALSE(ContentsManager::LoadExcepted<Template>("Texts/", note)) << "the cached object is of another kind";
    EXPECT_FALSE(ContentsManager::LoadExcepted<TextAsset>("Texts/", "prohibited_chat.txt"));
    EXPECT_FALSE(ContentsManager::LoadExcepted<TextAsset>("Nowhere/", note));
}

TEST_F(ContentsManagerTest, LoadsAcrossFrames) {
    Download("Texts/", "Note.txt", "text");
    auto& host = GameObject::Create("Host").AddComponent<Component>();
    std::string arrived;
    const auto note = [&](std::shared_ptr<Asset> asset) { arrived += asset ? '+' : '-'; };
    const auto load = [&](const char* bundle, const char* name) {
        host.StartRoutine(AssetBundleManager::LoadObjectAsync(bundle, name, typeid(TextAsset), true, note));
    };

    load("Texts/", "Note.txt");
    load("Texts/", "Absent.txt");
    load("Nowhere/", "Note.txt");
    host.StartRoutine(AssetBundleManager::LoadObjectDirectAsync("Texts/", "Note.txt", typeid(TextAsset), note));
    host.StartRoutine(AssetBundleManager::LoadObjectDirectAsync("Nowhere/", "Note.txt", typeid(TextAsset), note));
    EXPECT_EQ(arrived, "");
    Step();
    EXPECT_EQ(arrived, "+-+");
    EXPECT_THAT(TakeErrors(), testing::SizeIs(1));

    load("Texts/", "Note.txt");
    EXPECT_EQ(arrived, "+-++");
}

TEST_F(ContentsManagerTest, ATextureStaysUntilItsLastHolderLetsGo) {
    Download("Textures/Map/", "Pictures.list", "Back texture 64x32");
    const std::weak_ptr<Texture> texture = TexturesManager::LoadTexture("Textures/Map/Back");
    EXPECT_EQ(TexturesManager::LoadTexture("Textures/Map/Back"), texture.lock());
    TexturesManager::RemoveTexture("Textures/Map/Back");
    EXPECT_FALSE(texture.expired());
    TexturesManager::RemoveTexture("Textures/Map/Back");
    TexturesManager::RemoveTexture("Textures/Map/Back");
    EXPECT_TRUE(texture.expired());
    EXPECT_THROW(TexturesManager::LoadTexture("Textures/Nowhere/Back"), NullReferenceError);
}

TEST_F(ContentsManagerTest, AFullModelCacheClosesTheLeastUsedBundleAndSparesItsModels) {
    Download("Heroes/2/", "model.ui", "model");
    CachingListIndexableAssetBundle cache("Heroes/", 3);
    for (const int id : {1, 1, 1, 2, 2, 3, 3}) cache.Add(id);
    const auto model = ContentsManager::LoadExcepted<Template>("Heroes/2/", "model.prefab", true);
    cache.Remove(2);
    cache.Remove(9);

    cache.Add(4);
    for (const int id : {1, 2, 3, 4}) EXPECT_EQ(cache.Contains(id), id != 2) << id;
    EXPECT_FALSE(AssetBundleManager::IsOpen("Heroes/2/"));
    EXPECT_EQ(model->Instantiate().name, "model(Clone)");
}

}  // namespace
}  // namespace gh
