#include "LocalizationTest.h"
#include "localization/FontHelper.h"
#include <QFont>
#include <QGlyphRun>
#include <QRawFont>
#include <QTextLayout>

namespace {

QString FaceThatDraws(const QString &text, const QString &family) {
    QTextLayout layout(text, QFont(family, 16));
    layout.beginLayout();
    layout.createLine();
    layout.endLayout();
    return layout.glyphRuns().value(0).rawFont().familyName();
}

} // namespace

TEST_F(LocalizationTest, ReadersGetTheirOwnFormsOfSharedCharacters) {
    QQuickItem scene;
    auto *fonts = Component::Create<FontHelper>(&scene);
    const struct {
        QString language, base, fallback; // different bases, since fonts in use don't change
    } cases[] = {{"ja", "Noto Sans", "Noto Sans CJK JP"}, {"zh", "Noto Serif", "Noto Sans CJK SC"}};
    for (const auto &c : cases) {
        fonts->baseRegularFonts = QStringList{c.base};
        fonts->PrepareFonts(c.language);
        EXPECT_EQ(FaceThatDraws("直", c.base), c.fallback);
        EXPECT_EQ(FaceThatDraws("A", c.base), c.base);
        fonts->PrepareFonts("en");
        EXPECT_EQ(QFont::substitutes(c.base), QStringList());
    }
}
