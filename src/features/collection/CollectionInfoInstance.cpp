/*
 * Turns the server's JSON into the progress of collections, events and summon missions, and tells
 * which heroes and pets are still missing. A collection or event needs its definition in data
 * first; then SetJsonToData() reads the player's record and UpdateState() derives the marks that
 * AddUnit() and AddPet() only read. Summon missions have no such definition: they keep counts,
 * dates and wishes, and GetSummonState() works out the state at each call, for one type by asking
 * the manager about the other missions.
 */
#include "features/collection/CollectionInfoInstance.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "features/pets/QFPetInstance.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"
#include "player/GoodsRows.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

// Below zero, so it fails the tests for > 0 as well as those for >= 0 that tell whether something
// was claimed or met.
constexpr int64_t kNoDate = -1;

int64_t Now() {
    return QFNetwork::EstimatedCurrentServerTime();
}

int64_t DateOf(JSONRef text) {
    return text.IsNull() ? kNoDate : CommonPacket::TimeStamp(text);
}

}  // namespace

// --- The player's progress

void CollectionInfoInstance::Init(State state) {
    m_state = state;
    m_date_reward = 0;
    m_collect_goods_list.clear();
    if (!data) return;
    for (CollectionData& goods : data->goods_data) goods.state = 0;
}

void CollectionInfoInstance::SetJsonToData(JSONRef record) {
    // A null record keeps the earlier progress, while one with another id wipes it.
    if (record.IsNull() || !data) return;
    const bool isMine = record["rsc_id"].Int32() == data->id;
    Init(isMine ? State::PROGRESS : State::READY);
    if (!isMine) return;
    for (const JSONRef goods : CommonPacket::Elements(record["collect_goods"]))
        m_collect_goods_list.emplace_back(goods["goods_type"].Enum<QFGoodsType::Type>(), 0, goods["rsc_id"].Int32());
    m_date_reward = DateOf(record["date_reward"]);
    UpdateState();
}

// Goods are matched by type and id alone, without regard to bless. Once the reward is claimed they
// all count as collected, whatever the list says.
void CollectionInfoInstance::UpdateState() {
    const auto isCollected = [this](const CollectionData& goods) {
        return std::ranges::any_of(m_collect_goods_list, [&](const QFGoodsTypeInstance& collected) {
            return static_cast<int32_t>(collected.GoodsType) == goods.goods_type &&
                   collected.GoodsRSCID == goods.rsc_id;
        });
    };
    bool isComplete = true;
    for (CollectionData& goods : data->goods_data) {
        goods.state = IsRewarded() || isCollected(goods) ? 1 : 0;
        // Goods without a positive id don't hold the collection back: with ids 101, 102 and 0 and
        // the first two collected, the marks are 1, 1, 0 and the state is COMPLTED.
        if (goods.rsc_id > 0 && goods.state == 0) isComplete = false;
    }
    m_state = IsRewarded() ? State::REWARDED : isComplete ? State::COMPLTED : State::PROGRESS;
}

bool CollectionInfoInstance::IsMissing(QFGoodsType::Type type, int32_t rscId, bool isBlessed) const {
    if (!data || m_state != State::PROGRESS) return false;
    return std::ranges::any_of(data->goods_data, [&](const CollectionData& goods) {
        return goods.state == 0 && goods.goods_type == static_cast<int32_t>(type) && goods.rsc_id == rscId &&
               (goods.bless < 1 || isBlessed);
    });
}

bool CollectionInfoInstance::AddUnit(const QFUnitInstance& unit) const {
    return IsMissing(QFGoodsType::Type::UNIT, unit.rsc_id, unit.Bless_Cnt() > 0);
}

bool CollectionInfoInstance::AddPet(const QFPetInstance& pet) const {
    return IsMissing(QFGoodsType::Type::PET, pet.rsc_id, /*isBlessed=*/true);
}

// --- Events

void CollectionEventInfoInstance::SetJsonToCollectData(JSONRef event) {
    if (event.IsNull()) return;
    m_event_id = event["event_id"].Int64();
    m_date_start = DateOf(event["date_start"]);
    m_date_finish = DateOf(event["date_finish"]);

    // The former row is thrown away with its marks, so SetJsonToData() has to follow to restore
    // the progress; without a row it would do nothing.
    CollectionInfoData& row = data.emplace();
    row.id = event["rsc_id"].Int32();
    row.index = event["index"].Int32();
    for (const JSONRef goods : CommonPacket::Elements(event["goods"]))
        row.goods_data.push_back({goods["goods_type"].Int32(), goods["rsc_id"].Int32(), goods["bless"].Int32()});
    for (const JSONRef reward : CommonPacket::Elements(event["rewards"]))
        row.reward_data.push_back(
            {reward["reward_type"].Int32(), reward["reward_amount"].Int32(), reward["reward_rsc_id"].Int32()});
    row.goods_count = static_cast<int32_t>(row.goods_data.size());
    row.reward_count = static_cast<int32_t>(row.reward_data.size());
    const std::string language = UserDataManager::CommonData().currentLanguage();
    row.collection_name = event["message_text_list"][language].Str();
}

bool CollectionEventInfoInstance::IsProgress() const {
    // The end is exclusive: with start 100 and finish 200 it runs at 100 and 199, but no longer at
    // 200.
    return m_date_start <= Now() && Now() < m_date_finish;
}

int32_t CollectionEventInfoInstance::GetRemainTime() const {
    return static_cast<int32_t>(std::max<int64_t>(m_date_finish - Now(), 0));
}

// --- Summon missions

void CollectionSummonMissionInfoInstance::SetJsonToCollectData(JSONRef mission) {
    if (mission.IsNull()) return;
    missionID = mission["mission_id"].Int32();
    missionType = mission["mission_type"].Enum<MissionType>();
    count_done = mission["count_done"].Int32();
    count_goal = mission["count_goal"].Int32();
    date_rewarded = DateOf(mission["date_rewarded"]);
    date_next_init = DateOf(mission["date_next_init"]);
    collectInfoList.clear();
    // mission.Count() caps the loop, however large a goal the reply names. A place without a wish
    // is skipped but keeps its number: wishes at 1 and 3 give two elements with index 1 and 3, so
    // index is no position in the list.
    for (int32_t place = 1; place <= std::min(count_goal, mission.Count()); ++place) {
        const JSONRef wish = mission[Format("collect{0}_info", place)];
        if (wish.IsNull()) continue;
        CollectInfo& info = collectInfoList.emplace_back();
        // This overwrites the whole struct, dateCollect included, so the date must be set after
        // it.
        info.SetJsonToInfo(wish, missionID, place);
        info.dateCollect = DateOf(mission[Format("date_collect{0}", place)]);
    }
}

CollectionInfoInstance::State CollectionSummonMissionInfoInstance::GetSummonState() const {
    if (date_rewarded > 0) return State::REWARDED;
    if (missionType != MissionType::TOTAL_REWARD) return count_done == count_goal ? State::COMPLTED : State::PROGRESS;
    // The mission leaves itself out, or its own unclaimed reward would keep it in PROGRESS. The
    // others are asked for their claim and not for their state, so the calls can't go round in
    // circles. With two of three others claimed it is PROGRESS; with all three, or with no others,
    // COMPLTED.
    const auto isUnclaimed = [this](const auto& other) {
        return other.get() != this && !other->IsSummonMissionRewarded();
    };
    const auto missions =
        Game::collectionManager().GetCollectionInfoByCollectionCategory(CollectionManager::Category::SUMMON);
    return std::ranges::any_of(missions, isUnclaimed) ? State::PROGRESS : State::COMPLTED;
}

int32_t CollectionSummonMissionInfoInstance::RewardCount() const {
    const SummonCollectionReward* row = FindGoodsRow(&GhRSC::summon_collection_reward, missionID);
    return row ? (row->reward_id_1 != 0) + (row->reward_id_2 != 0) : 0;
}

int32_t CollectionSummonMissionInfoInstance::GetRemainTime() const {
    return static_cast<int32_t>(date_next_init - Now());
}

// --- What a summon mission asks for

void CollectionInfoInstance::CollectInfo::SetJsonToInfo(JSONRef json, int32_t mission, int32_t place) {
    *this = {.collectionType = static_cast<CollectionType>(json["type"].Int32()),
             .quality = json["quality"].Int32(),
             .rsc_id = json["unit_rsc_id"].Int32(),
             .bless = static_cast<BlessType>(json["bless"].Int32()),
             .attribute = json["attribute"].Int32(),
             .missionID = json["mission_id"].Int32(),
             .collectMissionId = mission,
             .index = place,
             .collect_rsc_id = json["collect_rsc_id"].Int32(),
             .isInstant = json.HasField("instant")};
}

// A wish that is met or paid for takes no further hero. Quality must be equal, so a higher one
// doesn't do, and a type that is neither named nor ATTRIBUTE matches no hero.
bool CollectionInfoInstance::CollectInfo::IsGetMissionUnit(const QFUnitInstance& unit) const {
    using enum CollectionType;
    const bool isNamed = collectionType == UNIT_RSC_ID_NORMAL || collectionType == UNIT_RSC_ID_SECRET;
    const bool isMeant =
        (isNamed && unit.rsc_id == rsc_id) || (collectionType == ATTRIBUTE && unit.Row().attribute == attribute);
    const bool isBlessed = unit.Bless_Cnt() > 0;
    // NORMAL turns down a blessed hero: a count of 1 gives BLESS, which differs. ALL takes both.
    const bool isBlessedRight = bless == BlessType::ALL || bless == (isBlessed ? BlessType::BLESS : BlessType::NORMAL);
    return !IsAchieveSummonMission() && isMeant && unit.quality_now == quality && isBlessedRight;
}

int32_t CollectionInfoInstance::CollectInfo::GetCompletionCost() const {
    const Unit* hero = UnitSys::GetRSC(rsc_id);
    // Prices are looked up by attribute, but a named wish may come without one; then the hero's
    // own is used. A wish with attribute 0 for a hero of attribute 3 looks for the row with 3.
    const bool isOfHero = attribute < 1 && collectionType != CollectionType::ATTRIBUTE && hero;
    const int32_t element = isOfHero ? hero->attribute : attribute;
    const auto& prices = Game::RSC().summon_mission_completion_cost->list;
    const auto price = std::ranges::find_if(prices, [&](const SummonMissionCompletionCost& row) {
        return row.type == static_cast<int32_t>(collectionType) && row.quality == quality && row.attribute == element &&
               row.bless == static_cast<int32_t>(bless);
    });
    return price == prices.end() ? 0 : price->cost;
}

}  // namespace gh
