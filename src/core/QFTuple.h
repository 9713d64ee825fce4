#pragma once

namespace gh::Quillfen {

// One to six values that belong together, such as a button with its icon and its label. Holders that must see each
// other's writes share one through a std::shared_ptr.
template <class... T>
struct QFTuple;

template <class T1>
struct QFTuple<T1> {
    T1 item1{};
};

template <class T1, class T2>
struct QFTuple<T1, T2> {
    T1 item1{};
    T2 item2{};
};

template <class T1, class T2, class T3>
struct QFTuple<T1, T2, T3> {
    T1 item1{};
    T2 item2{};
    T3 item3{};
};

template <class T1, class T2, class T3, class T4>
struct QFTuple<T1, T2, T3, T4> {
    T1 item1{};
    T2 item2{};
    T3 item3{};
    T4 item4{};
};

template <class T1, class T2, class T3, class T4, class T5>
struct QFTuple<T1, T2, T3, T4, T5> {
    T1 item1{};
    T2 item2{};
    T3 item3{};
    T4 item4{};
    T5 item5{};
};

template <class T1, class T2, class T3, class T4, class T5, class T6>
struct QFTuple<T1, T2, T3, T4, T5, T6> {
    T1 item1{};
    T2 item2{};
    T3 item3{};
    T4 item4{};
    T5 item5{};
    T6 item6{};
};

template <class... T>
QFTuple(T...) -> QFTuple<T...>;

}  // namespace gh::Quillfen
