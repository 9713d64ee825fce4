/*
 * Plays the reveal of one new hero and leads on to its presentation. PlayGachaSuccess pushes the
 * popup with a HeroArrival, Start sets the title and starts the clip, InputListener waits for a
 * tap or for the clip's end, and Finish closes the popup and opens UnitdetailinfoState. The table
 * kArrivals gives the title, the chat notice and the sequence for each way of getting a hero.
 * Apart from the reveal, the static oneMore remembers the last ticket or fragments used.
 */
#include "features/summons/screens/ClassUpUIPopupState.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/animation/Animation.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/events/screens/OneYearAnniversaryEventPremiumPopupState.h"
#include "features/items/QFTicketManager.h"
#include "features/items/TicketSummonManager.h"
#include "features/shop/ShopManager.h"
#include "features/summons/SummonBackdrop.h"
#include "features/summons/screens/UnitdetailinfoState.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/QFSound.h"
#include "ui/widgets/AniEvent.h"

namespace gh {
namespace {

using GotType = QFChatUI::GotType;

const PopupClass<ClassUpUIPopupState> registered("Popup_ClassUpDisplayUIGroup", kFullScreen);
// oneMore is static and outlives the popup, so it is tied to the logout to keep it from passing to
// the next player.
const AtLogout forgetOneMore(ClassUpUIPopupState::oneMore);

constexpr std::string_view kDisplay = "ClassUpDisplay", kRevealBackground = "ClassUpDisplay/02BG/Background";
constexpr std::string_view kSummoned = "ClassUpUIPopupState_SummonTicketUnitTitle";
// ShowTitle goes through all of these to hide the ones that do not apply. No row of kArrivals
// names Title_Evolution, so that one is always switched off.
constexpr std::string_view kTitles[] = {"Title_Evolution", "Title_Magic", "Title_Friendship", "Title_ClassUp"};

struct ArrivalKind {
    GachaType type;
    std::string_view title, titleKey;
    GotType notice;  // In the chat.
    // A function and not a reference, because the table is constexpr while the managers are
    // reached at run time. Null where the presentation is given no sequence.
    GainSequence& (*sequence)() = nullptr;
};

GainSequence& OfShop() {
    return Game::shopManager();
}

GainSequence& OfTickets() {
    return Game::ticketSummonManager();
}

constexpr ArrivalKind kArrivals[] = {
    {GachaType::FriendPoint, "Title_Friendship", kSummoned, GotType::Gacha, OfShop},
    {GachaType::Shop, "Title_Magic", kSummoned, GotType::Gacha, OfShop},
    {GachaType::RandomMix, "Title_ClassUp", "Common_RandomEvolution", GotType::Combine},
    {GachaType::Mix, "Title_ClassUp", "Common_FixedEvolution", GotType::FixedCombine},
    {GachaType::Ticket, "Title_Friendship", kSummoned, GotType::Ticket},
    {GachaType::Anniversary, "Title_Friendship", kSummoned, GotType::Ticket},
    {GachaType::TicketSeries, "Title_Friendship", kSummoned, GotType::None, OfTickets},
    {GachaType::AdvancedHero, "Title_ClassUp", "Common_AdvancesGet", GotType::Gacha},
};

// The type must have a row in kArrivals, since the result of the search is used as it is.
// GachaType starts at 1, so the 0 of a HeroArrival whose type was not set has no row, and a new
// type needs one before it is used.
const ArrivalKind& KindOf(GachaType type) {
    return *std::ranges::find(kArrivals, type, &ArrivalKind::type);
}

// How a hero is revealed. The clip raises an event at the end of each of its four parts.
struct Splendour {
    // From 1 to 4. The reveal counts as over at the end of the last of these.
    size_t parts;
    std::string_view effect, sound;
};

// The stars are tested first, so a legend of three stars or fewer still gets the plain reveal. A
// hero of GachaType::Mix does not get the two grandest ones: a legend of five stars has 3 parts
// when it comes from the shop, but 2 when it comes from Mix. RandomMix is not held back like that.
Splendour SplendourOf(const QFUnitInstance& hero, GachaType type) {
    constexpr int32_t kPlainStars = 3;
    if (hero.quality_now <= kPlainStars) return {1, "Hero_summon_1_normal", "Summons01"};
    if (type != GachaType::Mix && hero.Purpose() == Unit::PurposeType::HERO_LEGEND)
        return {3, "Hero_summon_3_legend", "hero_summon_legend"};
    if (type != GachaType::Mix && hero.Purpose() == Unit::PurposeType::HERO_GOD)
        return {4, "Hero_summon_4_mythology", "hero_summon_mythology"};
    return {2, "Hero_summon_2_rare", "Summons01"};
}

// Once on each device.
void ExplainFirstBlessing() {
    if (UserDataManager::CommonData().IsBlessUnitGuildTutorial()) return;
    UserDataManager::CommonData().IsBlessUnitGuildTutorial.Set(true);
    // Finish has opened this popup just before, so the guide is set on the presentation of the
    // blessed hero.
    Game::Popup<UnitdetailinfoState>().SetBlessUnitGuideWait();
}

void NoteAnniversaryGift() {
    AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::SUMMON_UNIT, 1);
    Game::Popup<OneYearAnniversaryEventPremiumPopupState>().bUnitSummon_Day1 = true;
}

}  // namespace

// --- One more

void ClassUpUIPopupState::setTicketInfo(int32_t ticketRscId) {
    // Sets the fragment and offer ids back to 0, so that nothing of an earlier use of fragments is
    // left.
    oneMore = {QFGoodsType::Type::UNIT_TICKET, ticketRscId, 0, QFTicketManager::GetUnitTicketbyCount(ticketRscId), 0};
}

// Keeps the ticketId that is already in oneMore, as the fragments have a field of their own. The
// new value is built in full before it replaces the old one, so reading oneMore on the right is
// fine.
void ClassUpUIPopupState::setTicketFragmentinfo(int32_t fragmentRscId, int32_t offerId) {
    constexpr auto kFragments = QFGoodsType::Type::UNIT_TICKET_FRAGMENT;
    oneMore = {kFragments, oneMore.ticketId, fragmentRscId, UserStat::MyStat().GetFragment(kFragments, fragmentRscId),
               offerId};
}

// --- The reveal

ClassUpUIPopupState::ClassUpUIPopupState() {
    bars = {.goods = false, .frame = true};
}

void ClassUpUIPopupState::PlayGachaSuccess(HeroArrival arrival) {
    Game::Push<ClassUpUIPopupState>(std::move(arrival));
}

void ClassUpUIPopupState::LoadTexture() {
    SummonBackdrop::Load(*this, kRevealBackground);
}

void ClassUpUIPopupState::UnLoadTexture() {
    SummonBackdrop::Unload(*this, kRevealBackground);
}

void ClassUpUIPopupState::Start() {
    isPressed = false;
    ShowTitle();
    PlayReveal();
    // Ticket and Anniversary share one chat notice and are caught by it. TicketSeries has
    // GotType::None in the table, so it must be named by itself.
    const bool isByTicket =
        KindOf(given.gachaType).notice == GotType::Ticket || given.gachaType == GachaType::TicketSeries;
    if (isByTicket) Game::ticketSummonManager().ReportHero(*given.m_resultUnit);
}

void ClassUpUIPopupState::ShowTitle() const {
    const ArrivalKind& kind = KindOf(given.gachaType);
    const ObjectPart titles(Get("ClassUpDisplay/01Title"));
    for (const std::string_view title : kTitles) titles.SetActive(title, title == kind.title);
    titles.SetTextById(std::string(kind.title) + "/Text", kind.titleKey);
}

void ClassUpUIPopupState::PlayReveal() {
    const auto [parts, effect, sound] = SplendourOf(*given.m_resultUnit, given.gachaType);
    // Must be true before the first InputListener, which takes false for the end of the clip and
    // would finish at once.
    isPlaying = true;
    // One callback for each part, empty but for the last. With 3 parts the first two events do
    // nothing and the third ends the reveal.
    std::vector<AniEvent::Callback> ends(parts);
    ends.back() = [this] { isPlaying = false; };
    GameObject& display = Get(kDisplay);
    display.Get<AniEvent>("").SetRoutineMulti(std::move(ends));
    // If the prefab cannot be loaded, only the particles are left out. The clip still runs, and it
    // is what ends the reveal.
    if (const auto particles = ContentsManager::Load<Template>("Prefabs/UIEffect/" + std::string(effect)))
        particles->Instantiate(&display).localPosition = {0, 0, -40};
    display.Get<Animation>("").Play(kDisplay);
    QFSound::PlaySE(sound);
}

// Without a press, the popup finishes by itself when the clip ends. Once a press has begun here,
// only its release finishes, even if the clip ends meanwhile, so that the release does not reach
// the popup that opens next. The release of a press begun before this popup does not count.
void ClassUpUIPopupState::InputListener() {
    if (Input::PrimaryWentDown()) isPressed = true;
    if (isPressed ? Input::PrimaryWentUp() : !isPlaying) Finish();
}

// --- What comes after it

void ClassUpUIPopupState::Finish() {
    QFSound::StopSE();
    // A copy, because given belongs to the popup that Close takes away, and the hero is needed to
    // the end. The row in kind is static and stays valid.
    const HeroArrival arrival = given;
    const ArrivalKind& kind = KindOf(arrival.gachaType);
    Close();
    if (QFChatUI* chat = kind.notice == GotType::None ? nullptr : QFChatUI::Instance())
        chat->TriggerNotify(kind.notice);

    // isMixed is true for Mix alone, not for RandomMix. isByTicket is narrower than the test in
    // Start: Anniversary and TicketSeries do not count here.
    UnitdetailinfoState::OpenPopup({.unit = arrival.m_resultUnit,
                                    .unitMazePoint = arrival.unitMazePoint,
                                    .addUnitMazePoint = arrival.addUnitMazePoint,
                                    .preventClosing = 3,
                                    .isMixed = arrival.gachaType == GachaType::Mix,
                                    .bMaterialIsEvolutionMonster = arrival.bEvolutionMonsterIsMaterial,
                                    .sequence = kind.sequence ? &kind.sequence() : nullptr,
                                    .good = arrival.good,
                                    .isByTicket = arrival.gachaType == GachaType::Ticket});
    QFSound::PlaySE("Summons02");
    // Has to come after OpenPopup, since the guide is set on the popup opened there.
    if (arrival.m_resultUnit->Bless_Cnt() > 0) ExplainFirstBlessing();
    if (arrival.gachaType == GachaType::Anniversary) NoteAnniversaryGift();
}

}  // namespace gh
