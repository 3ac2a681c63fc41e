// Formats any value as indented text: lists, maps, and objects with their properties.
#pragma once
#include <QVariant>

namespace K::Debug::Dumper {

struct Settings {
    int Indent = 4;      // spaces per level
    bool Verbose = true; // includes the names of the types
    int MaxDepth = 5;
};
QString Dump(const QVariant &value, const Settings &settings = {});

} // namespace K::Debug::Dumper
