/*
 * Gives a new scene the design size of the view.
 */
#include "engine/nodes/Scene.h"

#include "engine/app/View.h"

namespace eng {

Scene::Scene() { setSize(view().designSize()); }

}  // namespace eng
