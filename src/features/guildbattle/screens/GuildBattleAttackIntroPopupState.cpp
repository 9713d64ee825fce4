#include "features/guildbattle/screens/GuildBattleAttackIntroPopupState.h"

#include "engine/animation/Animation.h"
#include "engine/words/Says.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/guildbattle/screens/GuildFace.h"

namespace gh {
namespace {

const PopupClass<GuildBattleAttackIntroPopupState> registered("Guild/Popup_GBAttackIntro");

}  // namespace

void GuildBattleAttackIntroPopupState::Start() {
    const GuildFace mine = GuildFace::Mine(), enemy = GuildFace::Enemy();
    mine.Show(ObjectPart(Get("Popup/Guild1_Info")));
    enemy.Show(ObjectPart(Get("Popup/Guild2_Info")));
    Says::On(Get("Popup"), Format("Guild battle: today {0} attacks {1}.", mine.name, enemy.name));
    StartRoutine(Present());
}

Routine GuildBattleAttackIntroPopupState::Present() {
    auto& clips = Get<Animation>("Popup");
    clips.Play("GBAttackIntro_open");
    co_await Seconds(clips.State("GBAttackIntro_open")->Length());
    Close(/*immediately=*/false);
}

void GuildBattleAttackIntroPopupState::End() {
    GuildBattleMapUIPopupState::GoOnWithCheck();
}

}  // namespace gh
