/*
 * Declares the function that registers the attendance views, presenters and showcase entries.
 */
#pragma once

namespace velmorine {

void RegisterAttendance();

}
