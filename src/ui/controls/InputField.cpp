#include "ui/controls/InputField.h"

#include "moc_InputField.cpp"
