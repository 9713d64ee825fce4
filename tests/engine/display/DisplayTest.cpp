#include <SDL.h>
#include <dlfcn.h>

#include <cstring>

#include "engine/animation/SkeletonAnimation.h"
#include "engine/controls/Button.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/TextField.h"
#include "engine/controls/UIManager.h"
#include "engine/device/Application.h"
#include "engine/device/Screen.h"
#include "engine/display/Window.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/view/Camera.h"
#include "engine/words/TextView.h"
#include "support/Blemishes.h"
#include "support/EngineTest.h"

namespace {

const char* usableAccelerations = "01";

}  // namespace

// In place of the library's: a display may show nothing without acceleration, or at all.
SDL_Surface* SDL_GetWindowSurface(SDL_Window* window) {
    static const auto original =
        reinterpret_cast<decltype(&SDL_GetWindowSurface)>(dlsym(RTLD_NEXT, "SDL_GetWindowSurface"));
    const char* acceleration = SDL_GetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION);
    return std::strstr(usableAccelerations, acceleration) ? original(window) : nullptr;
}

namespace gh {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// One world unit is one pixel, and the origin is the middle of the screen.
class DisplayTest : public EngineTest {
protected:
    DisplayTest() {
        Camera& camera = *Make("Camera at=0,0,-100 camera size=360").GetComponent<Camera>();
        UIManager::Instance().SetCamera(camera, kAllLayers);
    }

    static Color PixelAt(int x, int y) {
        Painter painter;
        const Image& picture = painter.Paint();
        const uint8_t* pixel = &picture.pixels[((picture.height / 2 - y) * picture.width + picture.width / 2 + x) * 4];
        return Color::FromBytes(pixel[0], pixel[1], pixel[2]);
    }
};

constexpr Color kGreen{0, 1, 0, 1};

TEST_F(DisplayTest, DrawsWhatCamerasSeeInTheOrderOfDepth) {
    const std::pair<const char*, Color> cases[] = {
        {"Over sprite 50x50 color=#00FF00", kGreen},
        {"Behind z=1 sprite 50x50 color=#00FF00", Color::Red()},
        {"Ordered z=1 sprite 50x50 color=#00FF00 order=1", kGreen},
        {"Hidden sprite 50x50 color=#00FF00 hidden", Color::Red()},
        {"Inactive off sprite 50x50 color=#00FF00", Color::Red()},
        {"Parked at=30000,30000 sprite 50x50 color=#00FF00", Color::Red()},
        {"BehindTheCamera z=-200 sprite 50x50 color=#00FF00", Color::Red()},
        {"Shade sprite 50x50 color=#00000080", Color::FromBytes(127, 0, 0)},
        {"Cut sprite 50x50 color=#00FF00 visibleShare=0.25", Color::Red()},
        {"Full bar 100x20 color=#00FF00 value=0.6", kGreen},
        {"Masked at=40,0 rect 20x20 mask\n Wide sprite 200x20 color=#00FF00", Color::Red()},
        {"Absurd scale=1e30 sprite 1e30x50 color=#FF0000", Color::Red()},
        {"Layered sprite 50x50 color=#00FF00 drawLayer=-1", Color::Red()},
        {"Batched batch of=.\n A at=0,0 sprite 50x50 color=#00FF00 drawLayer=2\n B at=0,0,-5 sprite 50x50", kGreen},
        {"Neutral batch neutral=0.5 of=.\n A sprite 50x50 color=#00FF00", kGreen},
        {"Dark batch neutral=0.5 tint=#000000 of=.\n A sprite 50x50 color=#00FF00", Color::Black()},
        {"Unrendered batch rendered=false of=.\n A sprite 50x50 color=#00FF00", Color::Red()},
        {"EmptyBatch batch", Color::Red()},
        {"Ring sprite 50x50 shape=ring color=#00FF00", Color::Red()},
        {"Rim at=20,0 sprite 50x50 shape=ellipse rim=#00FF00 rimWidth=10", kGreen},
        {"Corner at=22,-22 sprite 50x50 corner=25 color=#00FF00", Color::Red()},
        {"Turned at=28,0 turn=0,0,45 sprite 50x50 color=#00FF00", kGreen},
        {"FromItsEdge turn=90,0,0 sprite 50x50 color=#00FF00", Color::Red()},
        {"Posed at=300,0 sprite 50x50 color=#00FF00 clip Go 1 auto :move=-300,0", kGreen},
        {"Faded clip Go 1 auto fadeIn\n A sprite 50x50 color=#00FF00", Color::Red()},
        {"Sign sprite 50x50 picture=■ color=#00FF00", kGreen},
        {"Figure at=0,-70 skeleton 200x200 picture=🐺 color=#000000", Color::Black()},
        {"Waiting particles 1 auto loop delay=1 motion=glow", Color::Red()},
    };
    Make("Ground sprite 200x200 color=#FF0000");
    for (const auto& [text, color] : cases) {
        GameObject& object = Make(text);
        EXPECT_EQ(PixelAt(0, 0), color) << text;
        object.DestroyImmediate();
    }
}

TEST_F(DisplayTest, GroundNarrowsWithDistanceAlsoWhenItReachesBehindTheCamera) {
    Camera::All().front()->orthographic = false;
    Make("Road at=0,-50,100 turn=90,0,0 sprite 100x1000 color=#00FF00");
    EXPECT_EQ(PixelAt(250, -300), kGreen);
    EXPECT_EQ(PixelAt(0, -100), kGreen);
    EXPECT_EQ(PixelAt(250, -100), Color::Black());
    EXPECT_EQ(PixelAt(0, 100), Color::Black());
}

TEST_F(DisplayTest, ATrailFollowsItsProjectileAndDiesAway) {
    Make("Bolt trail color=#00FF00 clip Fly 0.1 auto :x=-100>10");
    Step(6);
    EXPECT_EQ(PixelAt(0, 0), kGreen);
    Step(20);
    EXPECT_EQ(PixelAt(0, 0), Color::Black());
}

TEST_F(DisplayTest, DrawsLettersInThatColourOfThePaletteWhichLooksMostLikeTheirOwn) {
    constexpr Color kGood = Color::FromBytes(155, 224, 122), kBad = Color::FromBytes(255, 148, 128);
    Make("Label text \"I[#00FF00]I\" size=400 color=#FF0000");
    EXPECT_EQ(PixelAt(-50, 0), kBad);
    EXPECT_EQ(PixelAt(50, 0), kGood);
}

TEST_F(DisplayTest, ObjectsWithoutAPlaceCanAllBeReadAndReached) {
    const char* templates[] = {
        "Dialog sprite\n Title text \"Title\"\n Body text \"Some words\"\n {No,Yes} button \"Answer\"",
        "Screen\n Frame sprite 900x600\n Group{1..3}\n  Name text \"Name\"\n  Slot{1..4} button 90x90 \"Slot\"",
        "Mixed\n Title at=0,0 text \"Placed\"\n A button \"A\"\n B toggle",
        "Table grid=3\n Cell{1..7} button \"Cell\"\n Back behind sprite",
        "Crowd\n Button{1..150} button 200x90 \"One of many\"",
    };
    Camera::All().front()->orthographicSize = 480;
    for (const char* text : templates) {
        GameObject& root = Make(text);
        Step();
        const auto controls = root.GetComponentsInChildren<SpriteControl>();
        EXPECT_EQ(Finger::ReachableControls().size(), controls.size()) << text;
        EXPECT_THAT(Blemishes(), Each(HasSubstr("units high"))) << text;
        for (size_t i = 1; i < controls.size(); ++i) {
            EXPECT_FALSE(controls[i - 1]->WorldBounds().Intersects(controls[i]->WorldBounds())) << text;
        }
        root.DestroyImmediate();
    }
}

TEST_F(DisplayTest, TheLayoutKeepsGivenPlacesAndWrapsFrames) {
    GameObject& root = Make(R"(
        Screen
          Frame           sprite 800x500
          Folder/Close    at=350,200 button
          Box             at=0,-100 sprite row gap=10 pad=20
            {Left,Right}  button 100x100)");

    EXPECT_EQ(root.Get("Frame").Position(), Vector3{});
    EXPECT_EQ(root.Get("Folder/Close").Position(), (Vector3{350, 200}));
    EXPECT_EQ(root.Get("Box/Right").Position(), (Vector3{55, -100, -1}));
    EXPECT_EQ(root.Get<Sprite>("Box").Size(), (Vector2{250, 140}));
}

TEST_F(DisplayTest, ANumberMeansTheControlWithThatNumberWhateverTheCaptions) {
    const GameObject& root = Make("Skills\n  First at=-100,0 button \"2\"\n  Second at=100,0 button \"3\"");
    Step();
    const auto second = Finger::Look(*root.Find<Button>("Second")).point;
    EXPECT_EQ(TextView::FindPoint("2"), second);
    EXPECT_EQ(TextView::FindPoint("3"), second) << "a caption, as there are only two controls";
}

TEST_F(DisplayTest, ANameMeansOnlyWhatCanBeRead) {
    const GameObject& hall = Make(R"(
        Hall at=0,0,9
          Tamsin      at=-400,0 button "Tamsin Ashgrove"
          Odile       at=-200,0 button "Odile Marsh"
          Buy         at=-200,200 button 200x120 "Buy"
            Cost      at=0,-40,-1 text "Crystal x100")");
    const auto odile = Finger::Look(*hall.Find<Button>("Odile")).point;
    Step();
    for (const char* name : {"3", "Odile Marsh", "odile", "marsh"}) EXPECT_EQ(TextView::FindPoint(name), odile) << name;
    EXPECT_EQ(TextView::FindPoint("crystal"), std::nullopt) << "of a price";

    GameObject& panel = Make(R"(
        Panel         headed
          Sword       at=200,0 button "Sword"
          Close       at=400,0 button "X")");
    Step();
    EXPECT_EQ(TextView::Describe(), "[1 Sword]  [2 X]\n");
    for (const char* name : {"3", "Odile Marsh", "odile"}) EXPECT_EQ(TextView::FindPoint(name), std::nullopt) << name;
    EXPECT_EQ(TextView::FindPoint("/Odile"), odile) << "a path reaches it";

    panel.DestroyImmediate();
    hall.Get<Button>("Odile").SetText("Tamsin Brook");
    Step();
    EXPECT_THROW(TextView::FindPoint("Tamsin"), TextView::AmbiguousError);
}

TEST_F(DisplayTest, OnlyTheOneButtonThatAgreesIsATouchThatGoesOn) {
    const std::pair<const char*, bool> popups[] = {
        {"a button \"OK\"", true},
        {"a button \"Next\"", true},
        {"a button \"Enter\"", false},
        {"a button \"OK\" deliberate", false},
        {"a button \"Stop repeating\"", false},
        {"a button \"OK\"\n  b at=0,200 button \"Look inside\"", false},
        {"a button \"OK\"\n  b at=0,200 text \"Tap to go on\" asksForTouch", true},
    };
    for (const auto& [lines, goesOn] : popups) {
        GameObject& popup = Make(Format("Popup headed\n  {0}", lines));
        Step();
        EXPECT_EQ(TextView::HintPoint().has_value(), goesOn) << lines;
        popup.DestroyImmediate();
    }
}

TEST_F(DisplayTest, AControlKeepsItsNameBesideACount) {
    const GameObject& root = Make(R"(
        Menu
          Shop      at=-100,0 button 80x80
            Text    at=0,-50,-1 text "Shop"
          Count     at=-70,30,-1 text "2"
          Mail      at=100,0 button 160x80
            New     at=50,30,-1 text "48"
            Name    at=0,0,-1 text "Mail")");
    Step();
    EXPECT_EQ(TextView::Describe(), "[1 Shop, 2]  [2 Mail, 48]\n");
    for (const char* name : {"Shop", "Mail"}) EXPECT_EQ(TextView::FindControl(name), root.Find<Button>(name)) << name;

    auto& light = *Make("Light at=100,0,-2 button 160x80 color=#FFFFFF00").GetComponent<Button>();
    light.OnTap([](const POINTER_INFO&) {});
    Step();
    EXPECT_EQ(TextView::Describe(), "[1 Shop, 2]\n[2 Mail, 48]\n") << "it is seen through a clear one";
    EXPECT_EQ(TextView::FindControl("Mail"), &light);
}

TEST_F(DisplayTest, TellsTheScreenInWords) {
    GameObject& root = Make(R"(
        Screen
          Covered     at=0,0,2 text "Under the shade"
          Shade       at=0,0,1 sprite 2000x2000 color=#000000A0
          Title       at=0,200 text "[#FFD040]Options"
          Sound       at=100,0 toggle
          SoundName   at=-100,0 text "Sound"
          OK          at=100,-100 button "Fine"
          Buy         at=-100,-100 button "Buy" enabled=false)");
    Step();

    EXPECT_EQ(TextView::Describe(), "Options\n[1 Sound (on)]\nBuy  [2 Fine]\n");
    for (const char* name : {"Fine", "Screen/OK"}) EXPECT_EQ(TextView::FindControl(name), root.Find<Button>("OK"));
    EXPECT_EQ(TextView::FindControl("K"), nullptr);

    root.Get("SoundName").localPosition = {10, 200};
    root.Get("OK").localPosition.x = 640;
    root.Get<SpriteText>("SoundName").characterSize = 15;
    root.Get<Button>("Buy").Label()->maxWidth = 30;
    EXPECT_THAT(Blemishes(), ElementsAre(HasSubstr("only 15 units high"), HasSubstr("lies on \"Options\""),
                                         HasSubstr("/Text) leaves the screen"), HasSubstr("squeezed"),
                                         HasSubstr("/OK leaves the screen")));
}

TEST_F(DisplayTest, TellsWhatThePicturesOnAControlSay) {
    Make(R"(
        Screen
          Grade       at=-450,0 button 200x60 "Rare"
            Chosen    at=0,0 sprite 206x66 shape=ring rimWidth=5
          On          at=-150,0 button 200x60 "Fill"
            Box       at=-80,0 sprite 30x30 picture=✅
          Off         at=150,0 button 200x60 "Fill"
            Box       at=-80,0 sprite 30x30 picture=⬜
          Price       at=350,0 button 180x60 "New"
            Goods     at=20,0 sprite 30x30 picture=crystal
            Amount    at=60,0 text "x50"
          News        at=-450,-200 button 130x130 "Mail"
            Badge     at=60,60 sprite 30x30 picture=!
          Hero        at=-150,-200 button 130x130
          Used        at=150,-200 button 130x130
            Shade     at=0,0,-3 sprite 130x130 color=#000000A0
          Lost        at=350,-200
          {Hero,Used,Lost}
            Icon      at=0,0,-1 says "Odile, level 20"
              Face    sprite 110x110 picture=🧜
              Level   at=-40,40,-2 text "20")");
    Step();
    EXPECT_EQ(TextView::Describe(),
              "[1 Rare (chosen)]  [2 Fill (ticked)]  [3 Fill (not ticked)]  [4 New, Crystal x50]\n"
              "[5 Mail !]  [6 Odile, level 20]  [7 Odile, level 20 (dimmed)]  Odile, level 20\n");
}

TEST_F(DisplayTest, TellsWhichTextsAreHardToReadOrPartlyHiddenAndWhichPanelsLetTouchesThrough) {
    const std::pair<const char*, const char*> cases[] = {
        {"Name text \"Name\"", "has a contrast of"},
        {"Name text \"Name\" outline=#000000", nullptr},
        {"Name text \"Name\" size=36", nullptr},
        {"Name text \"Name\" ground=#000000A0", nullptr},
        {"Name text \"Na[#808080]me\" ground=#000000A0", nullptr},  // As light as all greys of the palette.
        {"Gauge bar 300x40 color=#9BE07A value=0.6\n Name text \"Name of some length\"", "has a contrast of"},
        {"Name text \"Name\" size=36\n Sign at=40,0,-1 sprite 30x30 picture=🔒", "is partly hidden by"},
        {"Name text \"Name\" size=36\n Frame z=-1 sprite 200x60 shape=ring", nullptr},
        {"Buy button 200x60\n Menu z=-1 sprite 300x90\n  Off z=-1 button 50x50", "Buy is touched through"},
        {"Buy button 200x60\n Menu z=-1 sprite 300x90 collider 300x90\n  Off z=-1 button 50x50", nullptr},
    };
    Make("Ground z=1 sprite 600x200 color=#808080");
    GameObject& screen = GameObject::Create("Screen", &GameObject::Create("Layer"));
    for (const auto& [text, blemish] : cases) {
        GameObject& object = Make(text, &screen);
        const auto blemishes = Blemishes();
        EXPECT_EQ(blemishes.size(), blemish ? 1 : 0) << text;
        if (blemish) EXPECT_THAT(blemishes, Each(HasSubstr(blemish))) << text;
        object.DestroyImmediate();
    }
}

TEST_F(DisplayTest, TheTextViewNamesFiguresForWhomNobodySpeaksAndTellsWhereAListGoesOn) {
    GameObject& root = Make(R"(
        Screen
          First       at=-300,100 skeleton 100x100 picture=🐺 caption=Wolf
          Second      at=300,100 skeleton 100x100 picture=🐺 caption=Wolf
          Camp        at=300,250 says "A bear, 80%"
            Bear      at=0,0 skeleton 100x100 picture=🐻 caption=Bear
            Life      at=0,60 bar value=0.8
          Rows        at=0,-200 list 400x200)");
    auto& list = root.Get<ScrollList>("Rows");
    for (int i = 0; i < 3; ++i) list.Append(Make("Row item 400x100"));
    Step();

    EXPECT_EQ(TextView::Describe(), "A bear, 80%\n{Wolf}  {Wolf 2}\n[91 further down]\n");
    EXPECT_NEAR(TextView::FindPoint("Wolf 2").value().x, 940, 1);

    EXPECT_TRUE(TextView::ShowMore("further down"));
    EXPECT_THAT(TextView::Describe(), testing::EndsWith("}\n[92 further up]\n"));
}

std::unique_ptr<Window> OpenWindow() {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    auto window = Window::Open("test");
    unsetenv("SDL_VIDEODRIVER");
    return window;
}

TEST_F(DisplayTest, AWindowThatTheDisplayCannotShowIsNone) {
    for (const char* usable : {"", "1", "01"}) {
        usableAccelerations = usable;
        EXPECT_EQ(OpenWindow() != nullptr, *usable != 0) << usable;
    }
}

TEST_F(DisplayTest, TheWindowTurnsEventsIntoWhatAPlayerDoes) {
    const auto window = OpenWindow();
    ASSERT_TRUE(window);
    SDL_Rect display;
    SDL_GetDisplayUsableBounds(0, &display);
    EXPECT_LT(display.w, 1280) << "this driver's is small";
    EXPECT_EQ(Screen::Width(), display.w);
    const int middle = Screen::Width() / 2;
    const auto send = [&](SDL_Event event) {
        SDL_PushEvent(&event);
        window->TakeEvents();
        Step();
    };
    const auto& field = *Make("Name at=0,200 field").GetComponent<TextField>();

    const SDL_Event press = {
        .button = {
            .type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .state = SDL_PRESSED, .x = middle, .y = 160}};
    const SDL_Event lift = {.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_LEFT, .x = middle, .y = 160}};
    send(press);
    send(lift);
    send({.text = {.type = SDL_TEXTINPUT, .text = "Añx"}});
    send({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_BACKSPACE}}});
    send({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_RETURN}}});
    EXPECT_EQ(field.Text(), "Añ");
    send({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_ESCAPE}}});
    EXPECT_TRUE(Input::BackKeyWentDown());

    SDL_SetWindowSize(SDL_GetWindowFromID(1), 800, 900);
    send({.motion = {.type = SDL_MOUSEMOTION, .windowID = 1, .x = 0, .y = 150}});
    EXPECT_EQ(Screen::Size(), (Vector2{800, 600})) << "the game has the middle of a higher window";
    EXPECT_EQ(Input::PointerPosition(), (Vector2{0, 600}));
    Make("Meadow sprite 3000x3000 color=#00FF00");
    window->Show();
    const auto shownPixel = [](int row = 150) {
        const SDL_Surface* surface = SDL_GetWindowSurface(SDL_GetWindowFromID(1));
        return static_cast<uint32_t*>(surface->pixels) + row * surface->w;
    };
    const uint32_t green = *shownPixel();
    EXPECT_NE(green, 0);
    EXPECT_EQ(*shownPixel(149), 0);
    *shownPixel() = 0;
    window->Show();
    EXPECT_EQ(*shownPixel(), 0) << "where nothing has changed, nothing is sent";
    send({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_EXPOSED}});
    window->Show();
    EXPECT_EQ(*shownPixel(), green);

    send(press);
    send({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}});
    EXPECT_TRUE(Application::IsPaused());
    send({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_RESTORED}});
    EXPECT_FALSE(Input::PrimaryHeld());
    send(lift);
    Step();
    EXPECT_TRUE(Input::PrimaryWentUp()) << "the next click counts, although SDL has not told its press";
    send({.type = SDL_QUIT});
    EXPECT_TRUE(Application::IsQuitRequested());
}

}  // namespace
}  // namespace gh
