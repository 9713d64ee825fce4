#include "features/stages/screens/buttons/UIWorldBossDungeon.h"

#include "app/Game.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/scene/ComponentKind.h"
#include "features/worldboss/screens/WorldBossDungeonSelectPopupState.h"
#include "features/worldraid/WorldRaidManager.h"

namespace gh {
namespace {

const TemplateComponent<UIWorldBossDungeon> registered("UIWorldBossDungeon");

}  // namespace

void UIWorldBossDungeon::Init(gh::Dungeon& dungeon) {
    UIDungeon::Init(dungeon);
    UpdateTryCount();
}

void UIWorldBossDungeon::UpdateTryCount() {
    const GeneralData& data = GeneralData::GetGeneralData();
    const int32_t tries = data.worldbossInfo.RemainBossTryCount;
    ShowCount(tries >= 0 && WorldBossInfo::IsBossPlayable() && !IsLocked(),
              Format("{0}/{1}", tries, data.world_boss_max_try_count), "tries left");

    const WorldRaidManager& raid = Game::worldRaidManager();
    ShowCount(raid.IsOpen(),
              Format("{0}/{1}", raid.worldRaidUserInfo.RemainBossCount(), Game::RSC().general->max_chance_world_raid),
              "raids left", "Title/Title/Icon/WorldRaidEnergyGroup");
}

bool UIWorldBossDungeon::CheckOpenable() const {
    return WorldRaidUserInfo::IsOpen() || UIDungeon::CheckOpenable();
}

void UIWorldBossDungeon::OpenUI() {
    WorldBossDungeonSelectPopupState::OnOpen();
}

}  // namespace gh
