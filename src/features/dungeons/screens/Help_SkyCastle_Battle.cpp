/*
 * Fills three icons of a help page with sample heroes built on the spot from static data, and
 * empties them when the page is destroyed. One table drives both passes, so each icon that was
 * filled is also cleared.
 */
#include "features/dungeons/screens/Help_SkyCastle_Battle.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "engine/scene/ComponentKind.h"
#include "features/heroes/UnitIcon.h"

namespace gh {

namespace {

const TemplateComponent<Help_SkyCastle_Battle> skyHelp("Help_SkyCastle_Battle");

constexpr struct {
    std::string_view icon;
    int32_t kind;
    float size;
    bool isBoss = false;
} kExamples[] = {
    {"InfoImgTop/Icon1", 352245, 110}, {"InfoImgTop/Icon2", 272333, 138, true}, {"InfoImgTop/Icon3", 163246, 110}};

}  // namespace

// Not all static data has these heroes.
void Help_SkyCastle_Battle::Awake() {
    for (const auto& [path, kind, size, isBoss] : kExamples) {
        if (!Game::RSC().unit->dic.Find(kind)) continue;
        const auto hero = std::make_shared<QFUnitInstance>();
        // The sample gets its static row by id; it is not looked up among the player's own heroes.
        hero->SetRSC_ID(kind);
        hero->quality_now = 6;
        auto& icon = Get<UnitIcon>(path);
        icon.SetUnit(hero);
        icon.SetSize(size, size);
        icon.MarkUnitLv(false);
        icon.MarkCard(false);
        icon.MarkBoss(isBoss);
        icon.SetInverse(true);
    }
}

void Help_SkyCastle_Battle::OnDestroy() {
    for (const auto& example : kExamples) {
        // Covers icons whose hero was skipped in Awake too; Find allows for an icon that is no
        // longer there.
        if (auto* icon = Find<UnitIcon>(example.icon)) icon->Clear();
    }
}

}  // namespace gh
