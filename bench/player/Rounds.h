#pragma once
// Plays a piece of work a few times, each time in a new process: nothing is loaded there yet. Of
// each figure that it tells the lowest is kept, as whatever else the machine does only adds.

#include <functional>
#include <map>
#include <string>

using Figures = std::map<std::string, double>;

// Throws std::runtime_error when the work fails.
Figures lowestOfRounds(const std::function<Figures()>& work);

// Of all threads.
double processorMilliseconds(const std::function<void()>& work);
