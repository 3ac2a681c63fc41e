// What the generated accessors and the term lookup share. Everyone else includes ScriptLocalization.h or
// Localization.h.
#pragma once
#include <QString>
#include <span>

namespace Localization {

// Where the rows of the game's own texts begin, in the order of their terms.
extern const std::span<const quint32> shippedRows;
QString AccessorText(int row); // the number of its term's row there

} // namespace Localization
