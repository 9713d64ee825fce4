# The precompiled header: the parts of the standard library that nearly every file uses.
set(STANDARD_HEADERS
    <algorithm> <any> <array> <charconv> <cmath> <concepts> <coroutine> <cstdint> <cstring> <deque> <filesystem>
    <functional> <limits> <map> <memory> <optional> <ranges> <set> <span> <stdexcept> <string> <string_view> <tuple>
    <unordered_map> <unordered_set> <utility> <variant> <vector>)
