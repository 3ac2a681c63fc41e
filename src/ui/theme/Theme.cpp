#include "ui/theme/Theme.h"
#include "platform/Files.h"
#include <QFontDatabase>
#include <QGuiApplication>

namespace {

QFont Load(const QString &file, int size, QFont::Weight weight) {
    // From a path the font is read twice.
    const int id = QFontDatabase::addApplicationFontFromData(Files::Read(":/assets/fonts/" + file).value_or(""));
    QFont font(QFontDatabase::applicationFontFamilies(id).value(0));
    font.setPixelSize(size);
    font.setWeight(weight);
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

void Theme::LoadFaces() {
    TitleFont();
    QGuiApplication::setFont(TextFont()); // or else Qt looks for a face of the system that no text shows
}

#include "moc_Theme.cpp"
