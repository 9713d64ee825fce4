/*
 * Lets the player drag heroes between boards and pick units or pets. Each frame, Update turns the
 * pointer into a press, a drag or a release. While the finger is down only models move:
 * originBoard_GO and destinationBoard_GO remember the two boards concerned, and battle.picked
 * holds the chosen unit. The squad itself changes in DecideBoard, when the hero is let go. Every
 * pick ends in FinishPicking, which empties both boards and sends the models home.
 */
#include "battle/loop/BoardPicking.h"

#include <algorithm>
#include <ranges>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/HudObjects.h"
#include "battle/loop/PickedUnitPanel.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/squads/BattleSquad.h"
#include "core/UtilScene.h"
#include "engine/controls/Sprite.h"
#include "engine/input/Input.h"
#include "engine/view/BoxCollider.h"
#include "engine/view/Camera.h"
#include "features/chat/QFChatUI.h"
#include "features/pets/QFPetActor.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

constexpr std::string_view camp_ani_up_name = "CampAni_Up", camp_ani_normal_name = "CampAni_Normal",
                           camp_ani_down_name = "CampAni_Down";
constexpr auto kBoardIndexes = std::views::iota(0, BattleSquad::BATTLE_SQUAD_TOTAL);

// The actor is not below the board but beside it, under the same parent, so the search starts one
// level up.
UnitActor* ActorOnBoard(const GameObject* board) {
    return board ? board->Parent()->GetComponentInChildren<UnitActor>() : nullptr;
}

void HideBoard(const GameObject* board, bool hide) {
    if (Sprite* sprite = board ? board->GetComponent<Sprite>() : nullptr) sprite->hidden = hide;
}

// The ray cast answers a miss with the zero vector, which is turned into an empty optional here.
std::optional<Vector3> PointOnGround(const Ray& ray, std::string_view layer) {
    const Vector3 point = Util::HitPointOfRaycastObjectByLayer(ray, layer);
    return point == Vector3{} ? std::nullopt : std::optional(point);
}

}  // namespace

// The first wave of an ADVANCE dungeon is closed to picking too, while its later waves are open.
bool BoardPicking::IsAllowed() const {
    return !battle.Kind().IsAgainstPlayer() &&
           !(battle.Category() == DUNGEON_CATEGORY::ADVANCE && battle.IsFirstWave());
}

void BoardPicking::SetEnableGroundColliders(bool enable) {
    for (BoxCollider* ground : {battle.bundle.HeroGroundCollider.get(), battle.bundle.EnemyGroundCollider.get()}) {
        if (ground) ground->SetEnabled(enable);
    }
}

// --- The boards

void BoardPicking::HideHeroCampBoards(bool bHide) {
    for (const int index : kBoardIndexes) HideBoard(battle.heroSquad.GetCampBoard(index), bHide);
}

void BoardPicking::HideHeroCampBoardsAniStart(bool bHide) {
    for (const int index : kBoardIndexes)
        Hud::Play(battle.heroSquad.GetCampBoard(index), bHide ? "CampAni_Off" : "CampAni_On");
    // Boards that come on must be visible while their clip plays. Boards that go off are not
    // hidden here, or the clip could not be seen.
    if (!bHide) HideHeroCampBoards(false);
}

// Board 0 speaks for all of them, as the on and off clips are started on every board in one pass.
bool BoardPicking::ArePlaying(std::string_view clip) const {
    return Hud::IsPlaying(battle.heroSquad.GetCampBoard(0), clip);
}

// Some board is always nearest, however far off the point is. Of equally near boards the lowest
// index wins: distances 3, 1, 1 give index 1. All the boards must exist, since each is
// dereferenced.
int BoardPicking::NearestIndex(Vector3 point) const {
    return std::ranges::min(kBoardIndexes, {}, [&](int index) {
        return Distance(battle.heroSquad.GetCampBoard(index)->Position(), point);
    });
}

GameObject* BoardPicking::GetNearestBoardObject(Vector3 point) const {
    return battle.heroSquad.GetCampBoard(NearestIndex(point));
}

void BoardPicking::PlayHeroCampAni() {
    for (const int index : kBoardIndexes) {
        GameObject* board = battle.heroSquad.GetCampBoard(index);
        const auto follow = [board](const GameObject* marked, std::string_view clip) {
            const bool isMarked = board && board == marked;
            // Runs each frame, so a clip is started only when mark and clip disagree. Otherwise it
            // would begin again every frame. A board that has lost its mark falls back to the
            // normal clip.
            if (isMarked != Hud::IsPlaying(board, clip)) Hud::Play(board, isMarked ? clip : camp_ani_normal_name);
        };
        follow(originBoard_GO, camp_ani_up_name);
        follow(destinationBoard_GO, camp_ani_down_name);
    }
}

// --- The finger

// A popup may have hidden the lift.
void BoardPicking::Update() {
    const Vector2 point = Input::PointerPosition();
    // A second finger calls the pick off: the hero goes home and nothing is swapped.
    if (Input::TouchCount() > 1)
        FinishPicking();
    else if (Input::PrimaryWentDown())
        Press(point);
    else if (Input::PrimaryHeld())
        Drag(point);
    else
        Release();
    // Comes after the input, so the boards show the marks set in this same frame.
    PlayHeroCampAni();
}

void BoardPicking::Press(Vector2 point) {
    const bool withMouse = Input::MousePresent();
    // With a mouse, battle UI under the pointer keeps the press for itself.
    if (withMouse && Util::SearchRaycastObjectByTag(Game::guiCam->ScreenPointToRay(point), "tag_BattleUI")) return;

    const Ray ray = Game::fieldCam->ScreenPointToRay(point);
    const GameObject* pressed = Util::SearchRaycastObjectByTag(ray, "tag_BattleUnit");
    if (!pressed || QFChatUI::IsWindowOpen()) return;
    if (auto* pet = pressed->GetComponentInParent<QFPetActor>()) return battle.picked.SetSelectUp_PetActor(pet);

    auto* actor = pressed->GetComponentInParent<UnitActor>();
    // The heroes' ground is tried first, then the enemies', because units of both sides can be
    // pressed. With a mouse, a press that meets neither picks nobody.
    std::optional<Vector3> ground = PointOnGround(ray, "HeroGroundCollider");
    if (!ground) ground = PointOnGround(ray, "EnemyGroundCollider");
    if (!actor || (withMouse && !ground)) return;

    battle.picked.SetSelected_UA(*actor);
    if (ground) prevHitPos = *ground;
    // Enemies can be selected but not dragged, so only a hero gets an origin board. The selection
    // above must be made first, as IsHeroPicked reads it.
    if (IsHeroPicked()) originBoard_GO = actor->Object().Parent()->Find("Board");
}

// The actor is tested first, because the slot is dereferenced without a test of its own.
bool BoardPicking::IsHeroPicked() const {
    return battle.picked.selected_UA && battle.picked.selected_BS_Slot->IsHeroSide();
}

void BoardPicking::Drag(Vector2 point) {
    if (!IsHeroPicked()) return;
    const std::optional<Vector3> ground = PointOnGround(Game::fieldCam->ScreenPointToRay(point), "HeroGroundCollider");
    // A hero dragged off the heroes' ground is let go at once, as if the finger had been lifted.
    if (!ground) return DecideBoard();

    GameObject& model = battle.picked.selected_UA->Object();
    // Moves the model by the finger's way since the last frame, not onto the finger, so it doesn't
    // jump when it is gripped off centre. From x 2 to x 2.5 the model moves 0.5, and 2.5 is kept
    // for the next frame.
    model.SetPosition(model.Position() + *ground - std::exchange(prevHitPos, *ground));
    GameObject* nearest = GetNearestBoardObject(*ground);
    // Back over its own board, the hero has no destination, and whoever had stepped aside returns.
    if (nearest == originBoard_GO)
        UnsetBoard(destinationBoard_GO);
    else
        SetDestinationBoard(*nearest);
}

void BoardPicking::Release() {
    if (battle.picked.selected_UA) DecideBoard();
    if (battle.picked.selected_PetActor) battle.picked.SetSelectDown_PetActor();
}

// --- The pick

// Whoever stands there steps over to the place that the picked hero has left.
void BoardPicking::SetDestinationBoard(GameObject& board) {
    // Without this, the hero who stepped aside would be sent home and moved out again in each
    // frame of the drag.
    if (destinationBoard_GO == &board) return;
    // Must happen before the new board is stored, while the old one can still be reached.
    SendHome(ActorOnBoard(destinationBoard_GO));
    destinationBoard_GO = board;
    UnitActor* other = ActorOnBoard(&board);
    if (!other || !originBoard_GO) return;
    other->Object().SetPosition(originBoard_GO->Position());
    ShowBarOf(*other);
}

// Takes the reference itself and empties it, so a second call on the same board does nothing. Only
// an actor still in the select loop is given the select-down animation; one in another state keeps
// its own.
void BoardPicking::UnsetBoard(Ref<GameObject>& board) {
    if (!board) return;
    Hud::Play(board, camp_ani_normal_name);
    UnitActor* actor = ActorOnBoard(std::exchange(board, nullptr));
    ZORCharAnimation* driver = actor ? actor->GetCA() : nullptr;
    if (driver && driver->AniState() == CHAR_ANI_STATE::CHAR_ANI_SELECT_LOOP)
        driver->SetAniState(CHAR_ANI_STATE::CHAR_ANI_SELECT_DOWN);
    SendHome(actor);
}

void BoardPicking::SendHome(UnitActor* actor) {
    if (!actor) return;
    // Zero relative to its parent is the unit's own place, so this undoes any drag.
    actor->Object().localPosition = {};
    ShowBarOf(*actor);
}

void BoardPicking::ShowBarOf(const UnitActor& actor) {
    BattleSquadSlot* slot = battle.queries.GetSlotOfUnitActor(&actor);
    // The fallen get no bar back.
    if (slot && slot->IsLivingUnit()) slot->bar.BSUI_visible(true);
}

void BoardPicking::DecideBoard() {
    if (IsHeroPicked()) {
        BattleSquadSlot& picked = *battle.picked.selected_BS_Slot;
        // Measured from where the model stands, not from the finger. Board and squad share one
        // index, so the nearest board names the slot.
        BattleSquadSlot& hit = *battle.heroSquad.squad[NearestIndex(battle.picked.selected_UA->Object().Position())];
        if (&hit != &picked) SwapBoard(picked, hit);
        battle.ATB.SetSkillButtonIcons();
    }
    // Has to be last: it lets go of the selection from which the slots above were taken.
    FinishPicking();
}

// Works on the slots after the exchange, so each already holds the other's unit. The target may
// have been empty, and then one of the two is passed over.
void BoardPicking::SwapBoard(BattleSquadSlot& pickedSlot, BattleSquadSlot& hitSlot) {
    battle.heroSquad.SwapSlot(pickedSlot, hitSlot);
    for (BattleSquadSlot* slot : {&pickedSlot, &hitSlot}) {
        if (!slot->IsExistUnit()) continue;
        slot->actor.SetUA(slot->actor.UA_UI());
        slot->effects.ResetEFAndBSUI();
        // The values are handed back to their own setters because the bar has just been reset and
        // has to show the unit that now stands here. The setters must therefore come after the
        // reset.
        slot->SetHP_DIR(slot->HP());
        slot->SetADDED_ACTION_SPEED(slot->ADDED_ACTION_SPEED());
        slot->SetSHIELD_DIR(slot->SHIELD());
        slot->bar.BSUI_visible(true);
    }
    QFSound::PlaySE_AC_Given("UI_Character_Fall&Set", false, pickedSlot.Audio_src());
}

// May be called with nothing picked, as UnsetBoard passes over an empty board. After a swap it
// sets the models down on their new places, since home is then the new parent.
void BoardPicking::FinishPicking() {
    UnsetBoard(originBoard_GO);
    UnsetBoard(destinationBoard_GO);
    battle.picked.UnsetSelected_UA();
    battle.picked.SetSelectDown_PetActor();
}

}  // namespace gh
