#include <cmath>
#include <cstdlib>
#include <functional>
#include <map>
#include <regex>
#include <set>
#include <utility>

#include "SampleOpening.h"
#include "app/GameStateTable.h"
#include "app/GameTicker.h"
#include "app/PopupTable.h"
#include "app/startup/GameTexts.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/base/Missing.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/controls/Button.h"
#include "engine/controls/Control.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/Scroller.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/UIManager.h"
#include "engine/device/Screen.h"
#include "engine/display/Painter.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/text/Format.h"
#include "engine/words/TextView.h"
#include "features/chat/GameUIChat.h"
#include "features/chat/QFChatUI.h"
#include "features/events/AttendanceDB.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "features/guides/NoticeGuideManager.h"
#include "features/heroes/UnitIcon.h"
#include "features/social/QFSocial.h"
#include "features/tutorials/TutorialInstance.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/screens/ExplainPopupState.h"
#include "net/OnlyAsks.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "support/AsWritten.h"
#include "support/Blemishes.h"
#include "support/Covered.h"
#include "support/LooksLikeButton.h"
#include "support/PlayerTest.h"
#include "support/PlayerThings.h"
#include "support/ScreenClips.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"
#include "ui/QFSound.h"
#include "ui/icons/ElementIcon.h"
#include "ui/widgets/Closes.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/UIRadioButtonEx.h"

namespace gh {
namespace {

using testing::ContainsRegex;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Le;
using testing::Not;
using testing::SizeIs;

// The seasoned player in the village, who opens popups, reads them, and taps them wherever they can be tapped. With the
// environment variable POPUP_PICTURES set to a folder, a picture of each goes there, and of all that a tap leads to:
// the next page, the second tab, the marked piece, the result. POPUP_SHAPE=1024x768 chooses another display.
class Visitor : public PlayerTest {
public:
    explicit Visitor(std::string_view player = "seasoned") : PlayerTest(player) { EnterVillage(); }

    void Visit(SUB_GAME_STATE id) {
        id_ = id;
        Open();
        ASSERT_TRUE(Popup().IsOpen());
        ExpectWordsForAllKeys();
        ExpectWords();
        ExpectEnterToBuyNothing();
        ExpectNoTouchToPassThrough();
        EXPECT_THAT(ScreenText(), Not(HasSubstr("Loading..."))) << "opens empty: show it in openings/ as the game does";
        const std::string name = Popup().RootObj()->name;
        Look(name);
        ExpectRoomOnATablet();

        // Each tap gets an opening of its own, as it may close the popup or cover the other controls.
        const size_t count = ReachableControls().size();
        for (const Control* control : ReachableControls()) ExpectPurpose(*control);
        if (count == 0) CloseAll();
        for (size_t index = 0; index < count; ++index) {
            if (index > 0) Open();
            const std::vector<Control*> controls = ReachableControls();
            const Control* target = index < controls.size() ? controls[index] : nullptr;
            SCOPED_TRACE(target ? "a tap on " + target->Object().Path() : "a later opening with fewer controls");
            const bool warns = target && LooksFinal(target->Object());
            const std::set<int64_t> owned = ThingsOwned();
            if (target) TapForAnswer(*target);
            RunFor(0.7);
            ExpectAtRest();
            if (!warns) EXPECT_TRUE(std::ranges::includes(ThingsOwned(), owned)) << "does not warn that it uses up";
            ExpectWordsForAllKeys();
            ExpectTouchesOnTop();
            Look(Format("{0} {1:00}", name, index));
            CloseAll();
        }
    }

    // What the village shows, once its marks are set.
    static std::string ReadVillage() {
        RunFor(2);
        ExpectAtRest();
        return TextView::DescribeWithPictures();
    }

    // What it shows, and what comes with each of its tabs and their tabs, with the choice of a thing, and with buttons.
    std::string Read(SUB_GAME_STATE id) {
        id_ = id;
        OpenAtStart();
        std::string view;
        ReadScreen(view);
        CloseNotices([&view] { view += "--- below that\n" + TextView::DescribeWithPictures(); });
        known_.clear();
        ReadPage(view, {});
        CloseAll();
        return view;
    }

    // The touch that skips a show taps nothing of what it brings up.
    void SkipShow(SUB_GAME_STATE id) {
        id_ = id;
        const auto untouched = SpotsAfterTouch({});
        CloseAll();
        auto spots = SpotsAfterTouch(kBesideAll);
        const SUB_GAME_STATE top = TopPopup();
        CloseAll();
        std::erase_if(spots, [&](const auto& spot) { return untouched.contains(spot.first); });
        if (spots.empty()) return;  // Else look again, as some things come only at the first opening.
        for (const auto& [path, _] : SpotsAfterTouch({})) spots.erase(path);  // They come by themselves.
        const bool closesBeside = UIManager::Instance().Pick(kBesideAll).control;
        CloseAll();
        if (closesBeside) return;
        for (const auto& [path, place] : spots) {
            SpotsAfterTouch(place);
            EXPECT_EQ(TopPopup(), top) << "by a tap on " << path;
            CloseAll();
        }
    }

    // On the terminal a player taps what has a number. So each show leads to a control that does something, or says
    // that a touch anywhere goes on, and then it does.
    void GoOnByNumbers(SUB_GAME_STATE id) {
        constexpr double kLongestShow = 8, kAtOnce = 0.5;
        id_ = id;
        Open();
        CloseNotices();
        const auto isOver = [this] {
            return TopPopup() != id_ || std::ranges::any_of(ReachableControls(), &Control::AnswersTaps);
        };
        for (bool goesOn = true; goesOn && !isOver();) {
            goesOn = RunUntil([&] { return isOver() || TextView::AsksForTouch(); }, kLongestShow);
            const std::string asking = TextView::DescribeWithPictures();
            Finger::TapAt(kBesideAll);
            goesOn &= RunUntil([&] { return isOver() || TextView::DescribeWithPictures() != asking; }, kAtOnce);
            EXPECT_TRUE(goesOn) << Popup().PrefabName() << "\n" << asking;
        }
        CloseAll();
    }

    // What it says while an answer is on its way: to its tabs and refreshes, or, if the server never speaks, from the
    // first.
    std::string Wait(SUB_GAME_STATE id, bool isServerMute) {
        constexpr float kRefreshRests = 100;
        id_ = id;
        known_.clear();
        ReturnToStart();
        Time::SkipRealtime(kRefreshRests);
        Step();
        std::string told;
        if (isServerMute) {
            told = TellWait("opening", isServerMute, [this] { Push(); });
        } else {
            Open();
            CloseNotices();
        }
        std::vector<std::string> ahead;
        const auto lookAround = [&] {
            const auto choices = NewChoices();
            ahead.insert(ahead.end(), choices.rbegin(), choices.rend());
            for (const Control* control : ReachableControls()) {
                const GameObject& object = control->Object();
                if (object.name.find("Refresh") != std::string::npos && known_.insert(object.Path()).second)
                    ahead.push_back(object.Path());
            }
        };
        for (lookAround(); !ahead.empty() && TopPopup() == id_; lookAround()) {
            const GameObject* choice = Reachable(ahead.back());
            ahead.pop_back();
            if (choice) told += TellWait(choice->name, isServerMute, [choice] { Finger::Tap(*choice); });
        }
        QFNetwork::ClearQueue();
        server.WorkAsUsual();
        CloseAll();
        return told;
    }

    // What is explained on the first visit, and what the back key does there, press by press, up to the one that closes
    // it or does nothing.
    std::string PressBack(SUB_GAME_STATE id) {
        id_ = id;
        const std::string explained = ExplainAtFirst();
        CloseNotices();
        std::string told, last;
        for (int press = 0; press < 9 && Popup().IsOpen(); ++press) {
            constexpr double kLongestShow = 6;
            if (last == "stays") RunFor(kLongestShow);  // Some let nobody out before.
            const std::string next = Popup().IsOpen() ? PressBackOnce() : "ends";
            if (next != last) told += (told.empty() ? "" : ", then ") + next;
            if (next == "stays" && last == next) break;
            last = next;
        }
        CloseAll();
        return explained + told;
    }

    // What it does by itself while somebody holds something, to read about it.
    std::string HoldStill(SUB_GAME_STATE id) {
        id_ = id;
        OpenAtStart();
        CloseNotices();
        server.TakeSeen();
        Finger::PressAt(kBesideAll);
        RunFor(15);
        std::string told = Popup().IsOpen() ? "" : " closes";
        for (const auto& request : server.TakeSeen()) {
            if (!OnlyAsks(request.api)) told += " " + request.api;
        }
        InputQueue::CancelTouch();
        CloseAll();
        return told;
    }

    // Neither a popup nor what it has opened may keep anything of the player after the logout.
    void ExpectForgottenAtLogout() {
        const auto things = ThingsOfThePlayer();
        Game::LogoutSeq(/*autoLogin=*/false, /*platformLogout=*/false);
        EXPECT_TRUE(RunUntil([] { return Game::GameState == Game::TITLE_STATE; }, 60));
        ExpectForgotten(things);
    }

private:
    static constexpr Vector2 kBesideAll{3, 3};

    void TestBody() override {}

    // Where the input is locked, an indicator tells the player to wait.
    std::string TellWait(const std::string& place, bool isServerMute, const std::function<void()>& act) {
        static const std::regex sign("Loading\\.\\.\\.|One moment \\.\\.\\.");
        constexpr float kForever = 1e6f, kSoon = 2;
        server.SetDelay(isServerMute ? kForever : kSoon);
        const size_t waiting = QFNetwork::PacketQueue.size();
        act();
        RunFor(0.5);
        const std::string view = TextView::DescribeWithPictures();
        std::string told;
        for (std::sregex_iterator found(view.begin(), view.end(), sign), end; found != end; ++found)
            told += " " + found->str();
        if (told.empty() && !GameUI::IsLockedInput()) {
            for (size_t i = waiting; i < QFNetwork::PacketQueue.size(); ++i)
                told += " nothing about " + QFNetwork::PacketQueue[i]->RequestJSONData()["api"].Str();
        }
        if (isServerMute) {
            GameUI::UnlockInput();
        } else {
            server.WorkAsUsual();
            ExpectAtRest();
        }
        return told.empty() ? "" : "    " + place + ":" + told + "\n";
    }

    // It is always the same moment of the day, with the same luck, whatever has been open before.
    void ReturnToStart() const {
        Random::Seed(1);
        constexpr double kPastTheSecond = 0.01;  // So that each clock changes in the same frame.
        Time::SkipRealtime(std::ceil(Time::ExactRealtime()) + kPastTheSecond - Time::ExactRealtime());
        Time::SetWallClock(start_);
        QFNetwork::Set_Server_time(static_cast<int32_t>(start_));
    }

    // No clock tells how long the popups before it have taken, and the gifts for time in the game wait.
    void OpenAtStart() const {
        if (auto* gifts = Game::attendanceDB().Find<TimeRewardBonusDataManager>()) gifts->SessionExpired();
        ReturnToStart();
        GameTicker::Instance().Restart();
        Open();
    }

    // Opens it, twice if the first visit brings a lesson.
    std::string ExplainAtFirst() {
        ReturnToStart();
        SetLessonsRead(false);
        Open();
        SetLessonsRead(true);
        if (TopPopup() == id_ && !TutorialManager::IsTutorialPlaying()) return "";
        const auto& page = Game::Popup<ExplainPopupState>();
        const std::string told = page.IsOpen() && page.kId != id_ ? Format("explains \"{0}\", ", page.CurText()) : "";
        TutorialManager::ClearProcessQueue();
        CloseAll();
        ReturnToStart();
        Open();
        return told;
    }

    static void SetLessonsRead(bool read) {
        for (const auto& [_, lesson] : Game::tutorialInstanceDic()) lesson->isDone = read ? 1 : 0;
    }

    PopupState& Popup() const { return *Game::GetSubGSO(id_); }

    void Push() const {
        const auto sample = SampleOpening::All().find(id_);
        sample != SampleOpening::All().end() ? sample->second() : Game::PushSubGameState(id_);
    }

    void Open() const {
        TakeScreenClips();
        Push();
        RunFor(1);
        ExpectAtRest();
        // A banner lies over any screen for three seconds.
        if (ScrollList* banners = NoticeGuideManager::noticeGuideScrollList()) banners->Clear(RemovedRow::Destroy);
    }

    // What lies over it from the first.
    void CloseNotices(const std::function<void()>& afterEach = [] {}) const {
        for (int notice = 0; notice < 3 && TopPopup() != id_ && Game::SubGameStateOBJECT(); ++notice) {
            Game::SubGameStateOBJECT()->Close();
            RunFor(0.5);
            ExpectAtRest();
            afterEach();
        }
    }

    std::string PressBackOnce() {
        const SUB_GAME_STATE top = TopPopup();
        const std::string before = WordsWithoutNumbers();
        TakeSentApis();
        PressBackKey();
        RunRequests();
        std::string told;
        for (const std::string& request : TakeSentApis()) {
            if (!OnlyAsks(request)) told += "sends " + request + ", ";
        }
        RunFor(0.5);
        ExpectAtRest();
        const PopupState* next = Game::SubGameStateOBJECT();
        if (!Popup().IsOpen()) return told + (next ? "closes to " + next->PrefabName() : "closes");
        if (TopPopup() == top) return told + (WordsWithoutNumbers() == before ? "stays" : "goes on");
        const auto* text = next->Find<SpriteText>("Popup/Text_Notice");
        return told + "opens " + next->PrefabName() + (text ? ": " + text->PlainText() : "");
    }

    static std::string WordsWithoutNumbers() {
        std::string words = ScreenText();
        std::erase_if(words, [](char letter) { return letter >= '0' && letter <= '9'; });  // Clocks run on.
        return words;
    }

    static void Choose(const GameObject& choice) {
        LetCachesAge();
        TakeScreenClips();
        Finger::Tap(choice);
        RunFor(0.5);
        ExpectAtRest();
    }

    // Adds the lines of the screen that are not in the view yet, the clips that it has played, and what the next second
    // changes on it.
    void ReadScreen(std::string& view) const {
        for (const Control* control : ReachableControls()) ExpectPurpose(*control);
        ExpectWords();
        ExpectWordsForAllKeys();
        const std::string now = TextView::DescribeWithPictures();
        view += LinesMissingIn(view, now) + TakeScreenClips();
        Time::SkipRealtime(1);
        GameTicker::Instance().Advance(1);
        Step();
        const std::string later = LinesMissingIn(now, TextView::DescribeWithPictures());
        if (!later.empty()) view += "--- a second later\n" + later;
    }

    // Adds what comes with each choice on the open page, with the pages behind it, and with each button. The way leads
    // from the opening to the page.
    void ReadPage(std::string& view, std::vector<std::string> way) {
        const auto buttons = NewButtons();
        const auto choices = NewChoices();
        for (const std::string& path : choices) {
            const GameObject* choice = Reach(path, way);
            if (!choice) continue;
            const std::string name = choice->name;
            view += "--- " + name + "\n";
            Choose(*choice);
            ReadScreen(view);
            Look(Format("Id{0} {1:00} {2}", static_cast<int>(id_), known_.size(), name));
            way.push_back(path);
            ReadPage(view, way);
            way.pop_back();
        }
        if (!buttons.empty() && !choices.empty()) Return(way);
        for (const auto& [path, heading] : buttons) {
            if (const GameObject* button = Reach(path, way)) view += ReadButton(*button, heading);
        }
    }

    // What changes with it, or the name of the popup to which it leads.
    std::string ReadButton(const GameObject& button, const std::string& heading) const {
        const std::string before = TextView::DescribeWithPictures();
        Choose(button);
        std::string news;
        if (TopPopup() == id_) {
            news = LinesMissingIn(before, TextView::DescribeWithPictures()) + TakeScreenClips();
        } else if (const PopupState* next = Game::SubGameStateOBJECT()) {
            news = next->PrefabName() + TitleOf(*next) + "\n";
            Game::PopSubGameState();
        }
        return news.empty() ? "" : heading + news;
    }

    // One popup may be several books or questions.
    static std::string TitleOf(const PopupState& popup) {
        std::string title;
        popup.RootObj()->ForEachInChildren<SpriteText>([&title](const SpriteText& text) {
            if (title.empty() && text.Object().name == "Text_Title" && text.Object().ActiveInHierarchy())
                title = ": " + text.PlainText();
        });
        return title;
    }

    // The control at that path, from a new opening if something hides it by now.
    const GameObject* Reach(const std::string& path, const std::vector<std::string>& way) {
        if (!Reachable(path)) Return(way);
        return Reachable(path);
    }

    void Return(const std::vector<std::string>& way) {
        CloseAll();
        OpenAtStart();
        CloseNotices();
        for (const std::string& step : way) {
            if (const GameObject* choice = Reachable(step)) Choose(*choice);
        }
    }

    void Look(const std::string& name) {
        EXPECT_THAT(Blemishes(), IsEmpty()) << ScreenText();
        ExpectRoomForNotices();
        const char* folder = std::getenv("POPUP_PICTURES");
        if (!folder || !Game::SubGameStateOBJECT()) return;
        if (pictured_.insert(WordsWithoutNumbers()).second)
            SavePicture(std::filesystem::path(folder) / (name + ".png"));
    }

    // Where the display is higher, everything is narrower.
    static void ExpectRoomOnATablet() {
        const int width = Screen::Width(), height = Screen::Height();
        Screen::SetSize(1024, 768);
        RunFor(0.1);
        EXPECT_THAT(Blemishes(), IsEmpty()) << "at 4:3";
        ExpectRoomForNotices();
        Screen::SetSize(width, height);
        RunFor(0.1);
    }

    static void ExpectRoomForNotices() {
        // Where many goods leave them no room, answers may lie over these.
        std::vector<std::string> tappable = TappableIn(NoticeLaneInPixels());
        std::erase_if(tappable, [](const auto& path) { return path.find("/InfoUIGroup/") != path.npos; });
        EXPECT_THAT(tappable, IsEmpty()) << "lies where notices stand (ui/ScreenNotice.h)";
        // Of what is on top, they may hide the title. On a guild's map that is the guild's plate.
        std::vector<std::string> hidden = ReadableIn(NoticeLaneInPixels());
        const PopupState* top = Game::SubGameStateOBJECT();
        std::erase_if(hidden, [&](const auto& path) {
            return !top || !path.starts_with(top->RootObj()->Path()) || path.find("/GuildGroup/") != path.npos;
        });
        EXPECT_THAT(hidden, SizeIs(Le(1))) << "lie where notices stand";
    }

    // A toast, and who strolls through the village, may lie over any text as they pass, what is called out in a fight
    // grows as it comes, and a map can be seen from afar.
    static std::vector<std::string> Blemishes() {
        std::vector<std::string> blemishes = gh::Blemishes();
        std::erase_if(blemishes, [](const std::string& blemish) {
            constexpr std::string_view kPassing[] = {"(CommonUI/Toast/", "(UnitsInfoLayer/",
                                                     "/SkillCast/Board/Text) is", "/Map/Mover/"};
            return std::ranges::any_of(kPassing, [&](auto place) { return blemish.find(place) != blemish.npos; });
        });
        return blemishes;
    }

    void CloseAll() {
        if (QFChatUI::IsWindowOpen()) GameUI::ChattingButton();
        Game::ClearSubGameState();
        GameUI::HideToastPopup();
        UserStat::MyStat().SetLevel(level_);  // The level-up is shown for a lower one.
        ExpectAtRest();
        EXPECT_THAT(TakeErrors(), IsEmpty());
        EXPECT_THAT(Missing::Take(), IsEmpty());
        if (Game::GameState == Game::PLAY_STATE && Game::Logout_Seq == Game::LOGOUT_SEQ_NULL && QFSocial::isHome)
            return;
        ReturnToStart();  // Else the login would tell how long this popup has taken.
        Restart();
        EnterVillage();
    }

    std::vector<Control*> ReachableControls() const {
        const GameObject* root = Popup().RootObj();
        return root ? Finger::ReachableControls(*root) : std::vector<Control*>();
    }

    // The paths of the tabs that are not open, and of the first thing of a list, unless they have been named before.
    std::vector<std::string> NewChoices() {
        std::vector<std::string> choices;
        std::string thing;
        for (const Control* control : ReachableControls()) {
            const GameObject& object = control->Object();
            const auto* radio = dynamic_cast<const RadioButton*>(control);
            const bool isTab = radio || object.GetComponentInParent<UIRadioButtonEx>();
            if (isTab && known_.insert(object.Path()).second && !(radio && radio->Value()))
                choices.push_back(object.Path());
            if (!isTab && thing.empty() && !LooksLikeButton(*control) &&
                object.Parent()->GetComponentInParent<Scroller>())
                thing = object.Path();
        }
        if (!thing.empty() && known_.insert(thing).second) choices.push_back(thing);
        return choices;
    }

    const GameObject* Reachable(const std::string& path) const {
        const GameObject* root = Popup().RootObj();
        const GameObject* object = root ? root->FindOptional(path.substr(root->Path().size() + 1)) : nullptr;
        return object && Finger::Look(*object).point ? object : nullptr;
    }

    // The paths and headings of the buttons: of each row that is no list the first if they are numbered, and all if
    // they have names; then of those that stand alone. What does more than to show something is golden or red, as the
    // styles `.primary` and `.danger` are.
    std::vector<std::pair<std::string, std::string>> NewButtons() {
        static const Color kGolden = Color::FromBytes(0xD2, 0x88, 0x24);
        // What these do ends the popup, or shows in those after it.
        static const std::regex leftAlone("Close|Auto(matic)?_Button|Profit_Button");
        std::map<std::string, std::vector<const Button*>> rows;
        std::map<std::pair<const GameObject*, float>, int> neighbours;
        for (const Control* control : ReachableControls()) {
            const GameObject& object = control->Object();
            const auto* button = dynamic_cast<const Button*>(control);
            if (!button || button->color == kGolden || LooksFinal(object)) continue;
            if (dynamic_cast<const RadioButton*>(control) || object.GetComponentInParent<Scroller>()) continue;
            if (std::regex_search(object.name, leftAlone)) continue;
            std::string path = object.Path();
            std::erase_if(path, [](char letter) { return letter >= '0' && letter <= '9'; });
            std::vector<const Button*>& row = rows[path];
            if (row.empty()) ++neighbours[{object.Parent(), button->Size().x}];
            row.push_back(button);
        }
        std::vector<std::pair<std::string, std::string>> buttons, alone;
        for (const auto& [_, row] : rows) {
            const GameObject& first = row.front()->Object();
            const bool isNumbered = row.size() > 1;
            const bool isInRow = isNumbered || neighbours[{first.Parent(), row.front()->Size().x}] > 1;
            if (known_.insert(first.Path()).second)
                (isInRow ? buttons : alone)
                    .emplace_back(first.Path(), (isNumbered ? "--- the first " : "--- ") + first.name + "\n");
        }
        std::ranges::move(alone, std::back_inserter(buttons));
        return buttons;
    }

    // What can be tapped a moment after it has opened, and where; by then it has been touched there, if a place is
    // given.
    std::map<std::string, Vector2> SpotsAfterTouch(std::optional<Vector2> place) const {
        Push();
        RunFor(0.2);
        place ? Finger::TapAt(*place) : Step(2);
        RunFor(0.2);
        std::map<std::string, Vector2> spots;
        for (const Control* control : Finger::ReachableControls()) {
            const GameObject& object = control->Object();
            if (object.IsChildOf(*GameUI::uiModelessPopupUIs())) spots[object.Path()] = *Finger::Look(object).point;
        }
        return spots;
    }

    static bool HasPrice(const Control& control) {
        return control.Object().Parent()->name != "Rows" && control.Object().GetComponentInChildren<CurrencyText>();
    }

    // Beside it the player may say no.
    static bool IsAnswer(const Control& control) {
        const auto isNo = [](const GameObject* button) {
            const auto* label = button->GetComponent<Button>() ? button->GetComponentInChildren<SpriteText>() : nullptr;
            return label && (label->PlainText() == "Cancel" || label->PlainText() == "No");
        };
        return !isNo(&control.Object()) && !control.Object().GetComponent<Closes>() &&
               std::ranges::any_of(control.Object().Parent()->Children(), isNo);
    }

    // On the terminal.
    void ExpectEnterToBuyNothing() const {
        const bool hasPrice = Popup().RootObj()->GetComponentInChildren<CurrencyText>();
        const auto hint = hasPrice ? TextView::HintPoint() : std::nullopt;
        const Control* next = hint ? UIManager::Instance().Pick(*hint).control : nullptr;
        if (next && LooksLikeButton(*next)) ADD_FAILURE() << next->Object().Path() << " is not deliberate";
    }

    static void ExpectPurpose(const Control& control) {
        if (IsIdleButton(control)) ADD_FAILURE() << control.Object().Path() << " does nothing";
        if (LooksLikeButton(control) && (HasPrice(control) || IsAnswer(control)))
            EXPECT_TRUE(control.deliberate) << control.Object().Path() << " is not deliberate";
        if (control.refusal) return;
        control.Object().ForEachInChildren<SpriteText>([&](const SpriteText& text) {
            if (text.Object().ActiveInHierarchy())
                EXPECT_NE(text.PlainText(), "x0") << control.Object().Path() << " is lit before it has a price";
        });
    }

    // "x5" alone says neither what is paid nor what is gained, and "◀" not where it leads.
    static void ExpectWords() {
        static const std::regex amount("(^|\\n|  |, |\\[\\d* ?)x ?\\d[\\d,]*(?=$|\\n|\\]|  |, | \\()"),
            sign("\\[(\\d+ )?[^A-Za-z0-9(\\]]+(\\(|\\])");
        ExpectDifferentWordsForDifferentLooks();
        const std::string told = ScreenText();
        std::smatch found;
        if (std::regex_search(told, found, amount) || std::regex_search(told, found, sign))
            ADD_FAILURE() << "What is " << found.str() << "?\n" << told;
    }

    // Signs, texts and sparks, without the marks that are told as a control's state.
    static std::multiset<std::string> LookOf(const ElementIcon& icon) {
        constexpr std::string_view kStates[] = {"Select", "Blind", "Shade", "Tick", "Light"};
        std::multiset<std::string> look;
        icon.Object().ForEachInChildren<Renderer>([&](const Renderer& part) {
            const std::string& name = part.Object().name;
            const bool isState =
                std::ranges::any_of(kStates, [&](auto state) { return name.find(state) != name.npos; });
            const auto* graphic = part.As<Graphic>();
            if (isState || !part.Object().ActiveInHierarchy() || (graphic && !graphic->IsShown())) return;
            if (const auto* text = part.As<SpriteText>()) look.insert(text->Text());
            if (const auto* sparks = part.As<ParticleSystem>()) look.insert(sparks->picture);
            if (const auto* sprite = part.As<Sprite>())
                look.insert(sprite->frameSign.empty() ? sprite->picture : sprite->frameSign);
        });
        look.erase("");
        look.erase("✓");
        return look;
    }

    // Or somebody at the terminal gives up the wrong one.
    static void ExpectDifferentWordsForDifferentLooks() {
        std::map<std::string, std::multiset<std::string>> looks;
        GameObject::ForEachInScenes<ElementIcon>([&](const ElementIcon& icon) {
            const std::string words = icon.InWords();
            if (!words.empty()) EXPECT_EQ(looks.emplace(words, LookOf(icon)).first->second, LookOf(icon)) << words;
        });
    }

    // What looks like a button is heard when it is tapped.
    static void TapForAnswer(const Control& control) {
        const auto* hero = control.Object().GetComponentInChildren<UnitIcon>();
        const bool isOffered = hero && hero->GetUnit() && !hero->IsBlinded();
        const bool isButton = LooksLikeButton(control);
        const std::string path = control.Object().Path(), before = isButton ? ScreenText() : "";
        QFSound::SE_ON = true;  // A former tap may have switched them off.
        TakeSounds();
        Finger::Press(control.Object());
        const bool isAnswered = !isButton || ScreenText() != before;  // Some answer for as long as they are held.
        Finger::Lift();
        if (!isAnswered && TakeSounds().empty()) ADD_FAILURE() << path << " gives no answer";
        RunFor(0.3);
        if (isOffered) EXPECT_THAT(ToastText(), Not(ContainsRegex("can(no|')t"))) << path << " is not dimmed";
    }

    // What a screen adds while it is open must join the layer that takes touches.
    static void ExpectTouchesOnTop() {
        const PopupState* top = Game::SubGameStateOBJECT();
        if (!top || !top->RootObj()) return;
        top->RootObj()->ForEachInChildren<Control>([](const Control& control) {
            if (control.Object().layer != Game::modelessUILayer && control.Object().layer != Game::commonGuiLayer)
                ADD_FAILURE() << control.Object().Path() << " takes no touches";
        });
    }

    // Only the goods bar may be reached beside a popup.
    static void ExpectNoTouchToPassThrough() {
        for (const Control* control : Finger::ReachableControls()) {
            const GameObject& object = control->Object();
            EXPECT_TRUE(object.IsChildOf(*GameUI::uiModelessPopupUIs()) || object.IsChildOf(*GameUI::uiCommonUI()))
                << object.Path() << " can be tapped through it";
        }
    }

    static void ExpectAtRest() {
        RunRequests();
        EXPECT_TRUE(RunUntil([] { return !GameUI::IsLockedInput(); }, 60)) << "the input stays locked";
    }

    static void ExpectWordsForAllKeys() {
        static const std::regex key("(?!Popup_)(?=.*[a-z])[A-Za-z]+_\\w+");
        for (const std::string& text : ScreenTexts())
            EXPECT_FALSE(std::regex_match(text, key)) << text << " has no words";
    }

    // Another balance of the heroes changes none of the files of shown/.
    static void BalanceHeroes() {
        for (auto& [id, row] : Game::RSC().unit->dic) {
            const int32_t own = id % 100;
            row.atk_lv1 = 100 + own, row.def_lv1 = 80 + own, row.hp_lv1 = 1000 + 10 * own, row.speed = 90 + own % 10;
            row.atk_per_lv = 5, row.def_per_lv = 4, row.hp_per_lv = 50;
        }
    }

    void EnterVillage() {
        BalanceHeroes();
        LoadGameTexts(LocalizedText::GetLanguageCode());
        int width = 0, height = 0;
        const char* shape = std::getenv("POPUP_SHAPE");
        if (shape && std::sscanf(shape, "%dx%d", &width, &height) == 2) Screen::SetSize(width, height);
        // A popup may log out, but what the title does then is not its business.
        GameStateTable::Instance().Put(Game::TITLE_STATE, std::make_unique<GameStateObject>());
        Game::GetGSO(Game::TITLE_STATE)->sceneName.clear();
        ReturnToStart();
        Enter(Game::PLAY_STATE);
        // As the terminal does, which also listens when a popup has just closed.
        AddFrameHook(FramePhase::End, [last = SUB_GAME_STATE{}]() mutable {
            if (std::exchange(last, TopPopup()) != TopPopup()) TextView::Read();
        });
    }

    const int64_t start_ = Time::WallClock() / 60 * 60 + 1;  // However long the login took.
    const int32_t level_ = UserStat::MyStat().Level();
    SUB_GAME_STATE id_{};
    std::set<std::string> known_;  // The paths of what has been tapped.
    std::set<std::string> pictured_;
};

// One visitor opens them all, one after another, and begins anew after a failure.
class EveryPopupTest : public testing::TestWithParam<SUB_GAME_STATE> {
protected:
    static void TearDownTestSuite() {
        if (visitor) visitor->ExpectForgottenAtLogout();
        visitor.reset();
    }
    void TearDown() override {
        if (HasFailure()) visitor.reset();
    }

    static inline std::unique_ptr<Visitor> visitor;
};

TEST_P(EveryPopupTest, OpensTakesTapsAndCloses) {
    if (!visitor) visitor = std::make_unique<Visitor>();
    SCOPED_TRACE(Game::GetSubGSO(GetParam())->PrefabName());
    visitor->Visit(GetParam());
}

INSTANTIATE_TEST_SUITE_P(, EveryPopupTest, testing::ValuesIn(PopupTable::IdsWithClass()),
                         [](const auto& popup) { return "Id" + std::to_string(static_cast<int>(popup.param)); });

std::string NameOf(SUB_GAME_STATE id) {
    return Format("{0}_Id{1}", Game::GetSubGSO(id)->PrefabName(), static_cast<int>(id));
}

// What each popup shows stands in a file of shown/, so that a change of it is seen in the diff.
void ExpectToShowAsWritten(Visitor& visitor, SUB_GAME_STATE id, std::string_view folder = "") {
    const std::string name = NameOf(id);
    if (name.starts_with("Cheat/")) return;  // The developers' tools tell clocks.
    ExpectAsWritten(visitor.Read(id), Format("ui/shown/{0}{1}.txt", folder, name));
}

TEST(ShownTest, EveryPopupShowsWhatItsFileSays) {
    Visitor visitor;
    for (const SUB_GAME_STATE id : PopupTable::IdsWithClass()) ExpectToShowAsWritten(visitor, id);
}

// To those who are in no guild, and whose secret dungeon has closed.
TEST(ShownTest, SomePopupsShowOutsidersSomethingElse) {
    Visitor visitor("outsider");
    for (const SUB_GAME_STATE id : {Game::GUILD_UI_POPUP_STATE, Game::SECRET_DUNGEON_UI_POPUP_STATE})
        ExpectToShowAsWritten(visitor, id, "outsider/");
}

// With its marks, locks and icons: to a beginner, and to a veteran on whom much waits.
TEST(ShownTest, TheVillageShowsWhatItsFileSays) {
    for (const std::string_view player : {"novice", "busy"}) {
        Visitor visitor(player);
        ExpectAsWritten(Visitor::ReadVillage(), Format("ui/shown/village/{0}.txt", player));
    }
}

TEST(WaitingTest, ScreensSayThatTheyAreLoading) {
    std::string told;
    for (const bool isServerMute : {true, false}) {
        Visitor visitor;
        told += isServerMute ? "The server never answers\n" : "It takes its time\n";
        for (const SUB_GAME_STATE id : PopupTable::IdsWithClass()) {
            const std::string wait = visitor.Wait(id, isServerMute);
            if (!wait.empty()) told += "  " + NameOf(id) + "\n" + wait;
        }
    }
    ExpectAsWritten(told);
}

TEST(BackKeyTest, LeadsOutOfPopups) {
    Visitor visitor;
    std::string told;
    for (const SUB_GAME_STATE id : PopupTable::IdsWithClass()) told += NameOf(id) + ": " + visitor.PressBack(id) + "\n";
    ExpectAsWritten(told);
}

TEST(HeldScreenTest, GoesOnByItselfOnlyWhereItsFileSays) {
    Visitor visitor;
    std::string told;
    for (const SUB_GAME_STATE id : PopupTable::IdsWithClass()) {
        const std::string deeds = visitor.HoldStill(id);
        if (!deeds.empty()) told += NameOf(id) + ":" + deeds + "\n";
    }
    ExpectAsWritten(told);
}

TEST(NumbersTest, LeadThroughEveryPopup) {
    Visitor visitor;
    for (const SUB_GAME_STATE id : PopupTable::IdsWithClass()) visitor.GoOnByNumbers(id);
}

TEST(SkippedShowTest, ItsTouchTapsNothing) {
    Visitor visitor;
    for (const SUB_GAME_STATE id : PopupTable::IdsWithClass()) visitor.SkipShow(id);
}

}  // namespace
}  // namespace gh
