#include "runner/Statics.h"

#include <cxxabi.h>
#include <elf.h>
#include <fcntl.h>
#include <sanitizer/asan_interface.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <set>
#include <string_view>

#include "engine/base/PerRun.h"

namespace gh {
namespace {

// What a process learns once for all its runs, also from a test, and what a test notes of a run's end or numbers over
// several.
constexpr std::string_view kLasting[] = {"gh::ComponentKind::",
                                         "gh::Component::As<",
                                         "gh::Texture::made_",
                                         "gh::FieldList::Of(",
                                         "gh::Readings::Of<",
                                         "gh::(anonymous namespace)::AllLessons(",
                                         "gh::(anonymous namespace)::story",
                                         "gh::LessonTest::TakePicture("};

// Of a variable, one within a function, or a guard, which tells whether the latter has been made.
bool IsOfTheClient(std::string_view symbol) {
    for (const std::string_view part : {"_Z", "GV", "Z", "N", "K"}) {
        if (symbol.starts_with(part)) symbol.remove_prefix(part.size());
    }
    return symbol.starts_with("2gh");
}

std::string NameOf(const std::string& symbol) {
    char* name = abi::__cxa_demangle(symbol.c_str(), nullptr, nullptr, nullptr);
    const std::string readable = name ? name : symbol;
    std::free(name);
    return readable;
}

bool IsReset(const char* place, size_t size) {
    return std::ranges::any_of(ResetAtRunEnd::Fields(),
                               [&](const auto& field) { return field.place >= place && field.place < place + size; });
}

}  // namespace

Statics::Statics() {
    const std::filesystem::path program = "/proc/self/exe";
    const int file = open(program.c_str(), O_RDONLY);
    const char* image =
        static_cast<const char*>(mmap(nullptr, std::filesystem::file_size(program), PROT_READ, MAP_PRIVATE, file, 0));
    close(file);
    const auto& header = *reinterpret_cast<const Elf64_Ehdr*>(image);
    const auto* sections = reinterpret_cast<const Elf64_Shdr*>(image + header.e_shoff);
    const auto* table = std::find_if(sections, sections + header.e_shnum,
                                     [](const Elf64_Shdr& section) { return section.sh_type == SHT_SYMTAB; });
    const auto* symbols = reinterpret_cast<const Elf64_Sym*>(image + table->sh_offset);
    const char* names = image + sections[table->sh_link].sh_offset;
    for (const auto* symbol = symbols; symbol < symbols + table->sh_size / sizeof(Elf64_Sym); ++symbol) {
        const bool isVariable = ELF64_ST_TYPE(symbol->st_info) == STT_OBJECT && symbol->st_shndx < header.e_shnum &&
                                sections[symbol->st_shndx].sh_flags & SHF_WRITE;
        if (!isVariable || !IsOfTheClient(names + symbol->st_name)) continue;
        auto* place = reinterpret_cast<char*>(symbol->st_value);
        // Behind each, the sanitizer has forbidden ground.
        const void* end = __asan_region_is_poisoned(place, symbol->st_size);
        const size_t size = end ? static_cast<const char*>(end) - place : symbol->st_size;
        variables_.push_back({names + symbol->st_name, place, std::string(place, size)});
    }
}

std::vector<std::string> Statics::TakeChanged() {
    std::set<std::string, std::less<>> changed;
    for (auto& [symbol, place, bytes] : variables_) {
        if (std::memcmp(place, bytes.data(), bytes.size()) == 0) continue;
        bytes.assign(place, bytes.size());
        if (!IsReset(place, bytes.size())) changed.insert(symbol);
    }
    std::vector<std::string> names;
    for (const std::string& symbol : changed) {
        const bool isMadeNow = symbol.starts_with("_ZGV") || changed.contains("_ZGV" + symbol.substr(2));
        const std::string name = NameOf(symbol);
        const auto hasName = [&](std::string_view start) { return name.starts_with(start); };
        if (!isMadeNow && std::ranges::none_of(kLasting, hasName)) names.push_back(name);
    }
    return names;
}

}  // namespace gh
