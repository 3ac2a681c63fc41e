#include "platform/DocumentFile.h"
#include "platform/Files.h"
#include "platform/Preferences.h"

// std::hash may differ between builds; the servers then send the document again.
static QString SumOf(std::string_view text) { return QString::number(std::hash<std::string_view>()(text)); }

UnreadJson DocumentFile::Read() const {
    const auto text = Files::Map(Files::InDataFolder(name_));
    if (!text || Preferences::Plain().GetText(SumKey()) != SumOf({text->constData(), std::size_t(text->size())}))
        return {};
    return UnreadJson(text);
}

bool DocumentFile::Write(const UnreadJson &document) const {
    const std::string_view text = document.View();
    // If writing fails (disk full), the previous document and its checksum stay.
    const bool isWritten = Files::Write(Files::InDataFolder(name_),
                                        QByteArray::fromRawData(text.data(), static_cast<qsizetype>(text.size())));
    if (isWritten) Preferences::Plain().Set(SumKey(), SumOf(text));
    return isWritten;
}

void DocumentFile::Remove() const {
    Preferences::Plain().Delete(SumKey());
    Files::Remove(Files::InDataFolder(name_));
}
