#include <benchmark/benchmark.h>

#include <cstdlib>

#include "engine/base/PerRun.h"
#include "engine/display/Painter.h"
#include "engine/scene/Frame.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Template.h"
#include "engine/text/Format.h"
#include "engine/view/Camera.h"
#include "support/Allocations.h"

namespace gh {
namespace {

constexpr std::string_view kField = R"(
Field         layer=BATTLE_WORLD
  Camera      at=0,1300,-2300 turn=28,0,0 camera orthographic=false fov=20 far=5000 sees=BATTLE_WORLD clip Hit 0.3 loop auto shake
  Sky         at=0,150,900 sprite 2600x600 color=#3F7FD0 color2=#DDEFF5 order=-30
  Sun         at=520,130,880 sprite 420x420 shape=glow color=#FFF6C8 order=-29
  Peak1       at=-620,60,860 sprite 760x240 shape=triangle color=#8FA6C8 color2=#B8CFD8 order=-28
  Peak2       at=-160,30,850 sprite 620x200 shape=triangle color=#7F9AC0 color2=#B0CAD0 order=-28
  Cloud       at=160,150,840 sprite 190x110 picture=☁ order=-28
  Hill        at=640,-40,800 sprite 1100x260 shape=ellipse color=#7FB070 color2=#5F9858 order=-27
  Ground      at=0,0,0 turn=90,0,0 sprite 2600x1500 color=#9CC46A color2=#4F8A44 order=-20
  Road        at=0,0,60 turn=90,0,0 sprite 1500x860 shape=ellipse color=#D8C48C color2=#B89C64 order=-19
  Tree1       at=-760,100,640 sprite 220x220 picture=🌳
  Tree2       at=-420,80,720 sprite 180x180 picture=🌲
  Tree3       at=800,100,620 sprite 220x220 picture=🌲
  Keep        at=330,80,740 sprite 190x190 picture=🏰
  Hit         at=190,80,20 particles 1.2 auto loop size=220 color=#FF9A30 picture=💥
  Heal        at=-450,110,-180 particles 1 auto loop size=200 motion=rise color=#60FF90
  Aura        at=-450,0,-160 particles 1.2 auto loop size=260 motion=wave color=#60FF90 order=-1
  Bolt        at=0,0 clip Fly 0.6 loop auto :at=-420,120,300>420,110,300 trail width=26 color=#80D0FF
    Head      particles 1 auto loop size=110 motion=glow color=#40A8FF picture=❄
)";

// Takes its place, turn, signs, coat, motion and the colour of its side.
constexpr std::string_view kFighter = R"(
Fighter     at={0},0,{1} layer=BATTLE_WORLD
  Board     at=0,0 turn=90,0,0 sprite 170x170 shape=ring rimWidth=6 color={6}A0 order=-10
  Model     at=0,0 turn=0,{2},0 skeleton 170x170 picture={3} body={4} skeleton act 1 loop auto {5}
)";

constexpr std::string_view kStatus = R"(
Status      layer=BATTLE_HUD
  Frame     at=0,0 sprite 118x24 corner=8 color=#101420D0
  Health    at=0,4,-1 bar 110x11 value=0.7 color={0}
  Speed     at=0,-6,-1 bar 110x5 value=0.4 color=#60B0FF
  Element   at=-68,0,-1 sprite 30x30 shape=ellipse color=#202838 rim=#C8D0E0 picture=fire
  Buff1     at=-40,27 sprite 26x26 corner=5 color=#2F6FB0 picture=🛡
  Buff2     at=-12,27 sprite 26x26 corner=5 color=#A03A3A picture=🧪
)";

constexpr std::string_view kHud = R"(
Hud           layer=BATTLE_HUD
  Camera      at=0,0,-1000 camera far=2000 depth=1 clear=depth sees=BATTLE_HUD
  Wave        at=0,430 sprite 380x64 corner=32 color=#303C5CE0 color2=#161C30 rim=#D8B860 shadow=8
    Text      at=0,0,-1 text "⚔ Wave 2/3" size=32 bold color=#FFE8A0
  Pause       at=780,420 button 84x84 picture=⏸
  Auto        at=-730,-410 button 180x76 "Auto"
  Speed       at=-730,-325 toggle 110x54
  Damage      at=300,150,-5 clip Critical 1 loop auto punch
    Text      text "-2,481" size=44 bold color=#FFD030 outline=#401000
  Cure        at=-560,20,-5 clip Heal 1 loop auto rise
    Text      text "+640" size=40 bold color=#80FF90 outline=#083010
  Skills      at=160,-392 sprite 900x156 corner=24 color=#303C5CF0 color2=#141A2C rim=#6878A8 shadow=14 row gap=20
    S{1..6}   sprite 124x124 corner=16 color=#D8683A color2=#802C1C rim=#FFD890 rimWidth=3 picture=🔥🗡
      Stars   at=0,-56,-1 text "12345" stars size=30
)";

GameObject& Make(std::string_view text) {
    return Template::Parse(text, "battle")->Instantiate();
}

void MakeBattle() {
    const struct {
        int x, z;
        const char *picture, *body, *motion;
    } fighters[] = {
        {-230, 300, "🧝🏹", "#2F8A60", "bob"},  {-450, 300, "🧙🪄", "#6A40B0", "cast"},
        {20, 60, "🧔🪓", "#B8502E", "lunge"},   {-450, -160, "👸", "#E0B040", "bob"},
        {-230, -160, "🥷🗡", "#404858", "bob"}, {230, 420, "🦇", "#00000000", "hover"},
        {230, 60, "🐗", "#00000000", "flinch"}, {470, 300, "👺🔱", "#803030", "bob"},
        {500, 40, "🐉", "#00000000", "bob"},    {330, -230, "🐸", "#00000000", "fall"},
    };
    const Camera& field = Make(kField).Get<Camera>("Camera");
    const Camera& hud = Make(kHud).Get<Camera>("Camera");
    for (const auto& [x, z, picture, body, motion] : fighters) {
        const char* color = x < 100 ? "#50D070" : "#F05848";
        const GameObject& fighter = Make(Format(kFighter, x, z, x < 100 ? 0 : 180, picture, body, motion, color));
        const Vector3 head = field.WorldToScreenPoint(fighter.Position() + Vector3{0, 205, 0});
        Make(Format(kStatus, color)).localPosition = hud.ScreenToWorldPoint({head.x, head.y, 1000});
    }
    for (int frame = 0; frame < 25; ++frame) StepFrame();
}

// Ten fighters with their gauges, scenery, effects and the buttons. The goal is 8 milliseconds.
// BATTLE_PICTURE=battle.png keeps its picture.
void PaintABattle(benchmark::State& state) {
    MakeBattle();
    if (const char* file = std::getenv("BATTLE_PICTURE")) SavePicture(file);
    Painter painter;
    for (auto _ : state) {
        StepFrame();
        benchmark::DoNotOptimize(painter.Paint().pixels.data());
    }
    EndRun();
}
BENCHMARK(PaintABattle)->Unit(benchmark::kMillisecond);

void FrameOfABattlesClips(benchmark::State& state) {
    MakeBattle();
    MeasureFramesWithoutAllocation(state);
    EndRun();
}
BENCHMARK(FrameOfABattlesClips)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace gh
