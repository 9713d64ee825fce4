#include "engine/assets/AssetDescription.h"

#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Error.h"
#include "engine/view/Font.h"
#include "engine/view/Material.h"
#include "engine/view/Texture.h"

namespace gh::AssetDescription {
namespace {

struct Line {
    const std::string& name;
    std::span<const TemplateWord> words;  // Those after the kind.
    const NeighbourLoader& loadNeighbour;
};

std::shared_ptr<Asset> MakeSound(const Line& line) {
    constexpr float kLongest = 600;
    const auto length = line.words.empty() ? std::nullopt : line.words.front().AsNumber();
    if (!length || !(*length >= 0 && *length <= kLongest))
        throw FormatError("a sound begins with its length in seconds, ten minutes at most");
    auto sound = std::make_shared<AudioClip>();
    sound->length = *length;
    sound->score = Score(line.words.subspan(1));
    return sound;
}

std::shared_ptr<Asset> MakeTexture(const Line& line) {
    const auto size = line.words.empty() ? std::nullopt : line.words.front().AsSize();
    if (!size || size->x < 1 || size->y < 1) throw FormatError("a texture needs a size like 512x256");
    Color color = Color::Gray();
    for (const TemplateWord& word : line.words.subspan(1)) {
        if (word.key != "color") word.Refuse();
        ReadValue(word.value, color);
    }
    return Texture::Create(line.name, TruncateToInt(size->x), TruncateToInt(size->y), color);
}

std::shared_ptr<Asset> MakeMaterial(const Line& line) {
    auto material = std::make_shared<Material>();
    for (const TemplateWord& word : line.words) {
        if (const auto texture = word.key == "texture" ? line.loadNeighbour(word.value, typeid(Texture)) : nullptr) {
            material->mainTexture = std::static_pointer_cast<Texture>(texture);
        } else if (!material->ReadWord(word)) {
            word.Refuse();
        }
    }
    return material;
}

std::shared_ptr<Asset> MakeFont(const Line& line) {
    if (!line.words.empty()) line.words.front().Refuse();
    return std::make_shared<Font>();
}

std::shared_ptr<Asset> MakeClip(const Line& line) {
    std::vector<TemplateWord> words{{.value = line.name}};
    words.insert(words.end(), line.words.begin(), line.words.end());
    return DescribedClip::Read(words).clip;
}

struct Kind {
    std::string_view word;
    const std::type_info& type;
    std::shared_ptr<Asset> (*make)(const Line&);
};

const Kind kKinds[] = {
    {"sound", typeid(AudioClip), MakeSound},      {"texture", typeid(Texture), MakeTexture},
    {"material", typeid(Material), MakeMaterial}, {"font", typeid(Font), MakeFont},
    {"clip", typeid(AnimationClip), MakeClip},
};

const Kind& KindOf(std::span<const TemplateWord> words) {
    for (const Kind& kind : kKinds) {
        if (!words.empty() && words.front().Is(kind.word)) return kind;
    }
    throw FormatError("after the name comes sound, texture, material, font or clip");
}

}  // namespace

const std::type_info& TypeOf(std::span<const TemplateWord> words) {
    return KindOf(words).type;
}

std::shared_ptr<Asset> Make(const std::string& name, std::span<const TemplateWord> words,
                            const NeighbourLoader& loadNeighbour) {
    const Kind& kind = KindOf(words);
    auto asset = kind.make({name, words.subspan(1), loadNeighbour});
    asset->name = name;
    return asset;
}

}  // namespace gh::AssetDescription
