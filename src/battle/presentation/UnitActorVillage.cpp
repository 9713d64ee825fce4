/*
 * Runs the heroes who stroll in the village: their name labels, their answer to a click and their
 * making way for one another. MakeSettingType calls CreateUnitInfoUI once the model is ready, and
 * RefreshAurora later renews labels and auras from the current records. Walking belongs to
 * CharTransition, which the methods here merely ask or instruct. The overlap checks share the list
 * from VillageHeroes and end in SetActorWalkAsideAction for those who stand in the way.
 */
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/CharTransition.h"
#include "battle/presentation/FixedSizeUI.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/UnitEffect.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "engine/controls/SpriteText.h"
#include "engine/view/BoxCollider.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "net/QFServerManager.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

// Outside the play state, or without the layer, the list is empty, so its callers simply do
// nothing.
std::vector<UnitActor*> VillageHeroes() {
    const GameObject* layer = Game::GameState == Game::PLAY_STATE ? GameObject::FindInScenes("UnitsLayer") : nullptr;
    return layer ? layer->GetComponentsInChildren<UnitActor>() : std::vector<UnitActor*>();
}

std::string NameLabelOf(const QFUnitInstance& hero) {
    const std::string level = QFServerManager::IsChinaServerAndLanguage()
                                  ? LocalizedText::Get("Common_LevelForVorad", hero.lv)
                                  : "Lv." + std::to_string(hero.lv);
    // The colour tag is not closed, so it covers level and name alike. A blessed hero of level 12
    // reads "[#FFFA5AFF]Lv.12 " and then the name.
    return (hero.Bless_Cnt() >= 1 ? "[#FFFA5AFF]" : "") + level + " " + hero.Row().field_name;
}

}  // namespace

void UnitActor::CreateUnitInfoUI() {
    // The label must be stored before SetUnitInfoUI, which returns at once without one. Its offset
    // is the way from the model's root to the anchor.
    FsUI = CreateNameLabel("Prefabs/HeroInfo", UI_ANCHOR_TRANS()->Position() - Object().Position());
    SetUnitInfoUI();
}

void UnitActor::SetUnitInfoUI() {
    // A row comes from the unit, so this check also covers the uses of base_unit below.
    if (!FsUI || !Row()) return;
    if (const GameObject* name = FsUI->Find("Name")) {
        name->ForEachInChildren<SpriteText>([&](SpriteText& text) { text.SetText(NameLabelOf(*base_unit)); },
                                            Inactive::Included);
    }
    if (auto* stars = FsUI->Find<SpriteText>("Text_Star")) stars->SetText(UnitIcon::QualityStr(*base_unit, false));
}

void UnitActor::RefreshAurora() {
    for (UnitActor* actor : VillageHeroes()) {
        if (!actor->base_unit) continue;
        // Who has been mixed has a new record.
        if (const auto hero = UnitManager::GetUnit(actor->base_unit->id, actor->base_unit->user_id))
            actor->base_unit = hero;
        // Comes after the exchange of the record, so that label and auras show the new level and
        // stars. If no record is found, the old one serves on.
        actor->SetUnitInfoUI();
        if (actor->GetUT()) actor->GetUT()->ShowAurasOf(*actor->base_unit);
    }
}

void UnitActor::ResponseByClicked() {
    // The walk ends first, so that the attack isn't played by a hero still under way. The clip is
    // there because the MAP setting loads it.
    GetCT()->CancelHeroMove();
    GetCA()->SetAniState(CHAR_ANI_STATE::CHAR_ANI_B_ATTACK);
}

GameObject* UnitActor::GetModelingObject() {
    // The model is known by its place as first child and not by a name, so the order of the
    // children matters.
    return Object().ChildCount() > 0 ? &Object().Child(0) : nullptr;
}

void UnitActor::UpdateUI(Vector3 position) {
    if (FsUI) FsUI->UpdateUI(position);
}

void UnitActor::SetActorWalkAsideAction() {
    if (GetCT()) GetCT()->SetCharWalkAsideAction();
}

bool UnitActor::IsWalking() {
    return GetCT() && GetCT()->IsExistDestination();
}

std::optional<Vector2> UnitActor::Destination() {
    // IsWalking also makes sure that there is a CharTransition to ask.
    return IsWalking() ? std::optional(GetCT()->purposePosition()) : std::nullopt;
}

// --- Overlaps

UnitActor* UnitActor::IsCrashWithOtherCharacter(const UnitActor& origin, UnitActor& other) {
    const auto box = [](const UnitActor& of) {
        return GetBoundsByBoxCollider(*of.GetCollider(), of.Object().WorldScale());
    };
    // The name keeps an actor from meeting itself, as it is in the list too. Two actors of the
    // same name therefore don't meet either. The colliders are checked here because the boxes
    // below are taken from them unasked.
    if (origin.Object().name == other.Object().name || !origin.GetCollider() || !other.GetCollider()) return nullptr;
    return box(origin).Intersects(box(other)) ? &other : nullptr;
}

std::vector<UnitActor*> UnitActor::IsCrashWidthOther(const UnitActor* actor) {
    std::vector<UnitActor*> heroes = VillageHeroes();
    std::erase_if(heroes, [actor](UnitActor* other) {
        // Without an actor everyone is struck off. Those already walking are left out, so nobody
        // under way is sent elsewhere.
        return !actor || other->IsWalking() || !IsCrashWithOtherCharacter(*actor, *other);
    });
    return heroes;
}

std::vector<UnitActor*> UnitActor::IsCrashWithOtherCharacterByCharTransition(const GameObject& object) {
    return IsCrashWidthOther(object.GetComponent<UnitActor>());
}

void UnitActor::IsCrashWidthOherCharacterBySelectDown(QFActor* actor) {
    // An actor of another kind becomes null in the cast, which gives an empty list and moves
    // nobody.
    for (UnitActor* other : IsCrashWidthOther(dynamic_cast<UnitActor*>(actor))) other->SetActorWalkAsideAction();
}

Bounds UnitActor::GetBoundsBySkinnedMeshrenderer(const Renderer& mesh, Vector3 scale) {
    return FlatBox(mesh.WorldBounds(), scale);
}

}  // namespace gh
