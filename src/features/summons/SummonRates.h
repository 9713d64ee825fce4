#pragma once

// The page that tells the chances of summons. Some regions ask for it wherever summons are sold or used.
namespace gh::SummonRates {

bool IsRequired();  // For this player.
bool IsForAll();    // Also where no law asks for it.
void Open();        // Nothing in a language without a page.

}  // namespace gh::SummonRates
