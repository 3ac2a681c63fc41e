#include "ui/controls/ProgressBar.h"

QString ProgressBar::fill() const {
    static const QString fills[] = {"fill-gold", "fill-green", "fill-red", "fill-blue", "fill-purple"};
    return fills[kind_];
}

#include "moc_ProgressBar.cpp"
