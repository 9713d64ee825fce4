#include "features/runes/UnitRuneSpace.h"

#include <algorithm>
#include <functional>
#include <string>

#include "battle/hero/UnitSys.h"
#include "data/rows/FirstRow.h"
#include "engine/text/JSONRecord.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

void ReadSpace(JSONRef hero, const std::string& prefix, QFRuneSpace* space) {
    if (!space) return;
    space->SetData(hero[prefix + "state"].Int64() != 0, hero[prefix + "id"].Int64(),
                   FromJSON<std::vector<int32_t>>(hero[prefix + "condition"]));
}

auto IsSpace(UnitRuneSpace::Info info) {
    return [info](const QFRuneSpace& space) { return space.RuneSpaceInfo() == info; };
}

}  // namespace

void UnitRuneSpace::Init(int32_t unitRscId) {
    const Unit* unit = UnitSys::GetRSC(unitRscId);
    if (!unit) return;
    Clear();
    const int32_t count = QFRuneSpace::UnitRuneCount(*unit);
    for (int32_t position = 0; position < count; ++position) m_runeSpaces.emplace_back().Init(unitRscId, position);
}

void UnitRuneSpace::SetJsonToData(JSONRef hero) {
    ReadSpace(hero, "rune_space1_", GetRuneSpaceByInfo(Info::DEFAULT));
    ReadSpace(hero, "rune_space2_", GetRuneSpaceByInfo(Info::UNIT_OPEN));
}

std::span<QFRuneSpace> UnitRuneSpace::GetRuneSpaces() {
    for (QFRuneSpace& space : m_runeSpaces) space.SetRuneSpaceOpen();
    return m_runeSpaces;
}

QFRuneSpace* UnitRuneSpace::GetRuneSpaceByInfo(Info info) {
    return FirstRow(m_runeSpaces, IsSpace(info));
}

const QFRuneSpace* UnitRuneSpace::GetRuneSpaceByInfo(Info info) const {
    return FirstRow(m_runeSpaces, IsSpace(info));
}

QFRuneSpace::RUNE_SPACE_OPEN_STATE UnitRuneSpace::GetRuneSpaceOpenState(Info info) const {
    const QFRuneSpace* space = GetRuneSpaceByInfo(info);
    return space ? space->RuneSpaceOpenState() : QFRuneSpace::RUNE_SPACE_OPEN_STATE::NONE;
}

int32_t UnitRuneSpace::GetMaxRuneSpaceCount() const {
    return static_cast<int32_t>(std::ranges::count_if(m_runeSpaces, std::not_fn(IsSpace(Info::MAX))));
}

std::vector<int64_t> UnitRuneSpace::GetEquipRundIds() const {
    std::vector<int64_t> ids;
    for (const QFRuneSpace& space : m_runeSpaces) {
        if (space.RuneId > 0) ids.push_back(space.RuneId);
    }
    return ids;
}

bool UnitRuneSpace::IsEquipRune() const {
    return std::ranges::any_of(m_runeSpaces, [](const QFRuneSpace& space) { return space.RuneId > 0; });
}

bool UnitRuneSpace::IsLockedRune() const {
    return std::ranges::any_of(GetEquipRundIds(), [](int64_t id) {
        const auto rune = RuneManager::GetRune(id, UserStat::MyStat().Userid);
        return rune && rune->isLock;
    });
}

void UnitRuneSpace::EquipRuneId(Info info, int64_t runeId) {
    const auto rune = RuneManager::GetRune(runeId, kAnyOwner);
    if (!rune || GetRuneSpaceOpenState(info) != QFRuneSpace::RUNE_SPACE_OPEN_STATE::OPEN) return;
    GetRuneSpaceByInfo(info)->RuneId = runeId;
    rune->Mount();
}

void UnitRuneSpace::UnEquipRuneId(int64_t runeId) {
    const auto rune = RuneManager::GetRune(runeId, kAnyOwner);
    const auto space = std::ranges::find(m_runeSpaces, runeId, &QFRuneSpace::RuneId);
    if (!rune || space == m_runeSpaces.end()) return;
    space->RuneId = 0;
    rune->UnMount();
}

}  // namespace gh
