#include "features/runes/UnitRuneSpace.h"

#include <algorithm>
#include <string>

#include "app/Game.h"
#include "battle/hero/UnitSys.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/RuneRows.h"
#include "engine/text/JSONRecord.h"

namespace gh {

namespace {

int32_t SpaceCountOf(const Unit& unit) {
    for (const UnitRuneSpaceCountInfo& row : Game::RSC().unit_rune_space_count->list) {
        if (row.unit_purpose == unit.purpose && row.unit_quality == unit.quality) return row.space_count;
    }
    return 0;
}

void ReadSpace(JSONRef hero, const std::string& prefix, QFRuneSpace* space) {
    if (!space) return;
    space->SetData(hero[prefix + "state"].Int64Or(0) != 0, hero[prefix + "id"].Int64Or(0),
                   FromJSON<std::vector<int32_t>>(hero[prefix + "condition"]));
}

}  // namespace

void UnitRuneSpace::Init(int32_t unitRscId) {
    const Unit* unit = UnitSys::GetRSC(unitRscId);
    if (!unit) return;
    m_runeSpaces.clear();
    const int32_t count = SpaceCountOf(*unit);
    for (int32_t position = 0; position < count; ++position) m_runeSpaces.emplace_back().Init(unitRscId, position);
}

void UnitRuneSpace::SetJsonToData(JSONRef hero) {
    ReadSpace(hero, "rune_space1_", GetRuneSpaceByInfo(QFRuneSpace::RUNE_SPACE_INFO::DEFAULT));
    ReadSpace(hero, "rune_space2_", GetRuneSpaceByInfo(QFRuneSpace::RUNE_SPACE_INFO::UNIT_OPEN));
}

QFRuneSpace* UnitRuneSpace::GetRuneSpaceByInfo(QFRuneSpace::RUNE_SPACE_INFO info) {
    const auto found = std::ranges::find(m_runeSpaces, info, &QFRuneSpace::RuneSpaceInfo);
    return found == m_runeSpaces.end() ? nullptr : &*found;
}

}  // namespace gh
