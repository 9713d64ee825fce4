#include "RandomPlay.h"

#include <iostream>
#include <regex>

#include "app/SceneLoadState.h"
#include "engine/base/Log.h"
#include "engine/base/Missing.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/controls/Sprite.h"
#include "engine/device/Application.h"
#include "engine/device/Screen.h"
#include "engine/display/Sight.h"
#include "engine/input/Finger.h"
#include "engine/io/Settings.h"
#include "engine/scene/Frame.h"
#include "engine/text/DateTime.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "features/social/QFSocial.h"
#include "features/tutorials/TutorialType.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "lobby/InterruptActionManager.h"
#include "lobby/PlayState.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"
#include "standin/StandInAccounts.h"
#include "standin/player/Player.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Guild.h"
#include "support/ClientModel.h"
#include "support/Covered.h"
#include "ui/GameUI.h"
#include "ui/ScreenNotice.h"

namespace gh {
namespace {

constexpr std::pair<int, int> kScreenSizes[] = {{1280, 720}, {1024, 768}, {1440, 720}};
// Any of content/accounts/.
constexpr std::string_view kAccounts[] = {"novice",     "seasoned", "new",  "workshop",     "full-gear", "full-jewels",
                                          "full-runes", "learner",  "busy", "guild-battle", "full-slots"};
// Of the world and of the phone; the servers tell the time of a third.
constexpr std::pair<std::string_view, std::string_view> kZones[] = {
    {"US/Pacific", "Pacific/Auckland"}, {"Asia/Seoul", "Pacific/Honolulu"}, {"Pacific/Auckland", "Europe/Paris"}};
constexpr int kLongestWayHome = 800;  // In steps. Who taps everything begins many a battle anew.
constexpr double kLongestLock = 150;  // In seconds; more than a chain of late replies takes.
constexpr size_t kStepsKept = 40;
constexpr int kDeedsPerKill = 10;
constexpr int kStepsPerWait = 20;

bool IsAtHome() {
    return PlayState::IsPlaying() && QFSocial::isHome && !SceneLoadState::IsLoading() &&
           Game::CountSubGameStateStack() == 0 && !GameUI::IsLockedInput() && QFNetwork::PacketQueue.empty() &&
           !QFNetwork::FailedPacket && Game::Logout_Seq == Game::LOGOUT_SEQ_NULL;
}

void Refute(std::string_view what, const std::vector<std::string>& findings) {
    std::string lines;
    for (const std::string& finding : std::set(findings.begin(), findings.end()))
        lines += (lines.empty() ? "" : "\n") + finding;
    if (!findings.empty()) throw Error(Format("{0}: {1}", what, lines));
}

// A text key, a place for an argument, an id where a name belongs, or the name of the label or of what it lies in.
bool IsNoWords(const std::string& text, const GameObject& label) {
    static const std::regex key(R"([A-Za-z0-9]_[A-Za-z0-9]|\{\d|\(Clone\))"), id(R"(\d{3,})"),
        joined(R"(\w+[a-z][A-Z]\w+)");
    if (text.find_first_of("_{(") != text.npos && std::regex_search(text, key)) return true;
    if (label.name.find("Name") != text.npos && std::regex_match(text, id)) return true;
    for (const GameObject* above = &label; above; above = above->Parent()) {
        if (above->name == text) return std::regex_match(text, joined);
    }
    return false;
}

int64_t NextMidnight(std::string_view zone, int64_t utc) {
    return StandIn::UtcOf(zone, StandIn::TimeIn(zone, utc).Date().AddDays(1));
}

// How far the guild's missions are. Mates go on with them, and the guild's screen asks.
bool IsWorkOfMates(std::string_view path) {
    const bool isMission = path.starts_with("guild missions/");
    return path == "guild/guild/guild_experience" ||
           (isMission && (path.ends_with("/done") || Strings::Contains(path, "/line ")));
}

// The server hears of it only with the next attack.
bool IsPartyOfSecretDungeon(std::string_view path) {
    return path.starts_with("secret dungeons/") && (path.ends_with("/heroes") || path.ends_with("/pet"));
}

// Energy and points grow with the time, so both sides of a comparison are read at the same one. A hero's lock that
// the server has refused stays as the player set it, for that session. The village asks for the mail, the packages, the
// summon missions, the world's bosses, the guild battle and what guilds offer in its own time, the map for the dungeons
// and the arena, and the friends' screen for requests.
ClientModel::Values ModelsAt(int64_t date, bool mayRefuse) {
    QFNetwork::Set_Server_time(static_cast<int32_t>(date));
    ClientModel::Values values = ClientModel::ReadAll();
    std::erase_if(values, [=](const auto& value) {
        for (const std::string_view later :
             {"mail/", "packages/", "farming dungeons/", "guild shop/", "guild invitations/", "secret events/",
              "world boss/", "arena/", "summon missions/", "world raid/", "guild battle/", "friend requests/"}) {
            if (value.first.starts_with(later)) return true;
        }
        if (value.first == "preferences/ArenaEventRultConfirmTime")
            return true;  // Noted when the village shows the icon.
        if (IsWorkOfMates(value.first) || IsPartyOfSecretDungeon(value.first)) return true;
        return mayRefuse && value.first.starts_with("heroes/") && value.first.ends_with("/locked");
    });
    return values;
}

}  // namespace

RandomPlay::RandomPlay(uint32_t seed)
    : seed_(seed),
      dice_(seed),
      hand_(dice_,
            [this](const std::string& step) {
                Tell(Format("{0} [{1}] {2}", ++steps_, CurrentPlace(), step));
                if (Strings::Contains(step, formerName_)) formerName_.clear();  // The player writes it again.
            }),
      account_(seed),
      isFaulty_(dice_.OneIn(2)),
      lies_(isFaulty_ && dice_.OneIn(3)),
      timeFlies_(dice_.OneIn(3)) {
    // Some things open on one weekday, and at some hours two clocks show different ones.
    constexpr int64_t kDayAndHours = DateTime::kSecondsPerDay + 5 * 3600;
    Time::SetWallClock(Time::WallClock() + seed % 7 * kDayAndHours);
    loggedInAt_ = Time::WallClock();
    SetUpRun();
    circumstances_ = Format("seed {0}: the {1} account at {2}x{3} on a {4} line", seed, InTurn(kAccounts, account_),
                            Screen::Width(), Screen::Height(),
                            lies_       ? "lying"
                            : isFaulty_ ? "faulty"
                                        : "sound but terse");
}

void RandomPlay::SetUpRun() {
    const auto [width, height] = InTurn(kScreenSizes, seed_ / std::size(kAccounts));
    Screen::SetSize(width, height);
    Random::Seed(seed_ + steps_);
    const auto& [world, phone] = InTurn(kZones, seed_);
    StandIn::dayZone = world;
    Settings::Set("time-zone", phone);
    ChooseAccount();
    if (!isFaulty_) servers->game.SpeakPlainly(seed_);
    line_.emplace(*servers, dice_, [this](const std::string& what) { Tell("      " + what); });
    lastUnlocked_ = Time::ExactRealtime();
    AddFrameHook(FramePhase::End, [this] {
        if (!GameUI::IsLockedInput()) lastUnlocked_ = Time::ExactRealtime();
        visited_.insert(CurrentPlace());
        if (isAtPlay_) CountDownToKill();
    });
}

void RandomPlay::StartAgain() {
    Tell("the client starts again");
    const int64_t date = Time::WallClock();
    if (line_->HasLied()) TakeErrors(), Missing::Take();  // A kill may have left those of the last lie.
    line_.reset();
    framesToKill_.reset();
    Restart([this] {
        if (kill_) kill_->PutBack();
    });
    Time::SetWallClock(date);
    SetUpRun();
}

// Now and then after the server has changed the player: before the client hears of it, or soon after.
void RandomPlay::CountDownToKill() {
    if (line_->TakeDeeds() > 0 && !framesToKill_ && dice_.OneIn(kDeedsPerKill))
        framesToKill_ = dice_.Pick({0, 0, 1, 4, 30});
    if (Game::Logout_Seq != Game::LOGOUT_SEQ_NULL) framesToKill_.reset();  // Who logs out may return as somebody else.
    if (!framesToKill_ || kill_ || (*framesToKill_)-- > 0) return;
    kill_.emplace(*servers);
    framesToKill_.reset();
}

void RandomPlay::GoOnAfterKill() {
    Tell("the client was killed meanwhile");
    StartAgain();
    const auto warnings = std::make_shared<std::vector<std::string>>();
    Log::AddListener([warnings](std::string_view text, std::string_view, LogType type) {
        if (type == LogType::Warning) warnings->emplace_back(text);
    });
    RunToTitle();
    EnterGame();
    LookAround();
    Refute("the start after a kill warns", *warnings);
    const std::string changes = kill_->Changes(*servers);
    if (!changes.empty()) throw Error("the start after a kill has changed the player: " + changes);
    kill_.reset();
    ++kills_;
}

void RandomPlay::ChooseAccount() {
    servers->game.WithAccounts(
        [this](StandInAccounts& accounts) { accounts.ChooseStartingPoint(InTurn(kAccounts, account_)); });
}

// The first fights and lessons come before a beginner's village.
void RandomPlay::EnterGame() {
    loggedInAt_ = Time::WallClock();  // Midnight may pass while the client still asks.
    Tap(kTouch);
    constexpr auto isThere = [] {
        const bool isFighting = Game::GameState == Game::PROLOGUE_STATE || Game::GameState == Game::BATTLE_STATE;
        return !SceneLoadState::IsLoading() && (isFighting || PlayState::IsPlaying());
    };
    if (!RunUntil(isThere, kLongestLock)) throw Error("the way into the game is blocked in " + CurrentPlace());
    InterruptActionManager::IsFirstLogin = false;  // No package greets the player.
}

void RandomPlay::Play(int steps) {
    for (const int end = steps_ + steps; steps_ < end;) {
        for (int left = dice_.Between(50, 250); left > 0 && steps_ < end; --left) {
            line_->isFaulty = isFaulty_;
            line_->lies = lies_;
            if (timeFlies_ && dice_.OneIn(kStepsPerWait)) LetTimePass();
            isAtPlay_ = true;
            hand_.TakeStep();
            isAtPlay_ = false;
            kill_ ? GoOnAfterKill() : LookAround();
        }
        GoHome();
        if (dice_.OneIn(4)) CompareWithFreshLogin();
    }
}

// Mostly up to the last seconds of a day, which then ends under whatever is open.
void RandomPlay::LetTimePass() {
    const int64_t now = Time::WallClock();
    const int64_t midnight = NextMidnight(dice_.OneIn(3) ? StandIn::kServerZone : StandIn::dayZone, now);
    const int64_t end = dice_.OneIn(3) ? now + dice_.Between(60, 7200) : std::max(midnight - dice_.Between(1, 12), now);
    Tell(Format("      {0} s pass", end - now));
    Time::SkipRealtime(static_cast<double>(end - now));
    lastUnlocked_ = Time::ExactRealtime();
}

void RandomPlay::GoHome() {
    Tell("the player turns home");
    line_->isFaulty = line_->lies = false;
    hand_.TurnHome();
    // It must last: a popup may be about to open, or a battle to begin.
    for (int left = kLongestWayHome; !IsAtHome() || RunUntil(std::not_fn(IsAtHome), 1); --left) {
        if (left == 0) throw Error("no way out of " + CurrentPlace());
        hand_.TakeStepHome();
        LookAround();
    }
}

void RandomPlay::LogOutAndInAsAnotherAccount() {
    Tell("another account logs in");
    const std::string name = PlayerInfo::username;
    Game::LogoutSeq(false, false);
    RunToTitle();
    Refute("something outlives the account", leftovers_->Find());
    formerName_ = name;
    ++account_;
    ChooseAccount();
    EnterGame();
    // Both may have typed the same one, and a short one stands in many a number.
    if (PlayerInfo::username == formerName_ || formerName_.size() < 4) formerName_.clear();
}

void RandomPlay::LeaveLessonsUnfinished() {
    if (PlayerInfo::isTutorial() || !dice_.OneIn(2)) return;
    Tell("some lessons are still to come");
    servers->game.WithPlayer([this](StandIn::Player& player) {
        constexpr auto isOfFeature = [](int32_t id) {
            return id >= static_cast<int32_t>(TutorialType::AutoBattle) &&
                   (id < static_cast<int32_t>(TutorialType::First_1Wave) ||
                    id >= static_cast<int32_t>(TutorialType::PetDungeon));
        };
        std::erase_if(player.cleared_tutorials, [&](int32_t id) { return isOfFeature(id) && dice_.OneIn(5); });
    });
    StartAgain();
    RunToTitle();
    EnterGame();
}

void RandomPlay::CompareWithFreshLogin() {
    constexpr double kLongestPause = 300;  // Of the client, before it asks again for what was refused.
    if (line_->HasRefusedForLong()) RunFor(kLongestPause);
    const int64_t date = Time::WallClock();
    const bool knowsTooLittle = line_->HasLied() || line_->HasWithheld();
    // Much of what a new day or a new board of guild missions changes is only asked for when a screen needs it.
    int64_t nextNews =
        std::min(NextMidnight(StandIn::kServerZone, loggedInAt_), NextMidnight(StandIn::dayZone, loggedInAt_));
    servers->game.WithPlayer([&](StandIn::Player& player) {
        auto& guild = player.Of<StandIn::OwnGuild>();
        const int64_t ends = guild.id == 0 ? 0 : guild.known[guild.id].missions.Ends();
        if (ends > loggedInAt_) nextNews = std::min(nextNews, ends);
    });
    ClientModel::Values played;
    if (!knowsTooLittle) played = ModelsAt(date, isFaulty_);  // Else it may list two billion floors of a lie.
    StartAgain();
    auto isClockHeld = std::make_shared<bool>(true);
    AddFrameHook(FramePhase::End, [isClockHeld, date] {
        if (*isClockHeld) Time::SetWallClock(date);
    });
    RunToTitle();
    leftovers_.emplace();
    EnterGame();
    *isClockHeld = false;
    LookAround();
    if (date >= nextNews || knowsTooLittle || PlayerInfo::isTutorial()) return;
    ClientModel::Values read = ModelsAt(date, isFaulty_);
    const auto mayHaveEnded = [](const auto& value) { return value.first.starts_with("secret dungeons/"); };
    if (timeFlies_) std::erase_if(played, mayHaveEnded), std::erase_if(read, mayHaveEnded);
    const std::string differences = ClientModel::Differences(played, read);
    if (!differences.empty()) throw Error("the models differ: " + differences);
}

void RandomPlay::LookAround() {
    auto errors = TakeErrors();
    const auto gaps = Missing::Take();
    // A lesson breaks off when the server's refusal has closed its screen.
    if (isFaulty_) std::erase_if(errors, [](const auto& error) { return Strings::Contains(error, " of lesson "); });
    const bool isTrue = !line_->HasLied();
    if (isTrue) Refute("an error is logged", errors), Refute("the content has a gap", gaps);
    // What is open at midnight may have closed behind it.
    if (!isFaulty_ && !timeFlies_ && !line_->HasRefusedAsWanted() &&
        Game::Popup<NetworkErrorAlertPopupState>().IsOpen())
        throw Error("the server refuses what was offered in " + CurrentPlace());
    if (Application::IsQuitRequested()) return StartAgain();
    if (Time::ExactRealtime() - lastUnlocked_ > kLongestLock)
        throw Error("the input stays locked in " + CurrentPlace());
    if (const std::string api = line_->AskedInVain(); !api.empty())
        throw Error("the client goes on asking for what is refused: " + api);
    if (isTrue) CheckWords();
    CheckNotices();
    const auto& pointer = Game::Popup<DungeonGuidePopupState>();
    if (pointer.IsTop() && pointer.Target() && !GameUI::IsLockedInput() &&
        !Finger::Look(pointer.Get("TargetButton")).point)
        throw Error("a lesson lights up what is not seen: " + pointer.Target()->Path());
}

// Also those that a popup covers.
void RandomPlay::CheckWords() const {
    std::vector<Seen> sight;
    GatherSight(sight);
    for (const Seen& seen : sight) {
        const std::string text = seen.Text();
        if (text.empty()) continue;
        const GameObject& label = seen.renderer->Object();
        if (!formerName_.empty() && text.find(formerName_) != text.npos)
            throw Error(Format("the former account shows: \"{0}\" on {1}", text, label.Path()));
        if (text != PlayerInfo::username && IsNoWords(text, label))
            throw Error(Format("no words: \"{0}\" on {1}", text, label.Path()));
    }
}

// No notice lies over another, nor over anything that could be tapped there, unless a finger has moved a map below it.
// Only an answer may hide goods for a moment.
void RandomPlay::CheckNotices() {
    std::vector<Seen> sight;
    GatherSight(sight);
    std::map<const ScreenNotice*, Rect> places;
    for (const Seen& seen : sight) {
        const auto* notice = seen.renderer->Object().GetComponentInParent<ScreenNotice>();
        if (!notice || !dynamic_cast<const Sprite*>(seen.renderer)) continue;
        const auto [known, isNew] = places.try_emplace(notice, seen.Shown());
        if (!isNew) known->second = known->second.Union(seen.Shown());
    }
    for (auto place = places.begin(); place != places.end(); ++place) {
        std::vector<std::string> covered = TappableIn(place->second);
        std::erase_if(covered, [&](const std::string& path) {
            return Strings::Contains(path, "MapUI/Map/Mover") ||
                   (place->first->isAnswer && path.starts_with("CommonUI/InfoUIGroup/IconGroup"));
        });
        for (auto other = places.begin(); other != place; ++other) {
            const Rect both = place->second.Intersection(other->second);
            if (both.width > 2 && both.height > 2) covered.push_back(other->first->Object().Path());
        }
        Refute(place->first->Object().Path() + " covers", covered);
    }
}

void RandomPlay::Tell(const std::string& what) {
    if (tellsSteps) std::cout << what << std::endl;
    if (told_.size() == kStepsKept) told_.pop_front();
    told_.push_back(what);
}

std::string RandomPlay::LastSteps() const {
    std::string lines;
    for (const std::string& line : told_) lines += line + "\n";
    return lines;
}

}  // namespace gh
