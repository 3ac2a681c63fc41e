// Like Fields, but treats null as absent, because the map servers write null for fields that they leave out.
#pragma once
#include "platform/Json.h"

class MapFields {
  public:
    explicit MapFields(Node json) : json_(json) {}
    Node operator[](std::string_view key) const {
        const Node value = json_[key];
        return value && !value->is_null() ? value : Node();
    }
    template<class T> const MapFields &operator()(std::string_view key, T &field) const {
        if (const Node value = (*this)[key]) Fields::ReadInto(value, field);
        return *this;
    }
    // For what an object can lose, such as its alliance. Null means "none" only if the object describes its owner, too.
    template<class T> const MapFields &OrNone(std::string_view key, T &field, bool describesOwner) const {
        if (const Node value = describesOwner ? json_[key] : (*this)[key]) Fields::ReadInto(value, field);
        return *this;
    }
    // -1, outside the grid, if the object doesn't contain it.
    int Coordinate(std::string_view key) const {
        int coordinate = -1;
        (*this)(key, coordinate);
        return coordinate;
    }

  private:
    Node json_;
};
