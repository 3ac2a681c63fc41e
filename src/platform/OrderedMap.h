// A map that keeps its entries in the order in which they were added, as the servers' documents list them.
//
//     OrderedMap<int, Landmark> landmarks;
//     landmarks[12].Name = "Gate";                                  // added when missing
//     if (const Landmark *gate = landmarks.Find(12)) …              // none when missing
//     for (const auto &[id, landmark] : landmarks) …
//
// Small and fast to read, for tables that change seldom. Entries move when one is added or removed.
#pragma once
#include <algorithm>
#include <boost/container/vector.hpp>
#include <stdexcept>
#include <utility>

template<class Key, class Value> class OrderedMap {
    // Definition tables hold hundreds of thousands of these, most with a few entries: half the size of a std::vector.
    using Entries =
        boost::container::vector<std::pair<Key, Value>, void,
                                 boost::container::vector_options_t<boost::container::stored_size<std::uint32_t>>>;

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
        return found ? *found : Append(key);
    }
    // An error when there is one already.
    Value &Add(const Key &key, Value value = {}) {
        if (Contains(key)) throw std::invalid_argument("An entry with the same key has already been added.");
        return Append(key) = std::move(value);
    }
    bool Remove(const Key &key) {
        const const_iterator found = Position(key);
        if (found == end()) return false;
        entries_.erase(entries_.begin() + (found - begin()));
        return true;
    }
    void clear() { entries_.clear(); }
    void reserve(std::size_t size) { entries_.reserve(size); }

    bool operator==(const OrderedMap &other) const { return std::equal(begin(), end(), other.begin(), other.end()); }

  private:
    // The servers list numbers in rising order, which makes a search in a large table short.
    const_iterator Position(const Key &key) const {
        if (!rising_) return std::find_if(begin(), end(), [&](const value_type &entry) { return entry.first == key; });
        const const_iterator found = std::lower_bound(
            begin(), end(), key, [](const value_type &entry, const Key &k) { return entry.first < k; });
        return found != end() && found->first == key ? found : end();
    }
    Value &Append(const Key &key) {
        rising_ = empty() || (rising_ && entries_.back().first < key);
        entries_.emplace_back(key, Value{});
        return entries_.back().second;
    }

    Entries entries_;
    bool rising_ = true;
};
