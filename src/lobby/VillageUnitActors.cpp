/*
 * Builds and clears the figures that stand in the village, heroes under "UnitsLayer" and pets
 * under "PetLayer". Loading frees the old heroes, picks a table of places by head count and hands
 * the places out in list order. It ends with the pets, which are rebuilt only when those standing
 * differ from those chosen. No list of actors is kept here: they are found anew through their
 * layer, so one moved out of its layer would no longer be freed or updated.
 */
#include <algorithm>
#include <span>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/CharTransition.h"
#include "battle/presentation/FixedSizeUI.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "engine/base/Log.h"
#include "features/heroes/UnitManager.h"
#include "features/pets/QFPetActor.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "lobby/VillageUnitManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const AtLogout registered(VillageUnitManager::FreePartyUnitActors, VillageUnitManager::FreePetActors,
                          CharTransition::walkingCharCnt);

using Places = std::vector<Vector2>;

// By the number of those who stand there, from one.
const std::vector<Places> kHeroPlaces = {
    {{0, -125}},
    {{-240, -140}, {240, -140}},
    {{-240, -140}, {0, 0}, {240, -140}},
    {{0, -200}, {-240, -140}, {0, 0}, {240, -140}},
    {{0, -210}, {-270, -140}, {-130, -50}, {130, -50}, {270, -140}},
};
const std::vector<Places> kPetPlaces = {
    {{0, -290}},
    {{-195, -245}, {195, -245}},
    {{-195, -245}, {0, -290}, {195, -245}},
};

// Of too many, as many as fit get a place.
std::span<const Vector2> PlacesFor(const std::vector<Places>& tables, size_t count) {
    // Zero is answered first, since 0 - 1 in size_t would wrap to a huge index. Two figures take
    // tables[1]; seven heroes take tables[4], the row of five.
    if (count == 0) return {};
    return tables[std::min(count, tables.size()) - 1];
}

GameObject& ActorLayer(const char* name) {
    if (GameObject* layer = GameObject::FindInScenes(name)) return *layer;
    GameObject& layer = GameObject::Create(name);
    layer.localPosition = {0, 0, -500};
    return layer;
}

// Hidden actors are included, so that freeing leaves none behind. A layer that does not exist yet
// gives an empty list.
template <class Actor>
std::vector<Actor*> ActorsIn(std::string_view layerName) {
    const GameObject* layer = GameObject::FindInScenes(layerName);
    return layer ? layer->GetComponentsInChildren<Actor>(Inactive::Included) : std::vector<Actor*>();
}

void DestroyWithLabel(QFActor& actor, FixedSizeUI* label) {
    // The label goes first, while the actor that led to it still exists; an actor may have none.
    if (label) label->Object().DestroyImmediate();
    actor.Delete();
}

void StandHero(QFUnitInstance& hero, GameObject& layer, Vector2 place) {
    UnitActor* actor = QFUnitInstance::CreateUnitActor_ForMap(hero, ActorFacing::F_RIGHT_T_LEFT);
    if (!actor) return;
    actor->GetCA()->SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    actor->Object().name = std::to_string(hero.id);
    actor->Object().SetParentKeepLocal(&layer);
    // The object rests at the layer's origin, and the place itself goes to the transition below.
    actor->Object().localPosition = {};
    actor->GetCT()->SetPosition(place.x, place.y);
    actor->GetCT()->Translate();
}

// Compares without regard to order: actors 5 and 3 match the ids 3 and 5, so a mere reordering
// rebuilds nothing.
bool AreStanding(const std::vector<int64_t>& petIds) {
    const auto actors = ActorsIn<QFPetActor>("PetLayer");
    const auto isListed = [&](const QFPetActor* actor) {
        return !actor->PetInstance() || std::ranges::count(petIds, actor->PetInstance()->id) > 0;
    };
    return actors.size() == petIds.size() && std::ranges::all_of(actors, isListed);
}

}  // namespace

void VillageUnitManager::LoadVillageUnitActors(VillageUnitManager& manager) {
    GameObject& layer = ActorLayer("UnitsLayer");
    FreePartyUnitActors();
    CharTransition::walkingCharCnt = 0;
    // The table follows the length of the list, gone heroes included. With three listed and the
    // first gone, the other two get {-240, -140} and {0, 0}, the first places of the row of three.
    auto places = PlacesFor(kHeroPlaces, manager.m_townPartyUnitIds.size());
    for (const int64_t id : manager.m_townPartyUnitIds) {
        // Ownership is tested before GetUnit's answer is dereferenced below. Heroes beyond the
        // last place are skipped.
        if (places.empty() || !manager.IsOwned(id)) continue;
        Guarded("a hero in the village",
                [&] { StandHero(*UnitManager::GetUnit(id, manager.m_user_id), layer, places.front()); });
        // The place is used up even if no actor came of it, unlike with the pets.
        places = places.subspan(1);
    }
    manager.LoadPetActors();
}

void VillageUnitManager::LoadPetActors() const {
    GameObject& layer = ActorLayer("PetLayer");
    const QFPetManager& pets = Game::petManager();
    // Whoever's heroes are listed decides whose pets appear: another player's id means a visit.
    const bool isVisit = m_user_id != UserStat::MyStat().Userid;
    const std::vector<int64_t> ids = isVisit ? pets.GetFriendRepresentPet() : pets.MyRepresentPet.GetRepresentPet();
    if (AreStanding(ids)) return;
    FreePetActors();
    auto places =
        PlacesFor(kPetPlaces, isVisit ? pets.GetFriendRepresentPetCount() : pets.MyRepresentPet.GetRepresentPetCount());
    for (const int64_t id : ids) {
        const auto pet = isVisit ? pets.GetFriendPetInfo(id) : pets.MyPetDB.GetQFPetInstanceById(id);
        if (!pet || places.empty()) continue;
        QFPetActor* actor = nullptr;
        Guarded("a pet in the village", [&] {
            actor = pet->CreatePetActor(QFPetActor::FLIP_TYPE::F_RIGHT_T_LEFT, QFPetActor::PET_SETTING_TYPE::VILLAGE);
        });
        // Moving on before the place is taken leaves it to the next pet, so a failure makes no
        // gap.
        if (!actor) continue;
        actor->Object().SetParentKeepLocal(&layer);
        actor->SetPosition(places.front().x, places.front().y);
        places = places.subspan(1);
    }
}

void VillageUnitManager::SetPartyPos() {
    const auto heroes = ActorsIn<UnitActor>("UnitsLayer");
    // PlacesFor stops at five places, so with a sixth hero places[5] would be read past the end.
    if (heroes.size() > kHeroPlaces.size()) return;
    const auto places = PlacesFor(kHeroPlaces, heroes.size());
    for (size_t i = 0; i < heroes.size(); ++i) {
        heroes[i]->GetCT()->CancelHeroMove();
        heroes[i]->GetCT()->SetForcedCharWalkAction({places[i].x, places[i].y, 0}, 1);
    }
}

void VillageUnitManager::FreePartyUnitActors() {
    for (UnitActor* hero : ActorsIn<UnitActor>("UnitsLayer")) DestroyWithLabel(*hero, hero->FsUI);
}

void VillageUnitManager::FreePetActors() {
    for (QFPetActor* pet : ActorsIn<QFPetActor>("PetLayer")) DestroyWithLabel(*pet, pet->PetInfoUI());
}

void VillageUnitManager::UpdatePetActorsLevel() {
    for (QFPetActor* pet : ActorsIn<QFPetActor>("PetLayer")) pet->SetPetInfoUpdate();
}

}  // namespace gh
