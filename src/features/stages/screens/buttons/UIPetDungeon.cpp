/*
 * Shows the pet dungeon's remaining tries and its event mark. Init fills in both once the button
 * is bound, and each can be updated alone later, as it reads the current state anew.
 */
#include "features/stages/screens/buttons/UIPetDungeon.h"

#include "app/Game.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/scene/ComponentKind.h"
#include "features/events/EventInstance.h"
#include "net/QFServerManager.h"

namespace gh {
namespace {

const TemplateComponent<UIPetDungeon> registered("UIPetDungeon");

}  // namespace

void UIPetDungeon::Init(gh::Dungeon& dungeon) {
    UIDungeon::Init(dungeon);
    UpdateTryCount();
    UpdateEventMark();
}

void UIPetDungeon::UpdateTryCount() {
    const int32_t tries = GeneralData::GetGeneralData().petDungeonInfo.RemainTryCount;
    // With 0 of 3 tries left it still shows 0/3; a negative number or a lock hides it.
    ShowCount(tries >= 0 && !IsLocked(), Format("{0}/{1}", tries, Game::RSC().general->pet_dungeon_limit_normal),
              "tries left");
}

void UIPetDungeon::UpdateEventMark() {
    const ObjectPart mark(Object().FindOptional("Title/Title/EventNoti"));
    const bool inWords = QFServerManager::IsChinaServerAndLanguage();
    mark.SetActive("", EventInstance::IsEventTime(EventInstance::EventType::ENTRANCE_EXTRA_BATTLE_PET));
    // The icon and the text exclude each other: the mark is in words only for the China server
    // with its language, and an icon elsewhere.
    mark.SetActive("EventIcon", !inWords);
    mark.SetActive("Text_Event_vorad", inWords);
    if (inWords) mark.SetTextById("Text_Event_vorad", "Common_Event_ForVorad");
}

}  // namespace gh
