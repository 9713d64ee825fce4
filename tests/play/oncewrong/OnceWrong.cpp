#include "OnceWrong.h"

#include <algorithm>
#include <cstdlib>
#include <regex>
#include <set>

#include "app/Game.h"
#include "engine/base/Missing.h"
#include "engine/base/Time.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "engine/scene/Frame.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "features/growth/UnitPowerupSettingInfo.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/parties/UserDeckData.h"
#include "features/parties/requests/QFReqPartyListSetting.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/QFReqPetBossSetting.h"
#include "lobby/PlayState.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/requests/QFReqPushSetting.h"
#include "standin/StandInAccounts.h"
#include "standin/player/Player.h"
#include "standin/player/Refusal.h"
#include "support/HostileReply.h"
#include "support/LooksLikeButton.h"

namespace gh {
namespace {

using enum OneFault::Kind;

constexpr double kLongRefusal = 20;
// In seconds since the start, so that whatever a fault delays, the sessions are compared at the same moments.
constexpr double kRested = 360, kSecondVisit = 700, kEnd = 900;

// Each of these goes to the server whole when any part of it changes.
void ChooseSettings() {
    using enum PartySet::ClientParty::MainType;
    PartySet& parties = PartyDB::Instance().partySet;
    for (const auto kind : {WorldBoss, Arena, Event}) {
        for (int32_t index = 0; index < std::ssize(parties.Decks(kind)); ++index)
            UserDataManager::CurrentUserDeckData().getDeck(kind, index).SetClientDeck(parties.partyList.front());
    }
    UserDataManager::UnitPowerupSetting().GetTarget(1)->GetSlot(1)->quality = 1;
    UserDataManager::SaveUserDataSetting();
    UserDataManager::CurrentUserData()->AddPushData(PushSettingData::PUSH_TYPE::EXPLORE_END_PUSH, 0);
    QFNetwork::RequestPacket<QFReqPushSetting>();
}

void ChangeSomeSettings() {
    constexpr int64_t kHero = 104, kPet = 5002;
    UserDataManager::SaveUserDataSetting();
    QFNetwork::RequestPacket<QFReqPushSetting>();
    UnitManager::SetRepresentUnit(kHero);
    Game::petManager().MyRepresentPet.SetRepresentPet(kPet);
    QFNetwork::RequestPacket<QFReqPetBossSetting>();
    PartySet& parties = PartyDB::Instance().partySet;
    parties.GetPartyByPartyType(PartySet::ServerParty::Type::GuildBattle_Attack1).pet_id = kPet;
    QFNetwork::RequestPacket<QFReqPartyListSetting>(parties.GetChangedPartyListCompareToPreviousList());
}

JSONObject WithEmptyLists(JSONObject node) {
    if (node.IsArray()) return JSONObject::Array();
    for (const std::string& key : node.IsObject() ? node.Keys() : std::vector<std::string>())
        node.SetField(key, WithEmptyLists(*node.GetField(key)));
    return node;
}

}  // namespace

std::string OneFault::Words() const {
    constexpr std::string_view kWords[] = {"is refused once", "is refused for 20 s", "is answered empty",
                                           "is answered with empty lists", "loses its answer"};
    return Format("{0} {1}", request, kWords[static_cast<size_t>(kind)]);
}

OnceWrong::OnceWrong() {
    ChoosePlayer();
    RunToTitle();
    TouchAndRunToVillage();
    ChooseSettings();
    Pass(30);
    start_.emplace();
}

void OnceWrong::ChoosePlayer() {
    servers->game.WithAccounts([](StandInAccounts& accounts) { accounts.ChooseStartingPoint("guild-battle"); });
}

OnceWrong::Session OnceWrong::Play(const std::optional<OneFault>& fault) {
    line_.reset();
    Restart([this] { start_->PutBack(); });
    ChoosePlayer();
    fault_ = fault;
    requests_.clear();
    line_.emplace(servers->game.Address(), std::bind_front(&OnceWrong::Answer, this));
    Session session;
    session.afterRest = LookAt(kRested);
    ChangeSomeSettings();
    VisitScreens();
    Pass(kSecondVisit - Time::ExactRealtime());
    VisitScreens();
    session.end = LookAt(kEnd);
    session.requests = requests_;
    TakeErrors(), Missing::Take();  // Random play looks at these.
    return session;
}

HttpAnswer OnceWrong::Answer(const HttpCall& call) {
    const std::string request = HostileReply::RequestOf(call);
    const bool isFirst = std::ranges::count(requests_, request) == 0;
    if (isFirst) requests_.push_back(request);
    if (!fault_ || request != fault_->request) return servers->game.Serve(call);
    const double now = Time::ExactRealtime();
    if (isFirst) faultBegan_ = now;
    const bool isLong = fault_->kind == RefusedForLong && now < faultBegan_ + kLongRefusal;
    if (isLong || (isFirst && fault_->kind == Refused)) servers->game.FailNext(request, StandIn::kBadRequest);
    HttpAnswer answer = servers->game.Serve(call);
    if (!isFirst) return answer;
    if (fault_->kind == Lost) answer.fault = HttpAnswer::Fault::Drop;
    if (fault_->kind == EmptyLists) return HostileReply::Changed(std::move(answer), WithEmptyLists);
    if (fault_->kind != Empty) return answer;
    return HostileReply::Changed(std::move(answer), [](const JSONObject&) { return JSONObject::Object(); });
}

OnceWrong::Moment OnceWrong::LookAt(double second) {
    constexpr double kWayHome = 30;
    Pass(second - kWayHome - Time::ExactRealtime());
    GoHome();
    Pass(second - Time::ExactRealtime());
    Moment moment{.known = ClientModel::ReadAll()};
    servers->game.WithPlayer([&](const StandIn::Player& player) { moment.kept = player; });
    return moment;
}

void OnceWrong::VisitScreens() {
    std::set<std::string> visited;
    const auto findNext = [&]() -> const Control* {
        const GameObject* village = PlayState::uiVillageHUD_obj();
        for (const Control* control : village ? Finger::ReachableControls(*village) : std::vector<Control*>()) {
            if (LooksLikeButton(*control) && visited.insert(control->Object().Path()).second) return control;
        }
        return nullptr;
    };
    for (Pass(3); const Control* button = findNext(); GoHome()) {
        Finger::Tap(button->Object());
        Pass(3);
    }
}

// By the back key, and by a touch where something wants to be looked at first.
void OnceWrong::GoHome() {
    for (int tries = 1; Game::CountSubGameStateStack() > 0 && tries <= 20; ++tries) {
        tries % 4 == 0 ? Finger::TapAt(Screen::Size() / 2) : Finger::Back();
        Pass(1);
    }
}

void OnceWrong::Pass(double seconds) {
    constexpr double kSlowFrame = 0.2;
    for (const double end = Time::ExactRealtime() + seconds; Time::ExactRealtime() < end;) {
        StepFrame(kSlowFrame);
        if (!Game::IsStarted()) continue;
        const bool isAsked = Game::Popup<NetworkErrorAlertPopupState>().IsOpen();
        for (const std::string_view button : {"Popup/OneConfirm_Button", "Popup/Confirm_Button"}) {
            if (isAsked && CanTap(button)) Tap(button);
        }
        if (Game::GameState == Game::TITLE_STATE && CanTap(kTouch)) Tap(kTouch);
    }
}

bool IsChosen(const std::string& fault, std::span<const std::string_view> usual) {
    if (const char* part = std::getenv("ONCE_WRONG")) return Strings::Contains(fault, part);
    return std::ranges::count(usual, fault) > 0;
}

std::map<std::string, std::string> ByPart(const std::string& differences) {
    static const std::regex moment(R"(now[+-]\d+m|\b1[78]\d{8}\b)"),
        isSame(R"(.*: (.*)( -> | in place of )\1|features/guild/known/\d+: null.*|.*opponent's bases/.*: \d+ .* \d+)"),
        part("(features/)?[^/:]+");
    std::map<std::string, std::vector<std::string>> byPart;
    for (const std::string& line : Strings::Lines(std::regex_replace(differences, moment, "then"))) {
        const std::string difference(Strings::Trim(line));
        std::smatch name;
        if (!std::regex_match(difference, isSame) && std::regex_search(difference, name, part))
            byPart[name.str()].push_back(difference.substr(0, 160));
    }
    std::map<std::string, std::string> told;
    for (const auto& [name, lines] : byPart)
        told[name] = lines.front() + (lines.size() == 1 ? "" : Format(" and {0} more", lines.size() - 1));
    return told;
}

}  // namespace gh
