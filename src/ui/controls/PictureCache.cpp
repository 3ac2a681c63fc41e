#include "ui/controls/PictureCache.h"
#include "platform/Files.h"
#include <QCoreApplication>
#include <QFile>
#include <QHash>
#include <QTimer>
#include <cstring>
#include <filesystem>
#include <sys/file.h>

namespace PictureCache {

namespace {

constexpr qint64 largest = 64'000'000;
constexpr std::uint32_t mark = 0x31636970; // "pic1": marks an entry and its format

struct Entry {
    std::uint32_t mark, keySize, width, height, format, bytesPerLine;
};
static_assert(sizeof(Entry) % 4 == 0);

constexpr qint64 Padded(qint64 size) { return (size + 15) & ~qint64(15); }

class Store {
  public:
    // Only the first of several running games writes: another one would truncate what the first has mapped.
    Store() : file_(Files::InDataFolder("pictures.cache")) {
        const bool writes =
            file_.open(QIODevice::ReadWrite | QIODevice::Unbuffered) && flock(file_.handle(), LOCK_EX | LOCK_NB) == 0;
        if (!writes) file_.close();
        if (!writes && !file_.open(QIODevice::ReadOnly)) return;
        Map();
        if (!writes) return;
        QObject::connect(qApp, &QCoreApplication::aboutToQuit, qApp, [this] { Write(); });
        if (end_ < file_.size()) file_.resize(end_); // left incomplete by a crash
    }

    QImage Find(const QByteArray &key) {
        const auto found = places_.constFind(key);
        if (found == places_.cend()) return {};
        ++found_;
        Entry entry;
        std::memcpy(&entry, content_ + *found, sizeof entry);
        return QImage(content_ + *found + Padded(sizeof entry + entry.keySize), int(entry.width), int(entry.height),
                      entry.bytesPerLine, QImage::Format(entry.format));
    }

    // Written later, as drawing has already held the game up.
    void Add(const QByteArray &key, const QImage &image) {
        if (!file_.isWritable() || image.isNull()) return;
        if (waiting_.isEmpty())
            QTimer::singleShot(3000, qApp, [this] {
                if (IsOutdated()) file_.remove(); // also closes it; what is mapped stays valid until the game ends
                WriteSome();
            });
        waiting_.insert(key, image);
    }

  private:
    void Map() {
        const qint64 size = file_.size();
        content_ = size > 0 ? file_.map(0, size) : nullptr;
        if (!content_) return;
        for (Entry entry; end_ + qint64(sizeof entry) <= size;) {
            std::memcpy(&entry, content_ + end_, sizeof entry);
            const qint64 pixels = end_ + Padded(qint64(sizeof entry) + entry.keySize);
            const qint64 closing = pixels + Padded(qint64(entry.bytesPerLine) * entry.height);
            const qint64 next = closing + Padded(sizeof mark);
            const bool isWhole =
                entry.mark == mark && entry.keySize < 1000 && entry.width < 10'000 && entry.height < 10'000
                && entry.bytesPerLine < 100'000 && entry.bytesPerLine >= 4 * entry.width && next <= size
                && (entry.format == QImage::Format_ARGB32_Premultiplied || entry.format == QImage::Format_RGB32);
            if (!isWhole || std::memcmp(content_ + closing, &mark, sizeof mark) != 0) return;
            places_.insert(QByteArray(reinterpret_cast<char *>(content_ + end_ + sizeof entry), int(entry.keySize)),
                           end_);
            end_ = next;
        }
    }

    // Another window size or game version needs other pictures, and the old ones leave no room for them.
    bool IsOutdated() const { return !places_.isEmpty() && waiting_.size() > found_ && file_.size() > largest / 2; }

    // Leaves the last free space of the device to the settings and to other apps.
    bool HasRoom() const {
        std::error_code unknown;
        return std::filesystem::space(file_.fileName().toStdString(), unknown).available > std::uintmax_t(largest);
    }

    void Write() {
        while (!waiting_.isEmpty()) WriteNext();
    }

    // One picture at a time, so that no frame waits for all of them.
    void WriteSome() {
        if (waiting_.isEmpty()) return;
        WriteNext();
        QTimer::singleShot(0, qApp, [this] { WriteSome(); });
    }

    void WriteNext() {
        const auto picture = waiting_.cbegin();
        const QImage image = picture->convertToFormat(picture->hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied
                                                                                 : QImage::Format_RGB32);
        const Entry entry{mark,
                          std::uint32_t(picture.key().size()),
                          std::uint32_t(image.width()),
                          std::uint32_t(image.height()),
                          std::uint32_t(image.format()),
                          std::uint32_t(image.bytesPerLine())};
        QByteArray head(reinterpret_cast<const char *>(&entry), sizeof entry);
        head.append(picture.key()).resize(Padded(head.size()), '\0');
        const qint64 pixels = image.sizeInBytes();
        QByteArray foot(Padded(pixels) - pixels, '\0');
        foot.append(reinterpret_cast<const char *>(&mark), sizeof mark);
        foot.resize(Padded(pixels) - pixels + Padded(sizeof mark), '\0');
        waiting_.erase(picture);
        // It has the pictures of the start. A large one mustn't take the last room from the small ones of windows.
        if (!file_.isWritable() || file_.size() + 4 * pixels > largest) return;
        if (!HasRoom()) return;
        file_.seek(file_.size());
        file_.write(head);
        file_.write(reinterpret_cast<const char *>(image.constBits()), pixels);
        file_.write(foot);
    }

    QFile file_;
    uchar *content_ = nullptr; // the mapped file, as it was at the start
    qint64 end_ = 0;
    QHash<QByteArray, qint64> places_;
    QHash<QByteArray, QImage> waiting_;
    int found_ = 0;
};

Store &All() {
    static Store store;
    return store;
}

} // namespace

QImage Find(const QByteArray &key) { return All().Find(key); }
void Add(const QByteArray &key, const QImage &image) { All().Add(key, image); }

} // namespace PictureCache
