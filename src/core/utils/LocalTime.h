// The device's time zone at any moment, summer time included.
#pragma once
#include "platform/Time.h"

namespace Utils {

DateTime ToLocal(DateTime utc);
DateTime ToUniversal(DateTime local);

} // namespace Utils
