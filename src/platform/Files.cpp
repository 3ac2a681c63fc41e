#include "platform/Files.h"
#include <QDir>
#include <QFile>
#include <QResource>
#include <QSaveFile>
#include <QStandardPaths>

namespace Files {

QString DataFolder() {
    QString folder = qEnvironmentVariable("CLIENT_DATA");
    if (folder.isEmpty()) folder = QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
    QDir().mkpath(folder);
    return folder;
}

QString InDataFolder(const QString &name) { return DataFolder() + "/" + name; }

std::optional<QByteArray> Read(const QString &path) {
    if (path.startsWith(":/")) {
        const QResource shipped(path);
        if (!shipped.isValid()) return {};
        return shipped.uncompressedData();
    }
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) return {};
    return file.readAll();
}

JsonPtr ReadJson(const QString &path) {
    const QByteArray text = Read(path).value_or(QByteArray());
    return ParseJson(std::string_view(text.constData(), text.size()));
}

std::shared_ptr<const QByteArray> Map(const QString &path) {
    struct MappedFile {
        QFile file;
        QByteArray content;
    };
    const auto mapped = std::make_shared<MappedFile>();
    mapped->file.setFileName(path);
    if (!mapped->file.open(QIODevice::ReadOnly)) return nullptr;
    const uchar *start = mapped->file.map(0, mapped->file.size());
    mapped->content = start ? QByteArray::fromRawData(reinterpret_cast<const char *>(start), mapped->file.size())
                            : mapped->file.readAll();
    return {mapped, &mapped->content};
}

bool Write(const QString &path, const QByteArray &content) {
    QSaveFile file(path);
    return file.open(QIODevice::WriteOnly) && file.setPermissions(QFile::ReadOwner | QFile::WriteOwner)
           && file.write(content) == content.size() && file.flush() && file.commit();
}

void Remove(const QString &path) { QFile::remove(path); }

} // namespace Files
