/*
 * Keeps the books in step with the server. SetJsonToData() builds them at the first reply and
 * fills those that the reply is for; AddUnit() and AddPet() show a gain to the books, and a lack
 * outside the summon missions makes SendRefreshPacket() ask for the progress anew. Two flags steer
 * this: m_isDataCompleted is false while a reply is awaited, and m_isOutdated remembers a request
 * that had to wait outside PLAY_STATE. UpdateCollection() sends that one later, and also asks when
 * an event begins or ends.
 */
#include "features/collection/CollectionManager.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "features/collection/CollectionBooks.h"
#include "features/collection/CollectionInfoInstance.h"
#include "features/collection/requests/CollectHeroRequests.h"
#include "features/collection/screens/UnitCollectPopupState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/AskAgain.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using Category = CollectionManager::COLLECTION_CATEGORY;
using State = CollectionManager::COLLECTION_STATE;

const AtLogout registered([] { Game::collectionManager().Clear(); });

constexpr SUB_GAME_STATE kScreen = SUB_GAME_STATE::UNIT_COLLECTION_POPUP_STATE;

// At the login the player has gained nothing.
bool CountsFor(int64_t userId) {
    return userId == UserStat::MyStat().Userid && !Game::isFirstLoading;
}

// The server has something new to tell about it.
bool HasBegunOrEnded(const CollectionInfoInstance& event) {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    // An event from 100 to 200 is stale at 150 only while it is READY, that is, without a record
    // of the player's progress. At 200 it is stale in any state, for as long as it is listed.
    return event.EventEndTime() <= now || (event.EventStartTime() <= now && event.GetState() == State::READY);
}

}  // namespace

// These are defaulted here and not in the header, since deleting the books needs the full type of
// ICollectionDB.
CollectionManager::CollectionManager() = default;
CollectionManager::~CollectionManager() = default;
CollectionManager& CollectionManager::operator=(CollectionManager&&) noexcept = default;

void CollectionManager::SetJsonToData(JSONRef json, COLLECTION_SETTING_STATE books) {
    if (json.IsNull()) return;
    m_isDataCompleted = true;
    // The order must follow the enum from UNIT on, because a book is found by its category minus
    // one.
    if (m_dicCollectionDB.empty()) {
        m_dicCollectionDB.push_back(std::make_unique<RegularCollectionDB>());
        m_dicCollectionDB.push_back(std::make_unique<RegularCollectionDB>());
        m_dicCollectionDB.push_back(std::make_unique<EventCollectionDB>());
        m_dicCollectionDB.push_back(std::make_unique<SummonMissionDB>());
    }
    const bool isSummonMission = books == COLLECTION_SETTING_STATE::SUMMON_MISSION;
    for (const Category category : {Category::UNIT, Category::PET, Category::EVENT, Category::SUMMON}) {
        // A reply fills either the summon book or the three others; the rest keep what they have.
        if ((category == Category::SUMMON) == isSummonMission)
            GetCollectionDBByCollectCategory(category)->SetJsonToData(category, json);
    }
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::MisionnCollection, 0);
}

// --- The books

ICollectionDB* CollectionManager::GetCollectionDBByCollectCategory(Category category) const {
    // NONE gives 0 - 1, which wraps to the largest size_t and fails the range check, as MAX does
    // with 4. Both yield null, and so does any category before the first reply.
    const size_t index = static_cast<size_t>(category) - 1;
    return index < m_dicCollectionDB.size() ? m_dicCollectionDB[index].get() : nullptr;
}

// The list is a copy that shares its entries with the book, so a caller can go on using it while
// the book is filled again.
CollectionManager::Entries CollectionManager::GetCollectionInfoByCollectionCategory(Category category) const {
    const ICollectionDB* book = GetCollectionDBByCollectCategory(category);
    return book ? book->GetCollectionInfo() : Entries();
}

int32_t CollectionManager::GetCompletedCountByCollectionCategory(Category category) const {
    const ICollectionDB* book = GetCollectionDBByCollectCategory(category);
    return book ? book->GetCompletedCount() : 0;
}

int32_t CollectionManager::GetTotalCountByCollectionCategory(Category category) const {
    const ICollectionDB* book = GetCollectionDBByCollectCategory(category);
    return book ? book->GetTotalCount() : 0;
}

bool CollectionManager::IsNewByCollectionCategory(Category category) const {
    const ICollectionDB* book = GetCollectionDBByCollectCategory(category);
    return book && book->IsNew();
}

bool CollectionManager::IsNew() const {
    return std::ranges::any_of(m_dicCollectionDB, [](const auto& book) { return book->IsNew(); });
}

bool CollectionManager::IsAchieveSummonMission() const {
    return std::ranges::any_of(GetCollectionInfoByCollectionCategory(Category::SUMMON), [](const auto& entry) {
        const auto& mission = static_cast<const CollectionSummonMissionInfoInstance&>(*entry);
        return mission.GetMissionType() == CollectionInfoInstance::MissionType::TOTAL_REWARD &&
               mission.GetMissionCountDone() == mission.GetMissionCountGoal() &&
               mission.GetSummonState() != State::REWARDED;
    });
}

Category CollectionManager::CurrentTab() {
    return Game::IsStackedSubGameState(kScreen) ? Game::Popup<UnitCollectPopupState>().CurrentTab() : Category::NONE;
}

// --- What the player has gained

bool CollectionManager::AddUnit(const std::shared_ptr<QFUnitInstance>& unit, int64_t userId, bool isSummonMission) {
    if (!unit || !CountsFor(userId)) return false;
    bool isMissing = false;
    // The loop doesn't stop at the first book that lacks the hero. The summon book is asked only
    // when the caller wants it, as its AddUnit() also queues banners; a lack there is returned but
    // causes no refresh.
    for (const Category category : {Category::UNIT, Category::PET, Category::EVENT, Category::SUMMON}) {
        ICollectionDB* book = GetCollectionDBByCollectCategory(category);
        if (!book || (category == Category::SUMMON && !isSummonMission) || !book->AddUnit(*unit)) continue;
        isMissing = true;
        if (category != Category::SUMMON) SendRefreshPacket(false);
    }
    return isMissing;
}

void CollectionManager::AddUnitList(std::span<const std::shared_ptr<QFUnitInstance>> units, int64_t userId,
                                    bool isSummonMission) {
    std::ranges::any_of(units, [&](const auto& unit) { return AddUnit(unit, userId, isSummonMission); });
}

bool CollectionManager::AddPet(const std::shared_ptr<QFPetInstance>& pet) {
    // There is no user id here, so a direct caller has to make sure that the pet is the player's
    // own; AddPetList() checks it for a list.
    if (!pet || Game::isFirstLoading) return false;
    const bool isMissing = std::ranges::any_of(m_dicCollectionDB, [&](const auto& book) { return book->AddPet(*pet); });
    if (isMissing) SendRefreshPacket(false);
    return isMissing;
}

void CollectionManager::AddPetList(std::span<const std::shared_ptr<QFPetInstance>> pets, int64_t userId) {
    if (CountsFor(userId)) std::ranges::any_of(pets, [&](const auto& pet) { return AddPet(pet); });
}

// --- Asking the server again

void CollectionManager::SendRefreshPacket(bool popupCheck) {
    // The flag is set outside PLAY_STATE and cleared inside, so a postponed request isn't repeated
    // once it has been sent.
    m_isOutdated = Game::GameState != Game::PLAY_STATE;
    if (m_isOutdated) return;
    if (Game::IsStackedSubGameState(kScreen)) {
        if (popupCheck) return;
        Game::Popup<UnitCollectPopupState>().LoadingUI(true);
    }
    // This keeps UpdateCollection() from asking again before the reply is in.
    m_isDataCompleted = false;
    // The callback also runs for a failed request, and then closes the screen that was set to
    // loading. The stack is looked at again because the player may have left the screen meanwhile.
    QFNetwork::RequestPacketByUnLock<QFReqEventCollectHeroState>()->delSuccessCallback = [](QFNetResult& result) {
        if (!result.isSucces && Game::IsStackedSubGameState(kScreen)) Game::PopSubGameState(kScreen, true);
    };
}

void CollectionManager::UpdateCollection() {
    if (!m_isDataCompleted || Game::GameState != Game::PLAY_STATE || Game::CountSubGameStateStack() > 0) return;
    if (m_isOutdated) return SendRefreshPacket(true);
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    const auto isStale = [](const auto& event) { return HasBegunOrEnded(*event); };
    // The time is compared first, which spares copying the list during the pause. Without the
    // pause, an event that is over but still listed would cause a new request after each reply.
    if (now < m_nextEventCheck || !std::ranges::any_of(GetCollectionInfoByCollectionCategory(Category::EVENT), isStale))
        return;
    m_nextEventCheck = now + AskAgain::kPause;
    SendRefreshPacket(true);
}

int32_t CollectionManager::GetRemainTime() const {
    int32_t least = 0;
    if (!m_isDataCompleted) return least;
    for (const auto& event : GetCollectionInfoByCollectionCategory(Category::EVENT)) {
        // A value below 1 means that no running event has been found yet: with 500 and then 300
        // seconds left, least goes from 0 to 500 to 300.
        if (event->IsProgress()) least = least < 1 ? event->GetRemainTime() : std::min(least, event->GetRemainTime());
    }
    return least;
}

std::string CollectionManager::GetRemainTimeText() const {
    constexpr int32_t kSoon = 600;
    return Util::TimeStampToTimeString(GetRemainTime(), /*isFullyIn24Hour=*/true, kSoon, "[#f00000]");
}

}  // namespace gh
