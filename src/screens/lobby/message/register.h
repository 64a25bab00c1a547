/*
 * Declares the function that registers the inbox, news, mileage and membership popups.
 */
#pragma once

namespace velmorine {

void RegisterMessages();

}
