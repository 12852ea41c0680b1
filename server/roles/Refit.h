#pragma once
// The five refit parts of a hero. The role keeps their levels and what is mounted; their values
// follow from the tables: those of the last step taken, and of every item ever mounted.

#include "server/Role.pb.h"

namespace server {

vmsg::CSDotaPartInfo refitParts(const Role& role);

}  // namespace server
