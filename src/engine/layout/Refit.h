#pragma once

namespace gh {

class GameObject;

// An open screen gets the sizes and places that its template has been given for another display. Both layouts are of
// the same text. What code has moved keeps its distance, and what it has resized its size.
void Refit(GameObject& screen, const GameObject& formerLayout, const GameObject& layout);

}  // namespace gh
