// How each language is written: where lines may break, which marks stand apart, and which way the parts of a text run.
#pragma once
#include <QString>

namespace Localization {
QString Typeset(QString text, bool isMarkup); // as labels draw it; tags stay as they are
}
