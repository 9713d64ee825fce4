# The parts of the standard library that nearly every file uses.
set(STANDARD_HEADERS
    <algorithm> <any> <array> <charconv> <chrono> <cmath> <concepts> <coroutine> <cstdint> <cstring> <deque> <filesystem>
    <functional> <limits> <list> <map> <memory> <numeric> <optional> <ranges> <set> <span> <stdexcept> <string>
    <string_view> <tuple> <unordered_map> <unordered_set> <utility> <variant> <vector>)

# What most files of the game include and what seldom changes: a change to one of these rebuilds the whole game.
set(GAME_HEADERS ${STANDARD_HEADERS}
    <core/QFDictionary.h> <data/schema/GhRSC.h> <engine/base/Error.h> <engine/base/Log.h> <engine/base/PerRun.h>
    <engine/scene/Component.h> <engine/scene/GameObject.h> <engine/text/Format.h> <engine/text/JSONObject.h>)
