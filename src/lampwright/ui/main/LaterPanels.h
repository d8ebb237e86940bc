#pragma once
#include "engine/Component.h"

namespace lamp {

// What the main screen asks of features that are still to come: each panel holds its place and does the
// least. A feature that arrives brings a class of its own under the same name and takes this one away; when
// the last one has, this file goes.

class UIInGameChatPanel : public Component {
 public:
    void Setup() {}
};

}  // namespace lamp
