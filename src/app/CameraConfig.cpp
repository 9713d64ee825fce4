#include "app/CameraConfig.h"

#include <algorithm>

#include "battle/setup/BattleInfo.h"
#include "engine/base/Pending.h"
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
    if (Screen::Size() != fittedScreen_) FitToScreen();
}

// A squarer screen shows more in height, so that the whole width of the screens stays in view. A window can be narrower
// than any phone.
void CameraConfig::FitToScreen() {
    fittedScreen_ = Screen::Size();
    SetDisplayType();
    const float size = std::max(aspect == _4X3 ? 536.f : 480.f, kLeastHalfWidth / guiCam->Aspect());
    guiCam->orthographicSize = fieldCam->orthographicSize = size;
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
        if (BattleInfo::CurrentDungeon) SetBattleFOV(*BattleInfo::CurrentDungeon, BattleInfo::CurrentStage);
    }
}

void CameraConfig::SetBattleFOV(const Dungeon& dungeon, const Stage* stage) {
    Pending("CameraConfig::SetBattleFOV", dungeon, stage);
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

}  // namespace gh
