// Shared by the generated accessors and the term lookup. All other code includes ScriptLocalization.h or
// Localization.h.
#pragma once
#include <QString>
#include <span>

namespace Localization {

// Offsets of the rows in the texts file of the program, sorted by term.
extern const std::span<const quint32> shippedRows;
QString AccessorText(int row); // `row` is an index into shippedRows

} // namespace Localization
