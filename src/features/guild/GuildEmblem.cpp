/*
 * Shows a guild's emblem under a given object, making it from a template the first time and
 * reusing it afterwards. Every call then sets all the switchable parts again, so the emblem
 * follows a changed mark or league.
 */
#include "features/guild/GuildEmblem.h"

#include <string_view>

#include "app/ContentsManager.h"
#include "core/UtilScene.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Template.h"
#include "features/guildbattle/GuildUtil.h"
#include "ui/ScreenPart.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

constexpr std::string_view guildEmblemPath = "Prefabs/GuildLeagueIcon", guildEmblemName = "GuildEmblem";
constexpr float kMarkSize = 64;

using QFGuild::LEGUE_GRADE;

}  // namespace

void GuildEmblem::CreateGuildEmblem(GameObject* parent, int32_t guildMark, int32_t league) {
    if (!parent) return;
    // Found by the name given below at creation; if the two differed, each call would add another
    // emblem on top.
    GameObject* emblem = parent->FindOptional(guildEmblemName);
    if (!emblem) {
        const auto model = ContentsManager::Load<Template>(guildEmblemPath);
        if (!model) return;
        emblem = &model->Instantiate(parent);
        emblem->name = guildEmblemName;
        emblem->localPosition = {};
        emblem->localScale = Vector3::One();
        Util::SetLayer_ChildrenObjects(*emblem, parent->layer);
    }
    const ObjectPart part(*emblem);
    // A league below 1 means none and is never passed to the lookups.
    const LEGUE_GRADE grade = league < 1 ? LEGUE_GRADE::NONE : GuildUtil::GetGuildBattleLeagueGrade(league);
    const bool isMajor =
        league > 0 && GuildUtil::GetGuildBattleLeagueCategory(league) == QFGuild::LEGUE_CATEGORY::MAJOR;
    part.SetActive("NONE", grade == LEGUE_GRADE::NONE);
    // Goes through all the grades, so that the frame of an earlier league is switched off too.
    for (const auto& [frame, name] : GuildUtil::kGradeNames) part.SetActive(name, frame == grade);
    part.SetActive("Major", isMajor);
    part.SetActive("Mark_Empty", guildMark < 1);
    part.SetActive("GUILD_MARK", guildMark >= 1);
    if (guildMark >= 1)
        ZORIconCreater::SetZORIcon(ZORIconCreater::GUILD_MARK_ICON, part.Find("GUILD_MARK"), guildMark, kMarkSize,
                                   kMarkSize);
}

}  // namespace gh
