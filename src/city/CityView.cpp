#include "city/CityView.h"
#include "core/ServiceLocator.h"

void CityView::Awake() {
    dontDestroyOnLoad = false;
    if (BecomeInstance()) ServiceLocator::Instance().Register(this, false);
}

#include "moc_CityView.cpp"
