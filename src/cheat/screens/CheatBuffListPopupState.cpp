/*
 * Fills a list with the ids of the buff table and, while a battle runs, lets a tap cast one of
 * them on a whole squad. Start builds the list and adds the GHC_BuffCheat component, and Cast
 * reads the stack count from it at the moment of the tap.
 */
#include "cheat/screens/CheatBuffListPopupState.h"

#include "app/Game.h"
#include "battle/buffs/BuffSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/squads/BattleSquad.h"
#include "cheat/GHC_BuffCheat.h"
#include "data/schema/GhRSC.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

const PopupClass<CheatBuffListPopupState> registered("Cheat/Popup_CheatBuffList");

constexpr int32_t kMostStacks = 10;

struct CheatBuffRow : ScreenComponent<> {
    // A buff or pattern that isn't found leaves the row with icon 0 and no name, but its id still
    // shows.
    void Show(int32_t id) {
        constexpr float kBuffIconSize = 48;
        const Buff* buff = BuffSys::GetRSC(id);
        const Pattern* pattern = buff ? BuffSys::GetPatternRSC(*buff) : nullptr;
        ZORIconCreater::SetForcedZORIconPath(ZORIconCreater::BUFF_ICON, &Object(), "Icon",
                                             pattern ? pattern->pattern_effect_id : 0, kBuffIconSize, kBuffIconSize);
        SetText("Name", pattern ? pattern->pattern_af_text : "");
        SetText("Id", std::to_string(id));
        // Both side buttons need a running battle: the handlers in Start dereference the instance
        // without asking for it.
        SetActive("Heroes", Battle::Instance() != nullptr);
        SetActive("Enemies", Battle::Instance() != nullptr);
    }
};

}  // namespace

void CheatBuffListPopupState::Start() {
    std::vector<int32_t> all;
    for (const auto& [id, row] : Game::RSC().buff->dic) all.push_back(id);
    auto& buffs = Records<CheatBuffRow>("Popup/Buffs");
    buffs.OnTap("Heroes", [this](int32_t id) { Cast(id, Battle::Instance()->heroSquad); });
    buffs.OnTap("Enemies", [this](int32_t id) { Cast(id, Battle::Instance()->enemySquad); });
    buffs.Show(std::move(all));
    // Cast fetches this component with a plain Get, so it has to be added here before a tap can
    // come.
    Get("Popup").GetOrAddComponent<GHC_BuffCheat>().Init(Battle::Instance() ? 1 : 0, kMostStacks);
}

// Each casts it on itself.
void CheatBuffListPopupState::Cast(int32_t buffId, BattleSquad& squad) const {
    const int32_t stacks = Get<GHC_BuffCheat>("Popup").stack;
    for (BattleSquadSlot* slot : squad.Living()) {
        // One call for each stack: with a count of 3 and four living heroes, SpellDirect runs
        // twelve times. ATK is read anew for each cast.
        for (int32_t cast = 0; cast < stacks; ++cast)
            slot->buffDish.SpellDirect({.buff_rsc_id = buffId,
                                        .attacker_atk = slot->Unit()->ability.fEnvAbility.ATK(),
                                        .attacker_slot = slot,
                                        .bUpdate = true});
    }
}

}  // namespace gh
