/*
 * Drives the client through the village, the popups and a set of battles, and paints chosen frames
 * with Painter. Each section makes its player first and then a Hasher, whose Note either appends a
 * hash of the picture to the file named by HASHES or, with COMPARE set, checks it pixel by pixel
 * against what OldPainter paints. TmpHashes picks the mode through compareFolder before the first
 * Note runs.
 */
#include <benchmark/benchmark.h>
#include <cstdio>
#include "app/Game.h"
#include "app/PopupTable.h"
#include "engine/base/Time.h"
#include "engine/device/Screen.h"
#include "engine/display/Painter.h"
#include "engine/io/Files.h"
#include "engine/scene/Frame.h"
#include "support/PopupOpener.h"
#include "support/StageTest.h"
#include "tmpold/Painter.h"
#include "ui/PopupState.h"
namespace gh {
namespace {
// Takes eight bytes at a time, which are two pixels of four bytes, so a 1920x1080 picture takes
// 1,036,800 rounds. The comma keeps the shift inside the loop.
uint64_t HashOf(const Image& image) {
    uint64_t h = 1469598103934665603ull;
    const uint64_t* p = reinterpret_cast<const uint64_t*>(image.pixels.data());
    for (size_t i = 0; i < image.pixels.size() / 8; ++i) h = (h ^ p[i]) * 1099511628211ull, h ^= h >> 31;
    return h;
}
const char* compareFolder = nullptr;
struct Hasher {
    OldPainter old;
    int wrong = 0;
    // Append mode lets the Hashers of later sections add to the lines of earlier ones.
    FILE* file = std::fopen(std::getenv("HASHES") ? std::getenv("HASHES") : "/dev/null", "a");
    Painter painter;
    ~Hasher() { std::fclose(file); }
    void Note(const char* name, int frame) {
        const Image& image = painter.Paint();
        if (compareFolder) {
            const Image& right = old.Paint();
            // Static, so the count runs on across all Hashers, and the progress line comes once in
            // 1000 compared frames.
            static int frames = 0;
            ++frames;
            if (!(image == right)) {
                size_t count = 0;
                int most = 0;
                int minx = 99999, miny = 99999, maxx = 0, maxy = 0;
                for (size_t i = 0; i < image.pixels.size(); i += 4)
                    if (memcmp(&image.pixels[i], &right.pixels[i], 4)) {
                        // Only the first three bytes set the largest difference, while memcmp
                        // looks at all four: a pixel that differs in the fourth alone counts as
                        // wrong by 0.
                        for (int k = 0; k < 3; ++k)
                            most = std::max(most, std::abs(int(image.pixels[i + k]) - right.pixels[i + k]));
                        ++count;
                        // With a width of 1920, byte 7688 belongs to pixel 1922, which gives x 2
                        // and y 1.
                        int x = i / 4 % image.width, y = i / 4 / image.width;
                        minx = std::min(minx, x);
                        maxx = std::max(maxx, x);
                        miny = std::min(miny, y);
                        maxy = std::max(maxy, y);
                    }
                std::printf("WRONG %s %d: %zu pixels by %d in %d,%d..%d,%d\n", name, frame, count, most, minx, miny,
                            maxx, maxy);
                static std::map<std::string, int> seen;
                // The lookup enters the name before the size is read, so pictures are written for
                // the first wrong frame of at most eleven names.
                if (seen[name]++ < 1 && seen.size() < 12) {
                    std::string file = name;
                    // A slash in a name would point into a subfolder.
                    for (char& c : file)
                        if (c == '/') c = '_';
                    Files::Write(std::string(compareFolder) + "/" + file + "-new.png", Png::Encode(image),
                                 Files::Access::Usual);
                    Files::Write(std::string(compareFolder) + "/" + file + "-old.png", Png::Encode(right),
                                 Files::Access::Usual);
                }
            }
            if (frames % 1000 == 0) std::printf("%d frames\n", frames), std::fflush(stdout);
            return;
        }
        std::fprintf(file, "%s %d %016lx\n", name, frame, HashOf(image));
    }
};
class Fighter : public StageTest {
public:
    Fighter() : StageTest("seasoned") {}
    using StageTest::RunRequests;
    void TestBody() override {}
};
void TmpHashes(benchmark::State& state) {
    compareFolder = std::getenv("COMPARE");
    for (auto _ : state) {
        {
            // The block ends this player and its Hasher before the next player is made.
            PopupOpener player;
            Screen::SetSize(1920, 1080);
            Hasher hasher;
            for (int i = 0; i < 900; ++i) {
                StepFrame();
                hasher.Note("village", i);
            }
            player.Open(Game::HERO_PUB_UI_POPUP_STATE);
            for (int i = 0; i < 60; ++i) {
                StepFrame();
                hasher.Note("hall", i);
            }
            player.Close();
            for (int i = 0; i < 60; ++i) {
                StepFrame();
                hasher.Note("village2", i);
            }
        }
        {
            PopupOpener player;
            Screen::SetSize(1280, 720);
            Hasher hasher;
            for (const SUB_GAME_STATE id : PopupTable::IdsWithClass()) {
                player.Open(id);
                for (int i = 0; i < 4; ++i) {
                    // Of the twenty frames a popup gets here, the 5th, 10th, 15th and 20th are
                    // noted.
                    for (int k = 0; k < 5; ++k) StepFrame();
                    hasher.Note(Game::GetSubGSO(id)->PrefabName().data(), i);
                }
                player.Close();
            }
        }
        if (!std::getenv("SHORT"))
            for (const int stage : {101, 306, 706, 240101, 240102, 240103, 240104, 240105}) {
                Fighter player;
                Screen::SetSize(1280, 720);
                Hasher hasher;
                const std::string name = "battle" + std::to_string(stage);
                try {
                    player.StartStage(stage);
                    player.PlayByItself();
                } catch (const std::exception& e) {
                    std::fprintf(stderr, "%s %s\n", name.c_str(), e.what());
                    continue;
                }
                // JUDGE ends the loop early, and 6000 frames bound a battle that does not get
                // there.
                for (int i = 0; i < 6000 && player.TheBattle().state != BATTLE_STATE::JUDGE; ++i) {
                    StepFrame();
                    hasher.Note(name.c_str(), i);
                }
            }
    }
}
BENCHMARK(TmpHashes)->Iterations(1)->Unit(benchmark::kSecond);
}  // namespace
}  // namespace gh
