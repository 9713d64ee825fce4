// The first visit to the pets, to the markets and to the explorations.

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/scene/GameObject.h"
#include "features/exploration/screens/ExploreListPopupState.h"
#include "features/heroes/UnitScrollList.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFTicketManager.h"
#include "features/items/requests/QFReqTicketChange.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/EggHatchPanel.h"
#include "features/pets/screens/PetEggInfoPopupState.h"
#include "features/pets/screens/PetManageItem.h"
#include "features/pets/screens/PetManagePanel.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/shop/screens/BlackMarketPopupState.h"
#include "features/shop/screens/PointMarketPopupState.h"
#include "features/tutorials/Acts.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIResourceBar.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh::lessons {
namespace {

void NextFrame(const AbstractTutorialProcess&, const Act::Next& next) {
    GameUI::DelayedFrameAction(next);
}

// --- Pets: an egg is put into a slot, and a pet's card is turned

namespace pets {

using Tab = PetManagePopupState::PET_MANAGE_POPUP_STATE;

constexpr int32_t kNormalEgg = 1001;
constexpr int32_t kFirstSlot = 1;
constexpr int32_t kPastTheEnd = 14;

PetManagePopupState& Screen() {
    return Game::Popup<PetManagePopupState>();
}

Act ShowTab(Tab tab) {
    return [tab] { Screen().OnTab(tab); };
}

GameObject* Egg() {
    return Screen().EggHatch().FindEgg(kNormalEgg);
}

bool HasEgg() {
    return Egg() && QFTicketManager::GetPetTicketByRSCID(kNormalEgg);
}

GameObject* FirstCard() {
    return Screen().PetManage().FirstCard();
}

// The rest of the step needs it. Without it the lesson is recorded, and over.
Act Need(Condition isThere) {
    return [isThere = std::move(isThere)](AbstractTutorialProcess& lesson) {
        if (isThere()) return true;
        for (const TutorialType part : {PetHatch, Pet}) TutorialManager::SetTutorialClear(part);
        lesson.End();
        return false;
    };
}

void Hatch(AbstractTutorialProcess& lesson, const Act::Next& next) {
    const auto egg = QFTicketManager::GetPetTicketByRSCID(kNormalEgg);
    QFNetwork::RequestPacket<QFReqTicketChange>(std::vector{egg->id})->delSuccessCallback =
        [next, lesson = lesson.weak_from_this()](const QFNetResult& result) {
            const auto kept = lesson.lock();
            if (result.isSucces || !kept) return next();
            Need([] { return false; }).run(*kept, {});
        };
    Game::PopSubGameState(PET_EGG_INFO_POPUP_STATE, true);
}

int32_t FirstUntaught() {
    if (!TutorialManager::IsTutorialCleared(PetIntro)) return 1;
    return TutorialManager::IsTutorialCleared(PetHatch) ? 7 : 3;
}

const Lesson PetProcess(
    {.type = Pet, .kind = Forced, .total = 13, .start = FirstUntaught},
    {
        {1, AwaitTop(PET_MANAGE_POPUP_STATE), Explain(PET_MENU_1)},
        {2, JumpIf([] { return Screen().CurrentPopupState() == Tab::EGG_HATCH; }, 3),
         PointAt(InPopup(PET_MANAGE_POPUP_STATE, "01TopMenu/02"))},
        {3, Lock, AwaitClear(PetIntro), ShowTab(Tab::EGG_HATCH), Explain(PET_MENU_2)},
        {4, Need(Egg), PointAt([] { return Ref(Egg())->FindOptional("FrameButton"); })},
        {5, Lock, Need(Egg), [] { PetEggInfoPopupState::OnOpen(kNormalEgg); }, AwaitTop(PET_EGG_INFO_POPUP_STATE),
         PointAt(InPopup(PET_EGG_INFO_POPUP_STATE, "03Button_Buy"))},
        {6, Lock, Need(HasEgg), Hatch, AwaitTop(PET_MANAGE_POPUP_STATE), RunOn},
        {7, Clear(PetHatch), ShowTab(Tab::EGG_HATCH), Explain(PET_MENU_3)},
        {8, Clear(Pet), JumpIf([] { return !Game::petManager().MyHatchDB.GetHatchByIndex(kFirstSlot); }, kPastTheEnd),
         Explain(PET_MENU_4)},
        {9, PointAt(InPopup(PET_MANAGE_POPUP_STATE, "01TopMenu/01"))},
        {10, Lock, ShowTab(Tab::PET_MANAGE), Pause(0.5f), JumpIf([] { return !FirstCard(); }, kPastTheEnd),
         PointAt([] { return Ref(FirstCard())->FindOptional("01Front/03BackUIButton"); })},
        {11, [] { Ref(FirstCard())->GetComponent<PetManageItem>()->OnBack(); }, Explain(PET_MENU_5)},
        {12, PointAt(InPopup(PET_MANAGE_POPUP_STATE, "Close_Button"))},
        {13, Close(PET_MANAGE_POPUP_STATE), StepOn},
    });

}  // namespace pets

// --- The markets, whose merchants introduce themselves

template <class Market>
std::vector<LessonStep> Introduction(TutorialOpenType news, EXPLAIN_STATE page, TutorialType type) {
    return {{1, Announce(news)},
            {2, StepOn, [] { Market::OpenPopup(Market::MarketState::Normal); },
             [](AbstractTutorialProcess& lesson) { lesson.Process(-1); }},
            {3, AwaitTop(Market::kId), NextFrame, Explain(page)},
            {4, [] { Game::Popup<Market>().NPCPlay(true); }, Clear(type), StepOn}};
}

const Lesson PointmarketProcess({.type = PointMarket, .kind = Non_Forced, .total = 4, .start = FromResult},
                                Introduction<PointMarketPopupState>(TutorialOpenType::PointMarket, TUTO_POINT_MARKET,
                                                                    PointMarket));
const Lesson BlackmarketProcess({.type = BlackMarket, .kind = Non_Forced, .total = 4, .start = FromResult},
                                Introduction<BlackMarketPopupState>(TutorialOpenType::BlackMarket, TUTO_BLACK_MARKET,
                                                                    BlackMarket));

// --- The explorations: the hero that an earlier lesson has given leaves for the first area

namespace exploring {

constexpr int32_t kPastTheEnd = 10;

ExploreListPopupState& Screen() {
    return Game::Popup<ExploreListPopupState>();
}

std::shared_ptr<QFUnitInstance> Hero() {
    return std::dynamic_pointer_cast<QFUnitInstance>(TutorialManager::GetTutorialRewardItem(BattleForExplore));
}

// There is nobody to send, or he has found the way alone.
void EndWithoutHero(AbstractTutorialProcess& lesson, const Act::Next& next) {
    const auto hero = Hero();
    if (hero && !hero->IsExplore() && !hero->IsExploring()) return next();
    TutorialManager::SetTutorialClear(Explore);
    JumpTo(kPastTheEnd).run(lesson, {});
}

void OpenList() {
    const std::shared_ptr<QFUnitInstance> hero[] = {Hero()};
    ExploreListPopupState::OpenPopup(hero);
    GameUI::SetVisibleInfoUI(false, true, false);
}

GameObject* StartButton() {
    return Ref(Screen().GetFirstItemCon())->FindOptional("SelectHero/Start_Btn");
}

bool IsHeroPlaced() {
    return !Hero() || Hero()->IsExplore();
}

UnitScrollList* Explorers() {
    return Screen().IsOpen() ? &Screen().Heroes() : nullptr;
}

void SendHero() {
    Screen().Heroes().TapIcon(Hero().get());
}

std::vector<LessonStep> Opening() {
    std::vector<LessonStep> steps = NewsAndIcon();
    for (LessonStep& step : steps) step.acts.insert(step.acts.begin(), {AwaitClear(BattleForExplore), EndWithoutHero});
    return steps;
}

const Lesson ExploreProcess({.type = Explore, .kind = Forced, .total = 9, .start = FromResult}, Opening(),
                            {
                                {3, Explain(TUTO_EXPLORE_MENU_1)},
                                {4, OpenList, Lock, AwaitTop(EXPLORE_LIST_POPUP_STATE), Explain(TUTO_EXPLORE_MENU_2)},
                                {5, PointAt([] { return Screen().GetFirstItemCon(); })},
                                {6, [] { Screen().OnClick_ListItem(*Screen().FirstItem()); },
                                 Explain(TUTO_EXPLORE_MENU_COMPLETED)},
                                {7, PointInList(Explorers, Hero)},
                                {8, SendHero, Lock, Await(IsHeroPlaced), PointAt(StartButton)},
                                {9, AwaitClear(Explore), [] { Screen().OnClick_Start(*Screen().FirstItem()); }, RunOn},
                            });

}  // namespace exploring

}  // namespace
}  // namespace gh::lessons
