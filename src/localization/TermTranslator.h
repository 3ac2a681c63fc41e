// Lets QML files refer to texts by their term:  text: qsTrId("SignIn")
// They are updated when Localization::TextsChanged is raised.
#pragma once
#include <QTranslator>

class TermTranslator : public QTranslator {
    Q_OBJECT

  public:
    using QTranslator::QTranslator;
    static void Install(); // for the whole application

    bool isEmpty() const override { return false; }
    QString translate(const char *context, const char *term, const char *, int) const override;
};
