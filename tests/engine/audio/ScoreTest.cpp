/*
 * Tests the notation of scores, then the sounds that the content lists. Play turns a score into
 * half a second of samples, which are compared exactly. For the content, ListedSounds reads the
 * description files under bundles/Audios, and two tests go through its result: one renders the
 * clips to compare peaks and loudness, the other works on the written notes alone and looks for
 * clashing voices.
 */
#include "engine/audio/Score.h"

#include <gmock/gmock.h>

#include "engine/assets/AssetDescription.h"
#include "engine/audio/AudioClip.h"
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
    // A clip of half a second with two entries gives each a quarter of a second, so this is the
    // number of samples in one entry.
    constexpr size_t kHalf = kSampleRate / 4;
    const auto isSilent = [](const std::vector<float>& samples, size_t begin) {
        return std::all_of(samples.begin() + begin, samples.begin() + begin + kHalf, [](float s) { return s == 0; });
    };
    EXPECT_TRUE(isSilent(Play("harp=-,C4"), 0));
    EXPECT_FALSE(isSilent(Play("harp=-,C4"), kHalf));
    // In a loop the end of the last note is carried over into the opening rest.
    EXPECT_FALSE(isSilent(Play("loop harp=-,C4"), 0));
}

// --- The sounds of the content

struct Listed {
    std::string folder, name;
    std::vector<TemplateWord> words;
};

std::vector<Listed> ListedSounds() {
    std::vector<Listed> sounds;
    for (const auto& folder : std::filesystem::directory_iterator(Folders::Get().content / "bundles/Audios")) {
        for (const auto& file : std::filesystem::directory_iterator(folder)) {
            for (const TemplateLine& line : SplitTemplate(Files::ReadText(file).value(), file.path().string())) {
                // One line can describe several sounds, as braces in its path expand to a name
                // each.
                for (const std::string& name : ExpandBraces(line.path))
                    sounds.push_back({folder.path().filename(), name, line.words});
            }
        }
    }
    return sounds;
}

// Of the loudest eighth of a second, without the low tones that a small speaker swallows.
double Loudness(const std::vector<float>& samples) {
    constexpr size_t kMoment = kSampleRate / 8;
    double low = 0, power = 0, loudest = 0;
    for (size_t i = 0; i < samples.size(); ++i) {
        if (i % kMoment == 0) power = 0;
        // A running average follows the low tones, and what is left after subtracting it counts as
        // heard.
        low += 0.07 * (samples[i] - low);
        power += (samples[i] - low) * (samples[i] - low);
        loudest = std::max(loudest, power);
    }
    // The sum is divided by a whole moment even if the clip is shorter, so a very short click
    // counts as quieter.
    return std::sqrt(loudest / kMoment);
}

TEST(ListedSounds, AreWrittenOnceAndDoNotClipAndEffectsLieWellAboveTheMusic) {
    constexpr float kLongestEffect = 4, kShortestLoop = 10;
    std::set<std::pair<std::string, std::string>> names;
    std::map<std::string, double> effects;
    double music = 0;
    for (const auto& [folder, name, words] : ListedSounds()) {
        SCOPED_TRACE(name);
        // A name may occur again in another folder, but not twice in the same one.
        EXPECT_TRUE(names.emplace(folder, name).second);
        std::shared_ptr<AudioClip> clip;
        ASSERT_NO_THROW(clip = std::dynamic_pointer_cast<AudioClip>(AssetDescription::Make(name, words, {})));
        const std::vector<float> samples = clip->score.Play(clip->length);
        EXPECT_LE(std::max(std::ranges::max(samples), -std::ranges::min(samples)), 0.5f);
        if (folder == "BGM" && clip->length > kShortestLoop) music = std::max(music, Loudness(samples));
        if (folder != "BGM" && clip->length <= kLongestEffect) effects[name] = Loudness(samples);
    }
    // The comparison has to wait for the end of the loop, when the loudest music is known.
    for (const auto& [name, loudness] : effects) EXPECT_GT(loudness, 2 * music) << name;
}

// The half tones of each chord as bits, as notes clash in any octave.
std::vector<unsigned> ChordsOf(std::string_view notes) {
    // The position of a letter is its half tone above C: D is 2, F is 5, B is 11.
    constexpr std::string_view kKeys = "C D EF G A B";
    const size_t star = notes.find('*');
    std::vector<unsigned> chords;
    // For "3*C4,G4" stoi stops at the star and gives 3. Without a star, npos + 1 wraps to 0 and
    // the whole text is read once.
    for (int times = star == notes.npos ? 1 : std::stoi(std::string(notes)); times > 0; --times) {
        for (const std::string_view entry : ListEntries(notes.substr(star + 1))) {
            unsigned& chord = chords.emplace_back(0);
            for (size_t i = 0; i + 1 < entry.size(); ++i) {
                const size_t key = kKeys.find(entry[i]);
                // Adding 12 keeps Cb from going below zero: 0 + 12 - 1 = 11, the same bit as B. A
                // rest sets no bit, and C4+E4 sets bits 0 and 4.
                if (key != kKeys.npos) chord |= 1u << (key + 12 + (entry[i + 1] == '#') - (entry[i + 1] == 'b')) % 12;
            }
        }
    }
    return chords;
}

TEST(ListedSounds, AHalfToneBetweenTheVoicesOfATrackIsOnlyAPassingNote) {
    constexpr int kMoments = 960;
    for (const auto& [folder, name, words] : ListedSounds()) {
        if (folder != "BGM") continue;
        std::vector<std::vector<unsigned>> voices;
        for (const TemplateWord& word : words) {
            if (!word.key.empty() && word.key != "thud" && word.key != "brush") voices.push_back(ChordsOf(word.value));
        }
        int clash = 0, longest = 0;
        for (int moment = 0; moment < kMoments; ++moment) {
            unsigned heard = 0;
            // The chords of a voice share the track evenly: with 4 chords, moment 500 falls on 500
            // * 4 / 960 = 2, the third.
            for (const auto& chords : voices) heard |= chords[moment * chords.size() / kMoments];
            // Moves the notes up a half tone, with B going round to C, and looks for a note
            // already there. E and F are bits 4 and 5, so they meet at bit 5.
            clash = heard & (heard << 1 | heard >> 11) ? clash + 1 : 0;
            longest = std::max(longest, clash);
        }
        // In a track of 48 seconds a moment lasts 0.05 s, so a clash may last 19 moments but not
        // 20.
        EXPECT_LT(words[1].AsNumber().value() * longest / kMoments, 1) << name << " clashes so many seconds";
    }
}

}  // namespace
}  // namespace gh
