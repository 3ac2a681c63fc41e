// What the generated accessors and the term lookup share. Everyone else includes ScriptLocalization.h or
// Localization.h.
#pragma once
#include <QString>

namespace Localization {

extern const char *const accessorTerms[]; // the term that each accessor reads
extern const std::size_t accessorCount;
QString AccessorText(std::size_t accessor);

} // namespace Localization
