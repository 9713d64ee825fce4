#include "features/dungeons/screens/SkyCastlePartySelectPopupState.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/dungeons/SkyCastleDB.h"
#include "features/dungeons/screens/SkyCastleBuyTryCountPopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/SimplePartyUI.h"
#include "features/parties/SimplePosInfo.h"
#include "features/parties/screens/EnemyWaves.h"
#include "features/parties/screens/PartySelectMode.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {

namespace {

const PopupClass<SkyCastlePartySelectPopupState> skyParty("SkyCastle/Popup_SkyCastlePartySelect", kFullScreen);

constexpr std::string_view kTryStart = "PartySelectUI/Start_Default_Button",
                           kCrystalStart = "PartySelectUI/Start_Crystal_Button";

std::string SkyRestriction(int32_t restriction) {
    constexpr std::string_view kClasses[] = {"UnitSys_Defense", "UnitSys_Attack", "UnitSys_Support"};
    if (restriction >= 1 && restriction <= 5) return LocalizedText::Get("Common_RestrictionStar", restriction);
    if (restriction >= 6 && restriction <= 8)
        return LocalizedText::Get("Common_RestrictionType", LocalizedText::Get(kClasses[restriction - 6]));
    if (restriction == 200) return LocalizedText::Get("Common_GuideDungeonRestrictionByEachAttribute");
    if (restriction >= 302 && restriction <= 307)
        return LocalizedText::Get("Common_DungeonRestrictionByAboveZelvoQuaility", restriction - 300);
    if (restriction >= 400 && restriction <= 402)
        return LocalizedText::Get(Format("Common_DungeonRestriction_Area{0}", restriction - 399));
    return LocalizedText::Get("Common_NoRestriction");
}

int32_t TriesLeft() {
    return SkyCastleDB::Instance().data.try_count;
}

}  // namespace

void SkyCastlePartySelectPopupState::OpenPopup(Stage* stage) {
    BattleInfo::SetStageInfo(stage);
    Game::PushSubGameState(kId);
}

GAME_STATE SkyCastlePartySelectPopupState::StartState() const {
    return Game::BATTLE_START_STATE;
}

const BattlePrice& SkyCastlePartySelectPopupState::Price() const {
    return BattlePrice::kEnergy;
}

void SkyCastlePartySelectPopupState::Start() {
    DungeonPartySelectPopupState::Start();
    Enemies().BindTabs("02TapMenu");
    const Stage& stage = Battle::CurrentStage();
    SetText("PartySelectUI/02Party/Frame_Black/Text", SkyRestriction(stage.restriction));
    const bool mayStart = stage.ClearStage || TriesLeft() > 0;
    SetActive(kTryStart, mayStart);
    SetActive(kCrystalStart, !mayStart);
    ShowTries(TriesLeft());
    Get<CurrencyText>(Format("{0}/CurrencyText", kCrystalStart))
        .SetCost(QFGoodsType::Type::CRYSTAL, Game::RSC().general->hero_attack_point_recharge);
    BindClick(kCrystalStart, [this] { OnStartByCrystal(); });
}

void SkyCastlePartySelectPopupState::ShowTries(int32_t left) const {
    SetText(Format("{0}/Text/Text_Chance", kTryStart),
            Format("{0}/{1}", left, Game::RSC().general->hero_initial_attack_point));
}

void SkyCastlePartySelectPopupState::OnStartByCrystal() {
    if (IsLocked() || TriesLeft() > 0) return;
    SkyCastleBuyTryCountPopupState::OpenPopup([this] {
        if (!IsOpen()) return;
        SetUIEnable(false);
        StartAction();
    });
}

// There are no battles in the sky yet: the party is kept for the day when they begin.
void SkyCastlePartySelectPopupState::StartAction() {
    EndRepeat();
    if (!IsPartyValid()) return SetUIEnable(true);
    const int32_t cost = Battle::CurrentStage().ClearStage || TriesLeft() < 1 ? 0 : 1;
    ShowTries(TriesLeft() - cost);
    Game::Instance()->StartRoutine(SaveAndClose());
}

Routine SkyCastlePartySelectPopupState::SaveAndClose() {
    co_await Deck().SendPartySettingCoroutine();
    SetUIEnable(true);
    Game::ClearSubGameState(false);
}

GameObject* SkyCastlePartySelectPopupState::GetBossTransform() const {
    SimplePartyUI* wave = Enemies().ViewOf(1);
    const SimplePosInfo* boss = wave ? wave->GetBossUnitPosInfo() : nullptr;
    return boss && boss->unitIcon ? &boss->unitIcon->Object() : nullptr;
}

}  // namespace gh
