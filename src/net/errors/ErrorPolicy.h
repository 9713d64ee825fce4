#pragma once

#include "net/errors/RuleList.h"

namespace gh::ServerErrors {

// What the client does about each error of the server, in the order in which QFNetwork::HandlerFromServerError reads
// it. The rules are written with the words of Steps.h:
//
//     policy.requests.For("QFReqGuildManageDelete")
//         .On(FAILURE_GUILD_DELETE_ERROR_NOT_EMPTY, Toast("GuildError_FAILURE_GUILD_DELETE_ERROR_NOT_EMPTY"))
//         .Otherwise(ErrorDialog);
//     policy.afterDialog.For("QFReqGuildManageDelete").Always(Close(GUILD_UI_POPUP_STATE));
struct ErrorPolicy {
    RuleList sessionEnds;    // Codes after which the player cannot play on.
    RuleList secondTries;    // Codes after which the same request may succeed.
    RuleList anyRequest;     // Codes that mean the same whatever was asked.
    RuleTable battleEnds;    // The requests without which a battle can't go on. They come up even after anyRequest.
    RuleList staleCaches;    // Codes that show a cache to be out of date. The handling goes on after them.
    RuleTable lostReplies;   // Refused second tries whose own rules don't fetch all that the first may have changed.
    RuleTable requests;      // The requests that have rules of their own.
    RuleList otherRequests;  // All other requests.
    RuleTable afterDialog;   // What the button of the ErrorDialog does. Without a list it only closes the dialog.

    static const ErrorPolicy& Get();
};

// Each stands in the file of its name.
void AddGeneralRules(ErrorPolicy& policy);
void AddAccountRules(ErrorPolicy& policy);
void AddEventRules(ErrorPolicy& policy);
void AddHeroRules(ErrorPolicy& policy);
void AddBattleRules(ErrorPolicy& policy);
void AddArenaRules(ErrorPolicy& policy);
void AddPackageRules(ErrorPolicy& policy);
void AddGuildRules(ErrorPolicy& policy);
void AddGuildBattleRules(ErrorPolicy& policy);

}  // namespace gh::ServerErrors
