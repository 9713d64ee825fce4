#include "engine/audio/Score.h"

#include <gmock/gmock.h>

#include "engine/assets/AssetDescription.h"
#include "engine/audio/SoundShape.h"
#include "engine/base/Error.h"
#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "engine/scene/TemplateLines.h"

namespace gh {
namespace {

std::vector<float> Play(const std::string& score) {
    return Score(SplitTemplate("Sound " + score, "test").front().words).Play(0.5f);
}

TEST(Score, IsWrittenAsShapesWithNotes) {
    const struct {
        const char *score, *same;
    } cases[] = {
        {"", "click"},
        {"click", "click=C6"},
        {"flute=A#4,-", "flute=Bb4,-"},
        {"drop=3*C4,G4", "drop=C4,G4,C4,G4,C4,G4"},
        {"harp=C4+E4", "harp=C4 harp=E4"},
    };
    for (const auto& [score, same] : cases) EXPECT_EQ(Play(score), Play(same)) << score;
    EXPECT_NE(Play("chime=C4,E4"), Play("chime=E4,C4"));
    for (const char* mistake :
         {"boing", "click=H4", "click=C", "click=C9", "click=C4+", "click=", "volume=2", "\"click\""})
        EXPECT_THROW(Play(mistake), FormatError) << mistake;
}

TEST(Score, NotesShareTheTimeAndLoopsRunIntoTheirBeginning) {
    constexpr size_t kHalf = kSampleRate / 4;
    const auto isSilent = [](const std::vector<float>& samples, size_t begin) {
        return std::all_of(samples.begin() + begin, samples.begin() + begin + kHalf, [](float s) { return s == 0; });
    };
    EXPECT_TRUE(isSilent(Play("harp=-,C4"), 0));
    EXPECT_FALSE(isSilent(Play("harp=-,C4"), kHalf));
    EXPECT_FALSE(isSilent(Play("loop harp=-,C4"), 0));
}

TEST(Score, EveryListedSoundIsWrittenWellAndOnce) {
    for (const auto& folder : std::filesystem::directory_iterator(Folders::Get().content / "bundles/Audios")) {
        std::set<std::string> names;
        for (const auto& file : std::filesystem::directory_iterator(folder)) {
            for (const TemplateLine& line : SplitTemplate(Files::ReadText(file).value(), file.path().string())) {
                for (const std::string& name : ExpandBraces(line.path)) {
                    EXPECT_TRUE(names.insert(name).second) << name;
                    EXPECT_NO_THROW(AssetDescription::Make(name, line.words, {})) << name;
                }
            }
        }
    }
}

}  // namespace
}  // namespace gh
