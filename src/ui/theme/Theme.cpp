#include "ui/theme/Theme.h"
#include "platform/Files.h"
#include "platform/FrameLoop.h"
#include "platform/SystemFonts.h"
#include <QFontDatabase>
#include <QGuiApplication>
#include <QRawFont>
#include <algorithm>

namespace {

QFont Load(const QString &file, int size, QFont::Weight weight) {
    // Qt would read the font twice from a path.
    const int id = QFontDatabase::addApplicationFontFromData(Files::Read(":/assets/fonts/" + file).value_or(""));
    QFont font(QFontDatabase::applicationFontFamilies(id).value(0));
    font.setPixelSize(size);
    font.setWeight(weight);
    font.setHintingPreference(QFont::PreferNoHinting); // the same letters at every size of the window
    return font;
}

} // namespace

const QFont &Theme::TextFont() {
    static const QFont font = [] {
        Load("Text-Regular.ttf", 16, QFont::Normal);
        return Load("Text-Bold.ttf", 16, QFont::Bold);
    }();
    return font;
}

const QFont &Theme::TitleFont() {
    static const QFont font = Load("Title.ttf", 22, QFont::Black);
    return font;
}

static bool knowsOwnOnly = false;

void Theme::LoadFonts() {
    SystemFonts::Disable();
    knowsOwnOnly = true;
    TitleFont();
    QGuiApplication::setFont(TextFont()); // otherwise Qt searches for a system font that no text uses
}

void Theme::loadFontsFor(const QString &text) {
    const auto isPlain = [](char32_t letter) { return letter < 0x80; };
    if (!knowsOwnOnly || std::ranges::all_of(text, isPlain, [](QChar letter) { return letter.unicode(); })) return;
    static const QRawFont faces[] = {QRawFont::fromFont(TextFont()), QRawFont::fromFont(TitleFont())};
    const auto isOurs = [&](char32_t letter) {
        return isPlain(letter)
               || std::ranges::all_of(faces, [=](const QRawFont &face) { return face.supportsCharacter(letter); });
    };
    if (std::ranges::all_of(text.toUcs4(), isOurs)) return;
    knowsOwnOnly = false;
    FrameLoop::Post(SystemFonts::Enable); // not while a text is being laid out
}

#include "moc_Theme.cpp"
