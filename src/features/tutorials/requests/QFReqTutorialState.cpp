#include "features/tutorials/requests/QFReqTutorialState.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QuestRows.h"
#include "features/arena/ArenaDefence.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/parties/PartyDB.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/tutorials/TutorialInstance.h"
#include "features/tutorials/TutorialManager.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// These are shown at any level.
bool IsNeverOutgrown(TutorialType type) {
    switch (type) {
        using enum TutorialType;
        case PetDungeon:
        case RuneDungeonIntro:
        case RuneDungeon:
        case AdvanceDungeonIntro:
        case AdvanceDungeon:
        case Card:
        case WorldRaid: return true;
        default: return false;
    }
}

bool IsOutgrown(const TutorialInstance& record) {
    const Tutorial* row = record.isDone == 0 ? record.RSC() : nullptr;
    return row && row->start_level >= 1 && row->start_level < UserStat::MyStat().Level() &&
           !IsNeverOutgrown(TutorialType{record.rsc_id});
}

// Whoever has never seen the arena's lesson still needs somebody there who defends.
void ManArenaDefence() {
    if (!ArenaDefence::IsEmpty()) return;
    ArenaDefence::Parties before = ArenaDefence::Copy();
    ArenaDefence::LetRepresentativeStandIn();
    ArenaDefence::Save(std::move(before));
}

// Each thing belongs to one tutorial, even when several give that kind.
void AttributeThings(JSONRef ids, QFGoodsType::Type goods, auto find) {
    for (const JSONRef id : ids) {
        const auto thing = find(id.Int64(), UserStat::MyStat().Userid);
        if (!thing) continue;
        const auto givers = TutorialManager::GetTutorialByItemRSCID(goods, thing->rsc_id);
        const auto giver = std::ranges::find(givers, 0, &TutorialInstance::reward_id);
        if (giver != givers.end()) (*giver)->reward_id = thing->id;
    }
}

}  // namespace

void QFReqTutorialState::ReqTutorialState(JSONRef json, QFNetResult&) {
    using enum QFGoodsType::Type;
    Game::tutorialInstanceDic().Clear();
    ParserSub__tutorial_progress(json["tutorial_progress"]);
    SetTutorialAutoClear();
    AttributeThings(json["tutorial_unit"], UNIT_APPOINT,
                    [](int64_t id, int64_t userId) { return UnitManager::GetUnit(id, userId); });
    AttributeThings(json["tutorial_equipment"], EQUIPMENT_APPOINT, EquipmentManager::GetEquipment);
    AttributeThings(json["tutorial_jewel"], JEWEL_APPOINT, JewelManager::GetJewel);
    AttributeThings(json["tutorial_rune"], RUNE_APPOINT, RuneManager::GetRune);
}

// A tutorial that the static data does not know gets no record.
void QFReqTutorialState::ParserSub__tutorial_progress(JSONRef progress) {
    for (const JSONRef entry : CommonPacket::ElementsWith("tutorial_rsc_id", progress)) {
        const int32_t id = entry["tutorial_rsc_id"].Int32();
        if (!Game::RSC().tutorial->dic.Find(id)) continue;
        const auto record = std::make_shared<TutorialInstance>();
        record->rsc_id = id;
        record->isDone = entry["tutorial_done"].Int32();
        Game::tutorialInstanceDic().Add(record->rsc_id, record);
    }
}

void QFReqTutorialState::SetTutorialAutoClear() {
    using enum TutorialType;
    std::vector<TutorialType> outgrown;
    for (const auto& [id, record] : Game::tutorialInstanceDic()) {
        if (IsOutgrown(*record)) outgrown.push_back(TutorialType{record->rsc_id});
    }
    for (const TutorialType tutorial : outgrown) {
        // At a login the state comes twice, and the parties only before the second time.
        if (tutorial == Arena) {
            if (!PartyDB::Instance().IsbExist(PartyDB::SubDB::Base)) continue;
            ManArenaDefence();
        }
        TutorialManager::SetTutorialClear(tutorial);
    }
    if (TutorialManager::IsTutorialCleared(DungeonEvent2_1) && TutorialManager::IsAhead(AutoBattle))
        TutorialManager::SetTutorialClear(AutoBattle);
}

}  // namespace gh
