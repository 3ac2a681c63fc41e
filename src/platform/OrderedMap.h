// A map that keeps its entries in the order in which they were added, as the servers' documents list them.
//
//     OrderedMap<int, Landmark> landmarks;
//     landmarks[12].Name = "Gate";                      // added when missing
//     if (const Landmark *gate = landmarks.Find(12)) …  // none when missing
//     for (const auto &[id, landmark] : landmarks) …
//
// Compact and fast to read, for tables that rarely change: adding or removing an entry moves the others in memory.
#pragma once
#include <QHash> // std::hash for QString
#include <algorithm>
#include <boost/container/vector.hpp>
#include <memory>
#include <stdexcept>
#include <unordered_map>
#include <utility>

template<class Key, class Value> class OrderedMap {
  public:
    using value_type = std::pair<Key, Value>;
    using iterator = value_type *;
    using const_iterator = const value_type *;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) {
        for (const value_type &entry : entries) (*this)[entry.first] = entry.second;
    }

    std::size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }
    iterator begin() { return entries_.data(); }
    iterator end() { return entries_.data() + entries_.size(); }
    const_iterator begin() const { return entries_.data(); }
    const_iterator end() const { return entries_.data() + entries_.size(); }

    bool Contains(const Key &key) const { return Find(key) != nullptr; }
    const Value *Find(const Key &key) const {
        const const_iterator found = Position(key);
        return found == end() ? nullptr : &found->second;
    }
    Value *Find(const Key &key) { return const_cast<Value *>(std::as_const(*this).Find(key)); }
    Value Get(const Key &key, Value absent = {}) const {
        const Value *found = Find(key);
        return found ? *found : absent;
    }

    Value &operator[](const Key &key) {
        Value *found = Find(key);
        return found ? *found : Append(key, {});
    }
    // Throws if the key already exists.
    Value &Add(const Key &key, Value value = {}) {
        if (Contains(key)) throw std::invalid_argument("An entry with the same key has already been added.");
        return Append(key, std::move(value));
    }
    bool Remove(const Key &key) {
        const const_iterator found = Position(key);
        if (found == end()) return false;
        entries_.erase(entries_.begin() + (found - begin()));
        if (disorder_.places) disorder_.places->clear();
        return true;
    }
    void clear() {
        entries_.clear();
        disorder_ = {};
    }
    void reserve(std::size_t size) { entries_.reserve(size); }

    bool operator==(const OrderedMap &other) const { return std::equal(begin(), end(), other.begin(), other.end()); }

  private:
    // The servers list numeric keys in ascending order, which allows a binary search. Otherwise a large map builds an
    // index of its keys at the first lookup.
    struct Disorder {
        std::unique_ptr<std::unordered_map<Key, std::uint32_t>> places; // null while the keys are in ascending order
        Disorder() = default;
        Disorder(Disorder &&) = default;
        Disorder &operator=(Disorder &&) = default;
        Disorder(const Disorder &other) {
            if (other.places) places = std::make_unique<std::unordered_map<Key, std::uint32_t>>();
        }
        Disorder &operator=(const Disorder &other) { return *this = Disorder(other); }
    };
    static constexpr std::size_t small = 16;

    const_iterator Position(const Key &key) const {
        if (!disorder_.places) {
            const const_iterator found = std::lower_bound(
                begin(), end(), key, [](const value_type &entry, const Key &wanted) { return entry.first < wanted; });
            return found != end() && found->first == key ? found : end();
        }
        if (size() <= small)
            return std::find_if(begin(), end(), [&](const value_type &entry) { return entry.first == key; });
        auto &places = *disorder_.places;
        if (places.size() != size()) {
            places.clear();
            for (const value_type &entry : *this)
                places.emplace(entry.first, static_cast<std::uint32_t>(places.size()));
        }
        const auto found = places.find(key);
        return found == places.end() ? end() : begin() + found->second;
    }
    Value &Append(const Key &key, Value value) {
        if (!empty() && !disorder_.places && !(entries_.back().first < key))
            disorder_.places = std::make_unique<std::unordered_map<Key, std::uint32_t>>();
        if (disorder_.places && disorder_.places->size() == size() && size() > small)
            disorder_.places->emplace(key, static_cast<std::uint32_t>(size()));
        entries_.emplace_back(key, std::move(value));
        return entries_.back().second;
    }

    // Definition tables hold hundreds of thousands of maps, most with few entries, so the size of a map matters.
    using Options = boost::container::vector_options_t<boost::container::stored_size<std::uint32_t>>;
    boost::container::vector<value_type, void, Options> entries_;
    Disorder disorder_;
};
