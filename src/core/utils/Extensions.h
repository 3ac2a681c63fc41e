// Small helpers for lists and maps that the standard library lacks.
#pragma once
#include "platform/Time.h"
#include <algorithm>
#include <functional>
#include <ranges>
#include <span>
#include <stdexcept>
#include <unordered_set>
#include <vector>

namespace DictionaryExtensions {

template<class Map> typename Map::mapped_type GetOrDefault(const Map &map, const typename Map::key_type &key,
                                                           typename Map::mapped_type onMissing = {}) {
    const auto found = map.find(key);
    return found == map.end() ? onMissing : found->second;
}

} // namespace DictionaryExtensions

namespace EnumerableExtensions {

// Groups of maxItems, the last one with the rest. They refer to the original items; Extensions::ChunkBy copies them.
template<class T> std::vector<std::span<const T>> Batch(const std::vector<T> &items, std::size_t maxItems) {
    if (maxItems == 0) throw std::invalid_argument("A group cannot be of no items.");
    std::vector<std::span<const T>> groups;
    for (std::span<const T> rest(items); !rest.empty(); rest = rest.subspan(groups.back().size()))
        groups.push_back(rest.first(std::min(maxItems, rest.size())));
    return groups;
}

// A lazy view of the items of source whose keys don't occur in exclude.
template<std::ranges::viewable_range Source, std::ranges::input_range Excluded, class KeySelector>
auto Exclude(Source &&source, const Excluded &exclude, KeySelector keySelector) {
    using Key = std::decay_t<std::invoke_result_t<KeySelector, std::ranges::range_reference_t<const Excluded>>>;
    std::unordered_set<Key> keys;
    for (const auto &item : exclude) keys.insert(std::invoke(keySelector, item));
    return std::views::filter(std::forward<Source>(source), [keys = std::move(keys), keySelector](const auto &item) {
        return !keys.contains(std::invoke(keySelector, item));
    });
}

} // namespace EnumerableExtensions

namespace Extensions {

template<class T> std::vector<std::vector<T>> ChunkBy(const std::vector<T> &list, std::size_t chunkSize) {
    std::vector<std::vector<T>> chunks;
    for (const auto group : EnumerableExtensions::Batch(list, chunkSize))
        chunks.emplace_back(group.begin(), group.end());
    return chunks;
}

// Appends the elements that the list doesn't contain yet.
template<class T> std::vector<T> &AddUnique(std::vector<T> &list, const std::vector<T> &otherList) {
    for (const T &element : otherList)
        if (std::ranges::find(list, element) == list.end()) list.push_back(element);
    return list;
}

// True for an empty list and for one with a null pointer in it.
template<class List> bool IsNotSet(const List &list) {
    return std::ranges::empty(list) || std::ranges::find(list, nullptr) != std::ranges::end(list);
}

// A hash for detecting changes of a list, also between runs if the elements are values. Pointers are hashed by address,
// which a later object may reuse.
template<std::ranges::input_range List> std::int32_t GetSequenceHashCode(const List &list) {
    using T = std::ranges::range_value_t<const List>;
    std::uint32_t hash = 757602046;
    for (const T &element : list) {
        hash *= 397;
        if constexpr (std::equality_comparable_with<T, std::nullptr_t>)
            if (element == nullptr) continue;
        hash += static_cast<std::uint32_t>(std::hash<T>()(element));
    }
    return static_cast<std::int32_t>(hash);
}

// Whole Unix seconds.
constexpr std::int64_t TotalSeconds(DateTime time) {
    return std::chrono::duration_cast<std::chrono::seconds>(time.time_since_epoch()).count();
}

} // namespace Extensions
