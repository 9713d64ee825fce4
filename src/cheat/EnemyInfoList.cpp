#include "cheat/EnemyInfoList.h"

#include "app/AtLogout.h"

namespace gh {
namespace {

// The line-ups name heroes of the account.
const AtLogout registered([] { EnemyInfoList::Instance() = {}; });

}  // namespace

std::vector<CheatKind>& EnemyInfoList::Kinds(CheatKind::Type type) {
    std::vector<CheatKind>& kinds = kinds_[type];
    if (kinds.empty()) kinds = CheatKind::AllOf(type);
    return kinds;
}

}  // namespace gh
