#pragma once

#include <array>
#include <cstddef>

// The nine places of a squad, as it looks at its opponents to the left:
//
//     front   0 3 6   top
//             1 4 7
//             2 5 8   bottom
//
// A column runs from the top down, a row from the front to the back. A place that does not exist is -1.
namespace gh::TargetGrid {

inline constexpr int kPlaces = 9, SQUAD_CENTER_INDEX = 4;

constexpr int ColumnOf(int place) {
    return place / 3;
}
constexpr int RowOf(int place) {
    return place % 3;
}

constexpr int Neighbour(int place, int back, int down) {
    const int column = ColumnOf(place) + back, row = RowOf(place) + down;
    return place >= 0 && place < kPlaces && column >= 0 && column < 3 && row >= 0 && row < 3 ? column * 3 + row : -1;
}
constexpr int Up_Idx(int place) {
    return Neighbour(place, 0, -1);
}
constexpr int Down_Idx(int place) {
    return Neighbour(place, 0, 1);
}
constexpr int Front_Idx(int place) {
    return Neighbour(place, -1, 0);
}
constexpr int Back_Idx(int place) {
    return Neighbour(place, 1, 0);
}
constexpr int UpFront_Idx(int place) {
    return Neighbour(place, -1, -1);
}
constexpr int UpBack_Idx(int place) {
    return Neighbour(place, 1, -1);
}
constexpr int DownFront_Idx(int place) {
    return Neighbour(place, -1, 1);
}
constexpr int DownBack_Idx(int place) {
    return Neighbour(place, 1, 1);
}

// --- Shapes, in the order in which their places are taken

template <size_t N>
using Shape = std::array<int, N>;

inline constexpr Shape<9> kEverywhere{0, 1, 2, 3, 4, 5, 6, 7, 8};
inline constexpr Shape<5> crossRule{1, 3, 4, 5, 7}, xRule{0, 2, 4, 6, 8};
inline constexpr Shape<4> cornerRule{0, 2, 6, 8};
inline constexpr Shape<4> boxRule[] = {{0, 1, 3, 4}, {1, 2, 4, 5}, {3, 4, 6, 7}, {4, 5, 7, 8}};
inline constexpr Shape<3> colRule[] = {{0, 1, 2}, {3, 4, 5}, {6, 7, 8}};
inline constexpr Shape<3> rowRule[] = {{0, 3, 6}, {1, 4, 7}, {2, 5, 8}};
// For a unit of each row, the opponents' rows as it tries them.
inline constexpr Shape<3> targetDefaultRule[] = {{0, 1, 2}, {1, 0, 2}, {2, 1, 0}};

constexpr Shape<4> FourAround(int place) {
    return {Up_Idx(place), Back_Idx(place), Down_Idx(place), Front_Idx(place)};
}

constexpr Shape<8> EightAround(int place) {
    return {Up_Idx(place),      Back_Idx(place),   Down_Idx(place),      Front_Idx(place),
            UpFront_Idx(place), UpBack_Idx(place), DownFront_Idx(place), DownBack_Idx(place)};
}

constexpr Shape<4> BackDiagonals(int place) {
    return {Neighbour(place, 1, -1), Neighbour(place, 1, 1), Neighbour(place, 2, -2), Neighbour(place, 2, 2)};
}

}  // namespace gh::TargetGrid
