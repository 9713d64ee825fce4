#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

namespace gh {

class ManagedJSONObject;

// The reader behind ManagedJSONObject::Set. It knows no grammar: it cuts a container's text at the colons, commas and
// closing brackets of the container's own depth, and reads each piece as a value.
// One pass over the text finds these marks and chains those of equal depth, so that no piece is scanned twice and
// nothing recurses, however deep the nesting.
class ReplyReader {
public:
    // The root must be a null node.
    void Read(std::string_view text, ManagedJSONObject& root);

private:
    // A bracket, colon or comma outside quotes.
    struct Mark {
        uint32_t position;
        uint32_t next;  // The next mark of the same depth.
    };

    // A container that is being read.
    struct Container {
        ManagedJSONObject* node;
        uint32_t end;         // of its text
        uint32_t mark;        // the one dealt with last
        uint32_t tokenStart;  // the position before the key or value that is being read
        uint32_t tokenMark;   // the mark at which that token started
        bool keyTaken = false;
        bool tokenRead = false;
    };

    enum class QuotedBrackets { Counted, Ignored };

    bool FindMarks(QuotedBrackets quotedBrackets);
    void ReadContainer(Container& container);
    void ReadKey(Container& container, uint32_t colon);
    bool ReadChild(Container container, uint32_t end);
    bool MayReadToken(Container& container, uint32_t end);
    uint32_t getLastAppearBlankIndex(uint32_t comma, uint32_t end) const;
    static void ReadPlainValue(std::string_view text, ManagedJSONObject& node);

    std::string_view text_;
    size_t rereadAllowance_ = 0;
    // Kept from text to text for their room.
    std::vector<Mark> marks_;
    std::vector<uint32_t> lastMarkOfDepth_;
    std::vector<Container> open_;
};

}  // namespace gh
