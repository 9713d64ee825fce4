#pragma once

#include <map>
#include <string>

namespace gh {

class Renderer;

// The texts on the screen that stand out too little from what is painted behind them, each with how much they do. The
// contrast goes from 1 for none to 21 for black on white. A text needs 4.5, an outlined or large one 3. Large is from
// 36 units on, or from 28 in bold: so much larger than most texts as the headings on a page are.
std::map<const Renderer*, std::string> FaintTexts();

}  // namespace gh
