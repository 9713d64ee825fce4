/*
 * Keeps the small notices of the HUD in line with the player's state. The two tick methods compare
 * that state with what is shown: BoosterUpdateTimer rewrites its markers on each call, while
 * UpdateSecretDungeonOpenNotice fills its notice just when it appears. A tap on that notice
 * empties the list behind it, which keeps it closed on later ticks. The arena box is moved in and
 * out of view instead of being switched off.
 */
#include "battle/loop/BattleNotices.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "core/TimeDealer.h"
#include "core/UtilUI.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/Control.h"
#include "engine/controls/Sprite.h"
#include "features/heroes/UnitIcon.h"
#include "features/secret/SecretDB.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {

namespace {

// Ties a marker in the HUD to the goods that feed it and the one category it works in. The marker
// is a pointer to member, so the table can be constant and is applied to the battle's own HUD.
struct BoosterRow {
    BattleHUD::Booster BattleHUD::* marker;
    QFGoodsType::Type goods;
    DUNGEON_CATEGORY worksIn;
};
// Row order is display order: with both running, experience stands above gold.
constexpr BoosterRow kBoosterRows[] = {
    {&BattleHUD::expBooster, QFGoodsType::Type::BOOSTER_EXPERIENCE, DUNGEON_CATEGORY::NORMAL},
    {&BattleHUD::goldBooster, QFGoodsType::Type::BOOSTER_GOLD, DUNGEON_CATEGORY::NORMAL},
    {&BattleHUD::efarmingBooster, QFGoodsType::Type::BOOSTER_EFARMING, DUNGEON_CATEGORY::EQUIPMENT},
    {&BattleHUD::jfarmingBooster, QFGoodsType::Type::BOOSTER_JFARMING, DUNGEON_CATEGORY::JEWEL},
};

constexpr int32_t kPlainRatio = 10;  // Ratios are in tenths.
constexpr int32_t kBoosterWarningSeconds = 600;

// The boosters' places below the buttons, with and without the auto-repeat button.
constexpr Vector3 onNormalConfiqureButtonPos[] = {{70, -600, 0}, {70, -690, 0}, {70, -780, 0}, {70, -870, 0}};
// Each place is 130 units higher than its counterpart above; neighbours are 90 apart in both
// lists.
constexpr Vector3 offNormalConfiqureButtonPos[] = {{70, -470, 0}, {70, -560, 0}, {70, -650, 0}, {70, -740, 0}};

// Answers whether it is running.
bool WriteBooster(const BattleHUD::Booster& marker, QFGoodsType::Type goods) {
    UserStat& stat = UserStat::MyStat();
    // Truncated to whole seconds, so a booster with 0.9 seconds left already counts as finished.
    const int32_t left = TruncateToInt(stat.GetBoosterFinishTimeFinal(goods) - QFNetwork::EstimatedCurrentServerTime());
    const int32_t ratio = stat.GetBoosterRatioFinal(goods);
    if (left <= 0 || ratio <= kPlainRatio) return false;

    // A ratio of 15 reads X1.5 and one of 20 reads X2. A ratio of 10 or less would bring no gain
    // and was refused above.
    Util::SetUITextByText(marker.ratio, Format("X{0:0.#}", static_cast<float>(ratio) / kPlainRatio));
    // With 600 seconds left the time is white, and at 599 it turns red.
    Util::SetUITextByText(marker.time,
                          Format("{0}{1:00}:{2:00}:{3:00}", left < kBoosterWarningSeconds ? "[#f00000]" : "[#ffffff]",
                                 TimeDealer::GetHour(left), TimeDealer::GetMinuate(left), TimeDealer::GetSecond(left)));
    return true;
}

}  // namespace

void BattleNotices::BoosterUpdateTimer() {
    const BattleHUD& hud = battle.hud;
    // The loop below reads whether this button is active, so there is nothing to place against
    // without it.
    if (!hud.autoRepeatObj) return;

    int shown = 0;
    for (const BoosterRow& row : kBoosterRows) {
        const BattleHUD::Booster& marker = hud.*row.marker;
        const bool runs = battle.CurrentStage().DungeonCategory() == row.worksIn && WriteBooster(marker, row.goods);
        Hud::SetActive(marker.object, runs);
        if (!runs) continue;

        // In a story stage they move up into the place of a missing auto-repeat button.
        const bool movesUp = row.worksIn == DUNGEON_CATEGORY::NORMAL && !hud.autoRepeatObj->ActiveSelf();
        // The place advances for running boosters alone, so no gap appears: if gold runs without
        // experience, it takes the first place.
        Hud::Move(marker.object, (movesUp ? offNormalConfiqureButtonPos : onNormalConfiqureButtonPos)[shown++]);
    }
}

void BattleNotices::UpdateSecretDungeonOpenNotice() {
    GameObject* notice = battle.hud.secretDungeonOpenObj;
    if (!notice || battle.Category() != DUNGEON_CATEGORY::NORMAL) return;
    const SecretDB& secrets = SecretDB::Instance();
    if (!BattleSpeed::IsRepeating() || secrets.NotChallengedStageCount() == 0) return notice->SetActive(false);
    // Already on screen, so the boss and the icon are not built anew on each tick. The boss shown
    // stays the same until the notice has been hidden once.
    if (notice->ActiveSelf()) return;

    notice->SetActive(true);
    // A temporary unit that exists to give the icon its picture and the text its name; it is not
    // one of the player's.
    const auto boss = std::make_shared<QFUnitInstance>();
    boss->SetRSC_ID(secrets.FirstNotChallengedStageBossRSCID());
    boss->quality_now = boss->quality_init();
    if (GameObject* holder = notice->Find("Image/Icon")) {
        auto& icon = holder->GetOrAddComponent<UnitIcon>();
        icon.SetUnit(boss);
        icon.SetSize(65, 65);
        icon.SetLayer(notice->layer);
    }
    Util::SetUITextById(notice, "Text", "SecretDungeonUIPopupState_OpenNotice", boss->Row().field_name);
    if (auto* button = notice->Find<Control>("Frame")) button->OnTap(this, &BattleNotices::OnSecretButton);
}

void BattleNotices::OnSecretButton() {
    // Without this the next tick would find the stages still unchallenged and open the notice
    // again.
    SecretDB::Instance().ClearNotChallengedStageList();
    Hud::SetActive(battle.hud.secretDungeonOpenObj, false);
}

void BattleNotices::HideArenaBuffInfo(bool bHide, int32_t descriptionLine, float fViewX) {
    GameObject* box = battle.hud.arenaBuffInfoBoxObject;
    if (!box) return;
    // The parent goes to the origin first, since the box's places below are relative to it.
    Hud::Move(box->Parent(), {});
    if (bHide) return Hud::Move(box, Hud::kAboveScreen);

    // Each description line adds 40 units to both height and position: two lines give extra 80, so
    // y is 360 and the height 210.
    const float extra = 40.f * descriptionLine;
    Hud::Move(box, {fViewX == -1 ? 480 : fViewX, 280 + extra, -100});
    Hud::SetHeight(box->Find<Sprite>(""), 130 + extra);
}

void BattleNotices::DestroyArenaBuff() {
    BattleHUD& hud = battle.hud;
    if (!hud.arenaBuffInfoBoxObject) return;
    for (Ref<GameObject>* icon : {&hud.propertyIcon1Trans, &hud.propertyIcon2Trans}) {
        // The reference is emptied as the icon is taken, so a second call finds nothing to
        // destroy.
        if (GameObject* object = std::exchange(*icon, nullptr)) object->Destroy();
    }
}

}  // namespace gh
