// Any value as indented text: lists, maps, and objects with their properties.
#pragma once
#include <QVariant>

namespace K::Debug::Dumper {

struct Settings {
    int Indent = 4;      // blanks for each level
    bool Verbose = true; // with the names of the types
    int MaxDepth = 5;
};
QString Dump(const QVariant &value, const Settings &settings = {});

} // namespace K::Debug::Dumper
