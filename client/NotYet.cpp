// Answers for the services that are not built yet, as if each were absent. Whoever builds one deletes its lines.

#include "client/DOduradira/JSystemString.h"

// The kernel

std::string JSystemString::Get_String(std::string_view) { return {}; }
