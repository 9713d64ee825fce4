#include "engine/words/ReadingOrder.h"

#include <algorithm>
#include <iterator>
#include <map>

#include "engine/controls/Scroller.h"
#include "engine/controls/Sprite.h"
#include "engine/display/Sight.h"
#include "engine/view/Camera.h"
#include "engine/words/Aside.h"
#include "engine/words/Headed.h"

namespace gh {
namespace {

// Something to read, or a plate with all that lies on it.
struct Block {
    Rect area;
    Lines lines;
    bool isCard = false;  // One of several plates with more than one thing on it.
};
using Blocks = std::vector<Block>;

// The blocks in groups between which a straight cut passes; from the top down, or from the left. They may overlap a
// little, as letters and rims do.
std::vector<Blocks> Cut(Blocks blocks, bool intoRows) {
    constexpr float kOverlap = 0.25f;  // Of the smaller one.
    const auto begins = [=](const Block& block) { return intoRows ? -block.area.Max().y : block.area.Min().x; };
    const auto length = [=](const Block& block) { return intoRows ? block.area.height : block.area.width; };
    std::ranges::stable_sort(blocks, {}, begins);
    std::vector<Blocks> groups;
    float end = 0, lastLength = 0;
    for (Block& block : blocks) {
        const float bite = kOverlap * std::min(length(block), lastLength);
        const bool isEdge = length(block) == 0;  // Where a list goes on, maybe in the middle of a row.
        if (groups.empty() || isEdge || begins(block) >= end - bite) groups.emplace_back();
        const float blockEnd = begins(block) + length(block);
        if (groups.back().empty() || blockEnd > end) end = blockEnd, lastLength = length(block);
        groups.back().push_back(std::move(block));
    }
    return groups;
}

void Append(Lines& lines, Lines more) {
    std::ranges::move(more, std::back_inserter(lines));
}

Phrases Joined(Lines lines) {
    Phrases joined;
    for (Phrases& line : lines) std::ranges::move(line, std::back_inserter(joined));
    return joined;
}

size_t LengthOf(const Lines& lines) {
    size_t length = 0;
    for (const Phrases& line : lines) {
        for (const Phrase& phrase : line) length += phrase.words.size();
    }
    return length;
}

Rect AreaOf(const Blocks& blocks) {
    Rect area = blocks.front().area;
    for (const Block& block : blocks) area = area.Union(block.area);
    return area;
}

// The two sides of the widest gap between the columns.
std::pair<Blocks, Blocks> Halves(std::vector<Blocks> columns) {
    size_t cut = 1;
    float widest = -1;
    for (size_t i = 1; i < columns.size(); ++i) {
        const float gap = AreaOf(columns[i]).x - AreaOf(columns[i - 1]).Max().x;
        if (gap > widest) widest = gap, cut = i;
    }
    std::pair<Blocks, Blocks> halves;
    for (size_t i = 0; i < columns.size(); ++i)
        std::ranges::move(columns[i], std::back_inserter(i < cut ? halves.first : halves.second));
    return halves;
}

Lines Read(Blocks blocks);

// What lies beside each other.
Lines ReadColumns(Blocks blocks) {
    constexpr size_t kLongestLine = 100;  // Of what stands beside each other in several lines.
    const bool hasCards = std::ranges::any_of(blocks, &Block::isCard);
    std::vector<Blocks> columns = Cut(std::move(blocks), /*intoRows=*/false);
    if (columns.size() == 1) {  // They lie upon each other.
        Lines lines;
        std::ranges::stable_sort(columns.front(), {}, [](const Block& block) { return -block.area.Max().y; });
        for (Block& block : columns.front()) Append(lines, std::move(block.lines));
        return lines;
    }
    auto [left, right] = Halves(std::move(columns));
    Lines lines = Read(std::move(left));
    Append(lines, Read(std::move(right)));
    if (hasCards || (lines.size() > 2 && LengthOf(lines) > kLongestLine)) return lines;
    return {Joined(std::move(lines))};
}

// Whether each of two lists has its own heading.
bool AreHeadings(const Blocks& headings, const Blocks& lists) {
    const auto isList = [](const Block& block) { return block.lines.size() > 2; };
    const auto isText = [](const Block& block) { return !block.lines.front().front().control; };
    if (lists.size() != 2 || !std::ranges::all_of(lists, isList) || std::ranges::any_of(headings, isList)) return false;
    Blocks all = headings;
    std::ranges::copy(lists, std::back_inserter(all));
    return Cut(std::move(all), /*intoRows=*/false).size() == 2 && std::ranges::count_if(headings, isText) == 2;
}

Lines Read(Blocks blocks) {
    if (blocks.size() == 1) return std::move(blocks.front().lines);
    std::vector<Blocks> rows = Cut(std::move(blocks), /*intoRows=*/true);
    if (rows.size() == 1) return ReadColumns(std::move(rows.front()));
    Lines lines;
    for (size_t i = 0; i < rows.size(); ++i) {
        if (i + 1 < rows.size() && AreHeadings(rows[i], rows[i + 1])) {
            std::ranges::move(rows[i + 1], std::back_inserter(rows[i]));
            Append(lines, ReadColumns(std::move(rows[i++])));
        } else {
            Append(lines, Read(std::move(rows[i])));
        }
    }
    return lines;
}

struct Plate {
    const Seen* seen = nullptr;
    size_t drawn = 0;
    const Scroller* list = nullptr;  // That it scrolls with.
    Blocks blocks = {};

    Rect Area() const { return seen->Shown(); }
    const GameObject& Object() const { return seen->renderer->Object(); }
};

// One of several, such as the cards of a list.
bool HasTwin(const Plate& plate, std::span<const Plate> plates) {
    constexpr float kTolerance = 2;  // Pixels.
    return std::ranges::any_of(plates, [&](const Plate& other) {
        const Vector2 difference = plate.seen->area.Size() - other.seen->area.Size();  // A list may cut some off.
        return std::abs(difference.x) < kTolerance && std::abs(difference.y) < kTolerance &&
               plate.Area().Intersection(other.Area()).IsEmpty();
    });
}

bool IsPlate(const Seen& seen) {
    constexpr float kLeastPixels = 20, kWidest = 0.95f;
    const auto* sprite = dynamic_cast<const Sprite*>(seen.renderer);
    const Rect screen = seen.camera->PixelRect(), shown = seen.Shown();
    const bool fillsScreen = shown.width > kWidest * screen.width && shown.height > kWidest * screen.height;
    return sprite && seen.Hides() && !fillsScreen && std::min(shown.width, shown.height) >= kLeastPixels;
}

// Such as one half of a screen, which is as large as the other.
bool IsPanel(const Lines& lines) {
    constexpr size_t kMostLines = 4, kMostPhrases = 9;  // Of a card.
    size_t phrases = 0;
    for (const Phrases& line : lines) phrases += line.size();
    return lines.size() > kMostLines && phrases > kMostPhrases;
}

Lines ReadPart(Phrases phrases, std::span<const Seen> sight, const GameObject* part) {
    std::vector<Plate> plates;  // In the order of drawing, so that each lies on earlier ones.
    for (size_t i = 0; i < sight.size(); ++i) {
        const GameObject& object = sight[i].renderer->Object();
        if (IsPlate(sight[i]) && object.IsChildOf(*part))
            plates.push_back({&sight[i], i, object.GetComponentInParent<Scroller>()});
    }
    Blocks free;  // On no plate.
    const auto blocksUnder = [&](const GameObject& object, const Rect& area, size_t drawn) -> Blocks& {
        constexpr float kWiderBy = 1.5f;
        // What is wider lies on all plates there, such as the note that a list goes on; what has unfolded over a list
        // lies on none of its rows.
        const auto holds = [&](const Plate& plate) {
            return plate.drawn < drawn && plate.Area().Contains(area.Center()) &&
                   area.width < kWiderBy * plate.Area().width &&
                   (!plate.list || object.IsChildOf(plate.list->Object()));
        };
        const auto plate = std::find_if(plates.rbegin(), plates.rend(), holds);
        return plate == plates.rend() ? free : plate->blocks;
    };
    for (Phrase& phrase : phrases) {
        const Rect area = phrase.area;
        blocksUnder(*phrase.object, area, phrase.drawn).push_back({area, {{std::move(phrase)}}});
    }
    for (size_t i = plates.size(); i-- > 0;) {
        if (plates[i].blocks.empty()) continue;
        Lines lines = Read(std::move(plates[i].blocks));
        const bool isOneOfSeveral = (plates[i].list || !IsPanel(lines)) && HasTwin(plates[i], plates);
        if (isOneOfSeveral) lines = {Joined(std::move(lines))};
        const bool isCard = isOneOfSeveral && lines.front().size() > 1;
        blocksUnder(plates[i].Object(), plates[i].Area(), plates[i].drawn)
            .push_back({plates[i].Area(), std::move(lines), isCard});
    }
    return free.empty() ? Lines() : Read(std::move(free));
}

// What stands aside, or has a heading, is a part of its own.
const GameObject& PartOf(const GameObject& object) {
    if (const auto* aside = object.GetComponentInParent<Aside>()) return aside->Object();
    for (const GameObject* part = &object;; part = part->Parent()) {
        const auto* headed = part->GetComponent<Headed>();
        if (!part->Parent() || (headed && headed->Enabled())) return *part;
    }
}

}  // namespace

std::vector<Part> InReadingOrder(Phrases phrases, std::span<const Seen> sight) {
    std::vector<const GameObject*> order;  // From the back.
    for (const Seen& seen : sight) {
        const GameObject* part = &PartOf(seen.renderer->Object());
        if (std::ranges::find(order, part) == order.end()) order.push_back(part);
    }
    std::map<const GameObject*, Phrases> told;
    for (Phrase& phrase : phrases) {
        const GameObject* part = &PartOf(*phrase.object);
        if (std::ranges::find(order, part) == order.end()) order.push_back(part);
        told[part].push_back(std::move(phrase));
    }
    std::vector<Part> parts;
    for (const GameObject* object : order) {
        if (!told.contains(object)) continue;
        const auto* aside = object->GetComponent<Aside>();
        const auto* headed = object->GetComponent<Headed>();
        Lines lines = ReadPart(std::move(told[object]), sight, object);
        if (headed && !headed->heading.empty()) lines = {Joined(std::move(lines))};
        parts.push_back(
            {object, headed ? headed->heading : "", aside != nullptr, aside && aside->Passes(), std::move(lines)});
    }
    std::ranges::stable_partition(parts, &Part::isAside);
    return parts;
}

}  // namespace gh
