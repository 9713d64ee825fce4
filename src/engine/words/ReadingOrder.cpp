#include "engine/words/ReadingOrder.h"

#include <algorithm>
#include <iterator>
#include <map>

#include "engine/controls/Sprite.h"
#include "engine/display/Sight.h"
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

float SizeOf(const Rect& rect) {
    return rect.width * rect.height;
}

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
        if (groups.empty() || begins(block) >= end - bite) groups.emplace_back();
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

Lines Read(Blocks blocks) {
    constexpr size_t kLongestLine = 100;  // Of what stands beside each other in several lines.
    if (blocks.size() == 1) return std::move(blocks.front().lines);
    Lines lines;
    if (std::vector<Blocks> rows = Cut(blocks, /*intoRows=*/true); rows.size() > 1) {
        for (Blocks& row : rows) Append(lines, Read(std::move(row)));
        return lines;
    }
    const bool hasCards = std::ranges::any_of(blocks, &Block::isCard);
    std::vector<Blocks> columns = Cut(std::move(blocks), /*intoRows=*/false);
    if (columns.size() == 1) {  // They lie upon each other.
        for (Block& block : columns.front()) Append(lines, std::move(block.lines));
        return lines;
    }
    auto [left, right] = Halves(std::move(columns));
    lines = Read(std::move(left));
    Append(lines, Read(std::move(right)));
    if (hasCards || (lines.size() > 2 && LengthOf(lines) > kLongestLine)) return lines;
    return {Joined(std::move(lines))};
}

struct Plate {
    Rect area;
    Blocks blocks = {};
};

// One of several, such as the cards of a list.
bool HasTwin(const Plate& plate, std::span<const Plate> plates) {
    constexpr float kTolerance = 2;  // Pixels.
    return std::ranges::any_of(plates, [&](const Plate& other) {
        const Vector2 difference = plate.area.Size() - other.area.Size();
        return std::abs(difference.x) < kTolerance && std::abs(difference.y) < kTolerance &&
               plate.area.Intersection(other.area).IsEmpty();
    });
}

bool IsPlate(const Seen& seen) {
    constexpr float kLeastPixels = 28, kWidest = 0.95f;
    const auto* sprite = dynamic_cast<const Sprite*>(seen.renderer);
    const Rect screen = seen.camera->PixelRect(), shown = seen.Shown();
    const bool fillsScreen = shown.width > kWidest * screen.width && shown.height > kWidest * screen.height;
    return sprite && seen.Hides() && !fillsScreen && std::min(shown.width, shown.height) >= kLeastPixels;
}

Lines ReadPart(Phrases phrases, std::span<const Seen> sight, const GameObject* part) {
    std::vector<Plate> plates;
    for (const Seen& seen : sight) {
        if (IsPlate(seen) && seen.renderer->Object().IsChildOf(*part)) plates.push_back({seen.Shown()});
    }
    // From the innermost out.
    std::ranges::stable_sort(plates, {}, [](const Plate& plate) { return SizeOf(plate.area); });
    constexpr float kWiderBy = 1.5f;
    Blocks free;  // On no plate.
    const auto blocksAround = [&](const Rect& area, size_t from) -> Blocks& {
        // What is wider belongs to all plates there, such as the note that a list goes on.
        const auto holds = [&](const Plate& plate) {
            return plate.area.Contains(area.Center()) && area.width < kWiderBy * plate.area.width;
        };
        const auto plate = std::find_if(plates.begin() + from, plates.end(), holds);
        return plate == plates.end() ? free : plate->blocks;
    };
    for (Phrase& phrase : phrases) {
        const Rect area = phrase.area;
        blocksAround(area, 0).push_back({area, {{std::move(phrase)}}});
    }
    for (size_t i = 0; i < plates.size(); ++i) {
        if (plates[i].blocks.empty()) continue;
        const Rect area = plates[i].area;
        Lines lines = Read(std::move(plates[i].blocks));
        const bool isOneOfSeveral = HasTwin(plates[i], plates);
        if (isOneOfSeveral) lines = {Joined(std::move(lines))};
        const bool isCard = isOneOfSeveral && lines.front().size() > 1;
        blocksAround(area, i + 1).push_back({area, std::move(lines), isCard});
    }
    return free.empty() ? Lines() : Read(std::move(free));
}

// What stands aside, or has a heading, is a part of its own.
const GameObject& PartOf(const GameObject& object) {
    if (const auto* aside = object.GetComponentInParent<Aside>()) return aside->Object();
    if (const auto* headed = object.GetComponentInParent<Headed>()) return headed->Object();
    const GameObject* root = &object;
    while (root->Parent()) root = root->Parent();
    return *root;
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
        parts.push_back({object, headed ? headed->heading : "", aside != nullptr, aside && aside->Passes(),
                         ReadPart(std::move(told[object]), sight, object)});
    }
    std::ranges::stable_partition(parts, &Part::isAside);
    return parts;
}

}  // namespace gh
