#include "app/CameraConfig.h"

#include <algorithm>

#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "engine/animation/Animation.h"
#include "engine/device/Screen.h"
#include "engine/scene/SceneSingleton.h"
#include "engine/view/Camera.h"

namespace gh {
namespace {

const TemplateComponent<CameraConfig> registered("CameraConfig");

using enum GameUI::DISPLAY_ASPECT_RATIO_TYPE;

constexpr float kLeastHalfWidth = 696;  // What the narrowest phone, of 13 to 10, shows to either side.

GameUI::DISPLAY_ASPECT_RATIO_TYPE Classify(float aspectRatio) {
    const int tenths = TruncateToInt(aspectRatio * 10);
    if (tenths == 13 || tenths == 14) return _4X3;
    if (tenths == 15) return _3X2;
    if (tenths == 17) return _16X9;
    return tenths >= 20 ? _2X1 : _ETC;
}

void Aim(Camera& camera, bool orthographic, float farClipPlane, Vector3 position, float tilt) {
    camera.orthographic = orthographic;
    camera.farClipPlane = farClipPlane;
    camera.Object().localPosition = position;
    camera.Object().localRotation = Quaternion::Euler({tilt, 0, 0});
}

// In degrees: on most screens, and on one of 4 to 3. The larger the enemies, the wider the view.
std::pair<float, float> BattleFOVOf(DUNGEON_CATEGORY category, const Stage* stage) {
    using enum DUNGEON_CATEGORY;
    switch (category) {
        case TOWER_OF_TREASURE: return stage && stage->lv == 3 ? std::pair{20, 22} : std::pair{18, 20};
        case PVP:
        case EQUIPMENT:
        case JEWEL:
        case VIRTUAL_PVP:
        case EVENT: return {18, 20};
        case GUILD:
        case VIRTUAL_GUILD: return {20, 22};
        case PET: return {20, 24};
        case GOD_EQUIPMENT:
        case ADVANCE: return {21, 23};
        case SKY_CASTLE:
        case WORLD_RAID: return {22, 24};
        case WORLD_BOSS:
        case RUNE: return {22, 26};
        default: return {17, 19};
    }
}

constexpr std::array<std::string_view, CameraConfig::CAMERA_ANI_MAX> camAniClipName = {
    "DirectCam_enemy_melee_1.ready",   "DirectCam_enemy_melee_2.casting", "DirectCam_enemy_range_1.ready",
    "DirectCam_enemy_range_2.casting", "DirectCam_enemy_buff_1.ready",    "DirectCam_enemy_buff_2.casting",
    "DirectCam_hero_melee_1.ready",    "DirectCam_hero_melee_2.casting",  "DirectCam_hero_range_1.ready",
    "DirectCam_hero_range_2.casting",  "DirectCam_hero_buff_1.ready",     "DirectCam_hero_buff_2.casting",
};

}  // namespace

Ref<CameraConfig> CameraConfig::Instance() {
    return SceneSingleton<CameraConfig>();
}

Camera& CameraConfig::GUICam() const {
    return *guiCam;
}

Camera& CameraConfig::FieldCam() const {
    return *fieldCam;
}

Camera& CameraConfig::DirectionCam() const {
    return *directionCam;
}

void CameraConfig::Awake() {
    Init();
    ConfigureCam(config);
}

void CameraConfig::Init() {
    guiCam = Get<Camera>("GUI Camera");
    fieldCam = Get<Camera>("Field Camera");
    directionCamRootObj = Get("Direction Camera");
    directionCam = Get<Camera>("Direction Camera/Camera");
    FitToScreen();
}

void CameraConfig::Update() {
    if (Screen::Size() == fittedScreen_) return;
    FitToScreen();
    if (config == BATTLE_CONFIG) ConfigureCam(config);  // Which ends a close-up.
}

// A squarer screen shows more in height, so that the whole width of the screens stays in view. A window can be narrower
// than any phone.
void CameraConfig::FitToScreen() {
    fittedScreen_ = Screen::Size();
    SetDisplayType();
    const float size = std::max(aspect == _4X3 ? 536.f : 480.f, kLeastHalfWidth / guiCam->Aspect());
    guiCam->orthographicSize = fieldCam->orthographicSize = size;
    Screen::SetRoom({2 * size * guiCam->Aspect(), 2 * size});
    m_PreviewCamFOV = aspect == _4X3 ? 17 : 15;
}

void CameraConfig::SetDisplayType() {
    aspect = Classify(guiCam->Aspect());
    if (aspect != _ETC) GameUI::displayType = aspect;
}

void CameraConfig::ConfigureCam(CAMERA_GROUP_CONFIG type) {
    config = type;
    FieldCamSetActive(type != UI_CONFIG);
    DirectionCamSetActive(false);
    if (type == VILLAGE_CONFIG) Aim(*fieldCam, true, 2000, {0, 0, -1000}, 0);
    if (type == BATTLE_CONFIG) {
        Aim(*fieldCam, false, 5000, {0, 964, -6430}, 28);
        if (BattleInfo::CurrentDungeon)
            SetBattleFOV(BattleInfo::CurrentDungeon->DungeonCategory(), BattleInfo::CurrentStage);
    }
}

void CameraConfig::SetBattleFOV(DUNGEON_CATEGORY category, const Stage* stage) {
    const auto [usual, squarer] = BattleFOVOf(category, stage);
    fieldCam->fieldOfView = aspect == _4X3 ? squarer : usual;
}

void CameraConfig::FieldCamSetActive(bool active) {
    if (fieldCam) fieldCam->SetEnabled(active);
}

void CameraConfig::DirectionCamSetActive(bool active, GameObject* target) {
    if (!directionCamRootObj) return;
    directionCam->SetEnabled(active);
    directionCamRootObj->SetParent(active ? target : &Object());
    if (!active) return;
    directionCamRootObj->localPosition = {};
    directionCamRootObj->localScale = Vector3::One();
    directionCam->fieldOfView = fieldCam->fieldOfView;
}

// --- The close-ups

std::string CameraConfig::ClipForScreen(std::string_view name) {
    return std::string(name) + (GameUI::displayType == _4X3 ? "_4x3" : "");
}

std::string CameraConfig::GetAnimationClip(int index) {
    if (index < 0 || index >= CAMERA_ANI_MAX) throw ArgumentError("No such close-up");
    return ClipForScreen(camAniClipName[index]);
}

Animation& CameraConfig::DirectionClips() const {
    return directionCamRootObj->Get<Animation>("");
}

void CameraConfig::DirectionCamAnimationPlay(int index) {
    DirectionCamAnimationPlay(GetAnimationClip(index));
}

void CameraConfig::DirectionCamAnimationPlay(std::string_view name) {
    DirectionClips().Play(name);
}

void CameraConfig::DirectionCamAnimationPlay(int ready, int casting) {
    DirectionCamAnimationPlay(ready);
    StartRoutine(DirectionCamAnimationProc(ready, casting));
}

Routine CameraConfig::DirectionCamAnimationProc(int ready, int casting) {
    const std::string clip = GetAnimationClip(ready);
    co_await Until([&] { return !DirectionClips().IsPlaying(clip); });
    DirectionCamAnimationPlay(casting);
}

void CameraConfig::DirectionCamAnimationStop() {
    DirectionClips().Stop();
}

}  // namespace gh
