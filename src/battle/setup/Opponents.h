#pragma once

namespace gh {

class Battle;

// Shows on the HUD whom the player is up against.
namespace Opponents {

void PreparePVP(Battle& battle);  // With the button that settles for a draw.
void PrepareGuild(Battle& battle);
void PrepareVirtualGuild(Battle& battle);
void PrepareWorldBoss(Battle& battle);

void TellGuildOfAttack();

}  // namespace Opponents

}  // namespace gh
