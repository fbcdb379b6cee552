// The temple town's kitchen under one controller, in place of stations and tap routers: its pans and steamers cook
// as their animations tell, without timers. A kitchen whose things are bound to it calls a handler for each press.
// The town's kitchen as it is has a tap table: 04_palm_temple.cpp.
#pragma once
#include <array>

#include "core/engine.h"
#include "platform/scene/clip.h"

class SouthIndiaMain : public First<SouthIndiaMain> {
  public:
    using Three = std::array<Ref<Animator>, 3>;

    Ref<Animator> coconutStorage, dosaKhira, coconutChatni, samber, idliKhira, idliCream, greenChutni;
    Ref<Node> CoconutTimer;
    Three coconutWater, dosaPan, dosaPlate, idliSteamer, idliPlate;
    std::array<Ref<Node>, 3> dosa, idli;  // on the plates; their names are the dishes' codes

    void CoconutStorage();
    void DosaKhira();
    void DosaPan(Animator& pan);
    void CoconutChutni();
    void Samber();
    void IdliKhira();
    void IdliSteamer(Animator& steamer);
    void IdliCream();
    void GreenChutni();

    void onStart() override;
};
