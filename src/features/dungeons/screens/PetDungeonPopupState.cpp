/*
 * Adds the tries left and the guide to the shared boss floors screen for the pet dungeon. Start
 * draws the count and binds the help button, and OnTop renews the guide's notices. Both run the
 * base's version first.
 */
#include "features/dungeons/screens/PetDungeonPopupState.h"

#include "app/Game.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/guides/screens/GameGuidePopupState.h"

namespace gh {

namespace {

const PopupClass<PetDungeonPopupState> registered("Popup_PetDungeonListUI", kFullScreen);

// No inventory is named here, unlike for jewels and runes.
constexpr FloorsPopupState::Kind kPets{
    .root = "PetDungeonUI", .category = DUNGEON_CATEGORY::PET, .party = PartySet::ServerParty::Type::PetDungeon};

}  // namespace

PetDungeonPopupState::PetDungeonPopupState() : BossFloorsPopupState(kPets, "Common_PetDungeon_BossText") {}

void PetDungeonPopupState::Start() {
    BossFloorsPopupState::Start();
    // OnTop does not repeat this, so whoever changes the number of tries must call UpdateTryCount
    // again.
    UpdateTryCount();
    BindClick(In("helpBtn"), [] { GameGuidePopupState::OnOpen(DUNGEON_CATEGORY::PET); });
}

void PetDungeonPopupState::OnTop() {
    BossFloorsPopupState::OnTop();
    GameGuidePopupState::OnNotiGameGuideReward(Find(In("GameGuide_Crystal")), DUNGEON_CATEGORY::PET);
    GameGuidePopupState::OnNotiGameGuide(DUNGEON_CATEGORY::PET);
}

void PetDungeonPopupState::UpdateTryCount() const {
    if (!IsOpen()) return;
    // The tries left come first, the limit from static data second.
    SetTextById(In("02Top_TapMenu/ChanceLeft/Text_Energy"), "PetDungeonPopupState_ChallengeCount",
                GeneralData::GetGeneralData().petDungeonInfo.RemainTryCount,
                Game::RSC().general->pet_dungeon_limit_normal);
}

}  // namespace gh
