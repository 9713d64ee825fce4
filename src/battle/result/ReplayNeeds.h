#pragma once

#include <string>

namespace gh {

struct Stage;

// What a further battle needs: energy or points, tries, and room for its drops.
namespace ReplayNeeds {

// Each answers whether all is there. If not, it tells the player what is missing and where to get it; some shortages
// also end auto-repeat.
bool CheckReplay(const Stage& stage);      // Also false for a mode that has no replay.
bool CheckStoryStage(const Stage& stage);  // Another one than that just fought.
bool CheckWorldBoss();

bool HasTry(const Stage& stage);        // Today, where they are counted.
bool HasEnergyFor(const Stage& stage);  // In the story, the tower and the event dungeons.
void OfferEnergy();

// Why the world boss or the world raid can't be fought once more; empty when it can, and in all other modes.
std::string WhyNoFight();

}  // namespace ReplayNeeds

}  // namespace gh
