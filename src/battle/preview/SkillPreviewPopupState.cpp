/*
 * Runs the skill preview from opening to closing. OpenSkillPreview copies the hero into a cast,
 * Start creates the stage and a battle around it, and Load fills the model pools over several
 * frames before the buttons work. After that InputListener drives a loop: in FLOW it feeds the
 * battle log until the run is over, and in FINISH either Replay starts the same skill again or a
 * reserved skill takes its place. End can come at any point and undoes all of it. The stage exists
 * only between Start and End, so HeroSquad and EnemySquad may be asked for only then.
 */
#include "battle/preview/SkillPreviewPopupState.h"

#include "app/CameraConfig.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/preview/PreviewBundle.h"
#include "battle/preview/PreviewStage.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/TargettingScope.h"
#include "core/UtilScene.h"
#include "data/schema/SkillRows.h"
#include "engine/base/Error.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/Template.h"
#include "engine/view/Camera.h"
#include "features/heroes/UnitManager.h"
#include "ui/GameUI.h"
#include "ui/rows/TextListItemContainer.h"

namespace gh {
namespace {

const PopupClass<SkillPreviewPopupState> registered("Popup_SkillPreview", kFullScreen);

constexpr int kSkillButtons = 3;
constexpr float kPauseSeconds = 1.5f;

// The objects in the popup count from 1: index 0 is RadioBtn_SkillIcon1.
std::string SkillButtonPath(int index) {
    return Format("Popup/RadioBtn_SkillIcon{0}", index + 1);
}

void AddTextRow(ScrollList& list, std::string_view text, std::optional<Color> color) {
    if (text.empty()) return;
    const auto model = ContentsManager::Load<Template>("Prefabs/ListItems/TextListItemContainer");
    auto& row = *model->Instantiate().GetComponent<TextListItemContainer>();
    row.Init(text, list.ViewableArea().x, 31);
    if (color) row.SetColor(*color);
    list.Append(row);
}

}  // namespace

SkillPreviewPopupState::SkillPreviewPopupState() = default;
SkillPreviewPopupState::~SkillPreviewPopupState() = default;

void SkillPreviewPopupState::OpenSkillPreview(const QFUnitInstance& hero, int index, bool bAdvanced) {
    // A second opening would replace the cast whose units the running preview has on its stage.
    if (IsOpen()) return;
    // There is one battle at a time, and the preview's would end the one under the hero hall.
    if (Game::GameState == Game::BATTLE_STATE) return GameUI::ToastPopupMessegeWithTextID("SkillPreview_NotInBattle");
    cast_ = PreviewCast(hero, bAdvanced);
    // shared_from_this needs a hero that a shared_ptr holds, so it is asked only of one that
    // UnitManager knows. For others real_unit stays null and the preview's copy stands in for it.
    real_unit = UnitManager::IsExist(hero, 0) ? std::static_pointer_cast<const QFUnitInstance>(hero.shared_from_this())
                                              : nullptr;
    init_preview_index = index == 1 || index == 2 ? index : 0;
    Game::PushSubGameState(kId);
}

BattleSquad& SkillPreviewPopupState::HeroSquad() {
    return stage_->heroSquad;
}

BattleSquad& SkillPreviewPopupState::EnemySquad() {
    return stage_->enemySquad;
}

BattleBundle& SkillPreviewPopupState::Bundle() {
    return Battlefield::Running().bundle;
}

ActiveSkill* SkillPreviewPopupState::SkillOfButton(int index) const {
    // Button 0 is the normal attack; buttons 1 and 2 are the active skills 0 and 1. The result is
    // null where the hero has no such skill.
    return index == 0 ? HeroUnit().GetRealNormalSkill() : HeroUnit().GetRealActiveSkill(index - 1, true);
}

QFUnitInstance& SkillPreviewPopupState::HeroUnit() const {
    QFUnitInstance* hero = GetPreviewUnit(PreviewCast::hero_unit_id);
    if (!hero) throw ArgumentError("The skill preview was opened without a hero.");
    return *hero;
}

// --- Opening and closing

void SkillPreviewPopupState::SetUIText() {
    SetText("Popup/Text_Title", HeroUnit().Row().field_name);
}

void SkillPreviewPopupState::Start() {
    bNotifyPopup = true;
    bars = {.goods = false, .frame = true};
    SetUpCameras();
    // The stage comes before the battle, since HeroSquad and EnemySquad dereference it without a
    // check. The cast has been filled by OpenSkillPreview.
    stage_ = std::make_unique<PreviewStage>();
    Battle::CreateInstance(std::make_unique<PreviewBundle>()).bundle.Init();
    stage_->Fill(cast_);
    SetUpButtons();
    loading_ = Game::Instance()->StartRoutine(Load());
}

// The stage lies between the popup's background and its controls, so each of the three has a camera.
void SkillPreviewPopupState::SetUpCameras() {
    // The main camera's layers are remembered here and given back in End.
    usualLayers_ = std::exchange(Game::guiCam->cullingMask, MaskOf(Game::modelessLayer));
    FitCameras();
}

void SkillPreviewPopupState::FitCameras() const {
    // The popup's own camera follows the size of the main one, so this runs again whenever the
    // window changes.
    Get<Camera>("Popup/GUI Camera").orthographicSize = Game::guiCam->orthographicSize;
    Get<Camera>("Popup/Battle Map Camera").fieldOfView = CameraConfig::Instance()->PreviewCamFOV();
}

void SkillPreviewPopupState::OnTop() {
    Game::guiCam->cullingMask &= ~MaskOf(Game::commonGuiLayer);
}

void SkillPreviewPopupState::SetUpButtons() {
    BattleBundle::LoadAnimationClipSkillIcon();
    BindTap("Popup/Button_Close", &SkillPreviewPopupState::OnCloseButton);
    for (int index = 0; index < kSkillButtons; ++index) {
        BindTap(SkillButtonPath(index), [this, index] { OnSkillButton(index); });
        const ActiveSkill* skill = SkillOfButton(index);
        // Without a skill the button keeps no text or icon, and EnableButtons never enables it.
        if (!skill) continue;
        SetText(SkillButtonPath(index) + "/Text", skill->field_name);
        GameObject* icon = ActiveSkillSys::CreateIconByZOR(skill->icon_id, 152, 152, Game::modelessUILayer);
        if (!icon) continue;
        icon->SetParentKeepLocal(Find(SkillButtonPath(index) + "/Icon"));
        icon->localPosition = {};
    }
    // Nothing can be tapped until Load has the models and the target scope ready.
    EnableButtons(false);
}

void SkillPreviewPopupState::EnableButtons(bool enabled) const {
    Control::On(Get("Popup/Button_Close"))->SetControlIsEnabled(enabled);
    for (int index = 0; index < kSkillButtons; ++index)
        Get<RadioButton>(SkillButtonPath(index)).SetControlIsEnabled(enabled && SkillOfButton(index));
}

Routine SkillPreviewPopupState::Load() {
    // Gives the popup a frame of its own before the models are loaded.
    co_await NextFrame();
    auto& bundle = static_cast<PreviewBundle&>(Bundle());
    bundle.AddHeroModelInPool();
    bundle.AddEnemyModelInPool();
    if (PreviewBundle::HasResurrection(HeroUnit())) bundle.AddEXModelInPool();

    co_await NextFrame();
    Get<RadioButton>(SkillButtonPath(init_preview_index)).SetValue(true);
    Battlefield::Running().targetScope.Init(HeroSquad(), EnemySquad());
    EnableButtons(true);
    bundle.InitEffectAndUIs();
    // Dressing takes models from the pools, so it has to follow the calls above that fill them.
    stage_->SetModels();

    // From here to the unlock at the end the input is locked. If the popup closes during the
    // pause, this routine never reaches its unlock, and End does it instead.
    GameUI::LockInput();
    co_await Seconds(kPauseSeconds);
    // This only reserves the skill. Setting FINISH is what lets the next InputListener call pick
    // it up and start the first run.
    OnSkillButton(init_preview_index);
    m_SkillPlayState = SKILL_PLAY_STATE::FINISH;
    GameUI::UnlockInput();
}

void SkillPreviewPopupState::OnCloseButton() {
    PreviewStop();
    Close();
}

// The back key and the error dialog close it at any moment, also while it keeps the input locked.
void SkillPreviewPopupState::End() {
    if (loading_.IsRunning()) GameUI::UnlockInput();
    // Both routines use the stage, so they stop before it is taken apart.
    loading_.Stop();
    replay_.Stop();
    Game::guiCam->cullingMask = usualLayers_;
    if (Battle* battle = Battle::Instance()) {
        battle->logManager.Init();
        // What the slots have taken out of the popup's pools would stay in the village.
        for (BattleSquad* squad : {&stage_->heroSquad, &stage_->enemySquad}) squad->ClearSquad(false);
        // The bundle is cleared only after the squads have let go of their models, and the battle
        // goes last.
        battle->bundle.Clear();
        battle->targetScope.Clear();
        Battle::Destory();
    }
    // The cast stays as it is until the next opening replaces it.
    stage_.reset();
    real_unit.reset();
    battleLog = nullptr;
    selectedSkill = reservedSkill = nullptr;
    m_SkillPlayState = SKILL_PLAY_STATE::STOP;
}

// --- Playing

// It takes the other's place when the run is over.
void SkillPreviewPopupState::OnSkillButton(int index) {
    // Tapping the skill that already plays withdraws a reservation: with A playing, a tap on B and
    // then on A leaves A going on. A button without a skill changes nothing.
    if (ActiveSkill* skill = SkillOfButton(index)) reservedSkill = skill == selectedSkill ? nullptr : skill;
}

void SkillPreviewPopupState::InputListener() {
    if (m_SkillPlayState == SKILL_PLAY_STATE::FLOW) {
        if (!IsRunOver()) return Battlefield::Running().logManager.Update();
        // Leaving FLOW at once makes sure that only one Replay is started per run. Whether the
        // hero has fallen is read now, before the pause.
        m_SkillPlayState = SKILL_PLAY_STATE::FINISH;
        replay_ = Game::Instance()->StartRoutine(Replay(stage_->HeroSlot().HP() <= 0));
    } else if (m_SkillPlayState == SKILL_PLAY_STATE::FINISH && reservedSkill) {
        // Stopping comes first because it tidies up after the old skill, which SelectPreviewSkill
        // then overwrites. It also stops a waiting Replay, which would otherwise start a second
        // run over the new one.
        PreviewStop();
        SelectPreviewSkill(*reservedSkill);
        PreviewStart();
    }
}

bool SkillPreviewPopupState::IsRunOver() const {
    using enum BattleSquadSlot::STATUS_TYPE;
    const BattleSquadSlot& hero = stage_->HeroSlot();
    // A fallen hero counts as still falling until its animation is back at idle, so that the fall
    // is seen to its end.
    const bool isFalling =
        hero.STATUS() == DYING || (hero.STATUS() == DIED && hero.AniState() != CHAR_ANI_STATE::CHAR_ANI_IDLE);
    // The log may be finished while effects of these two categories still play, so both are waited
    // for.
    return Battlefield::Running().logManager.IsFinished() && !Bundle().IsPlaying_BE(EffectCategory::T) &&
           !Bundle().IsPlaying_BE(EffectCategory::M) && !isFalling;
}

Routine SkillPreviewPopupState::Replay(bool hasHeroFallen) {
    co_await Seconds(kPauseSeconds);
    // The creatures have to go before a summoning skill repeats, as GetUnitSummon offers only
    // those that are not out yet.
    if (hasHeroFallen || ActiveSkillSys::IsHavePattern(*selectedSkill, ActivePattern::SUMMON)) stage_->ReSetHeroSlot();
    PreviewStart();
}

void SkillPreviewPopupState::SelectPreviewSkill(ActiveSkill& skill) {
    selectedSkill = &skill;
    reservedSkill = nullptr;
    auto& list = Get<ScrollList>("Popup/ScrollList_Contents");
    list.Clear(RemovedRow::Destroy);
    AddTextRow(list, skill.field_comment, Color{210 / 255.f, 210 / 255.f, 210 / 255.f, 1});
    // A skill without an enhanced row shows just its description.
    if (const EnhancedActiveSkill* enhanced = EnhancedActiveSkillSys::RSC(skill.active_skill_rsc_id)) {
        // The player's own hero is asked where there is one, because the copy is a plain one and
        // does not carry its enhancements.
        const int32_t rate = (real_unit ? *real_unit : HeroUnit()).GetEnhanceSkillRate(skill.active_skill_rsc_id, true);
        if (!Game::IsStackedSubGameState(Game::COLLECTION_UI_POPUP_STATE))
            AddTextRow(list, LocalizedText::Get("Common_EnhanceSkill_Foreword", rate), std::nullopt);
        AddTextRow(list, enhanced->field_comment, Color{170 / 255.f, 155 / 255.f, 145 / 255.f, 1});
    }
    // Rows are put on the popup's layer after the last one is added, as each comes from its prefab
    // with the layer set there.
    Util::SetLayer_ChildrenObjects(list.Object(), Game::modelessUILayer);
    list.UpdateCamera();
}

void SkillPreviewPopupState::PreviewStart() {
    m_SkillPlayState = SKILL_PLAY_STATE::FLOW;
    // The props, the ghost and full health must be in place before the hero acts, since the skill
    // looks for its targets among them.
    stage_->Prepare(*selectedSkill);
    stage_->HeroSlot().actions.HitSkillPreview();
}

void SkillPreviewPopupState::PreviewStop() {
    // Before the first skill is chosen there is nothing to stop; closing during Load comes through
    // here too.
    if (!selectedSkill) return;
    replay_.Stop();
    stage_->Tidy(*selectedSkill);
    m_SkillPlayState = SKILL_PLAY_STATE::STOP;
    // Drops what is left of the log, so that the cut-off run does not go on under the next one.
    // Rest then puts everybody back in place.
    Battlefield::Running().logManager.Skip();
    stage_->Rest();
}

}  // namespace gh
