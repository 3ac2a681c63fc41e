#include "platform/DocumentFile.h"
#include "platform/Files.h"
#include "platform/Preferences.h"

// A build that counts otherwise has the document sent once more.
static QString SumOf(std::string_view text) { return QString::number(std::hash<std::string_view>()(text)); }

UnreadJson DocumentFile::Read() const {
    const auto text = Files::Map(Files::InDataFolder(name_));
    if (!text) return {};
    const UnreadJson document(text);
    if (Preferences::Plain().Has(SumKey()))
        return Preferences::Plain().GetText(SumKey()) == SumOf(document.View()) ? document : UnreadJson();
    // Written before there were sums.
    const UnreadJson anew(document.Parse());
    if (anew.IsObject()) Write(anew);
    return anew.IsObject() ? anew : UnreadJson();
}

bool DocumentFile::Write(const UnreadJson &document) const {
    Preferences::Plain().Set(SumKey(), SumOf(document.View()));
    Preferences::Plain().Save();
    const std::string_view text = document.View();
    return Files::Write(Files::InDataFolder(name_),
                        QByteArray::fromRawData(text.data(), static_cast<qsizetype>(text.size())));
}

void DocumentFile::Remove() const {
    Preferences::Plain().Delete(SumKey());
    Files::Remove(Files::InDataFolder(name_));
}
