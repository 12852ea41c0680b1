/*
 * Holds the one compiled copy of the key tables that the header declares extern.
 */
#include "Classes/CfgMaster/CCfgKeyMaster.h"

template class CCfgKeyTable<std::tuple<uint32_t>>;
template class CCfgKeyTable<std::tuple<uint32_t, uint32_t>>;
