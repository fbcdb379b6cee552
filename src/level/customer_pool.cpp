// Stands in for the customers until they come.
#include "level/customer_pool.h"

#include "level/combo.h"
#include "level/serving.h"

// CharacterSpawner and ComboHandler set their static `instance` on waking, so code that goes
// through those pointers needs this template built first.
static const TemplateDefinition customers{"Level/Customers", [](Node& node) {
                                              node.attach<CharacterSpawner>();
                                              node.attach<CustomerFoodServeHandle>();
                                              node.attach<ComboHandler>();
                                          }};
