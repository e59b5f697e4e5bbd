#include "petcamera/room/RoomThings.h"

#include "common/GlobalVariables.h"

using namespace Qt::StringLiterals;

namespace Drov {
const std::vector<const char *> RoomThings::His{"amorel", "smartphone", "kettle", "cup"};

static const RoomThings First{
    u"3DOruAssets"_s,
    u"kast_motion_all"_s,
    u"cat_motion_all"_s,
    u"kast_BG"_s,
    {{"door", "door", ""},
     {"smartphone", "smartphone", ""},
     {"cup", "cup", ""},
     {"cupSofa", "cup", "cupSofaContent_oru"},
     {"cupTable", "cup", "cupTableContent_oru", true},
     {"kettle", "kettle", ""},
     {"kettleKitchen", "kettle", "kettleKitchenContent_oru", true},
     {"remote", "remote", ""},
     {"remoteSofa", "remote", "remoteSofaContent_oru"},
     {"amorel", "QX01_set", ""},
     {"amorel2", "QX01_02_set", ""},
     {"pet", "cat", ""}},
    {{"door_animation", "door"},
     {"smartphone_animation", "smartphone"},
     {"smartphone_activation", "smartphone"},
     {"cup_animation", "cup"},
     {"cup_activation", "cup"},
     {"cup_activation_sofa", "cupSofa"},
     {"cup_activation_table", "cupTable"},
     {"kettle_animation", "kettle"},
     {"kettle_activation", "kettle"},
     {"kettle_activation_kitchen", "kettleKitchen"},
     {"remote_animation", "remote"},
     {"remote_activation", "remote"},
     {"remote_activation_sofa", "remoteSofa"},
     {"oru_animation", "amorel"},
     {"oru_activation", "amorel"},
     {"oru_model_animation", "amorel/face"},
     {"oru_animation_in", "amorel2"},
     {"oru_activation_in", "amorel2"},
     {"oru_model_animation_in", "amorel2/face"}},
    {{"cat_animation", "pet"}},
    {"amorel", "amorel2", "kettle", "cup", "pet"},
};

static const RoomThings Second{
    u"3DIbeAssets"_s,
    u"pellor_motion_all"_s,
    u"chinchilla_motion"_s,
    u"pellor_BG"_s,
    {{"door", "door_pellor", ""},
     {"smartphone", "smartphone_pellor", ""},
     {"remote", "remote_pellor", "pellorRemoeSofaContent"},
     {"remoteSofa", "remote_pellor", ""},
     {"amorel", "QX02_set", ""},
     {"amorel2", "QX02_02_set", ""},
     {"pet", "chinchilla", ""}},
    {{"pellor_door_animation", "door"},
     {"pellor_smartphone_animation", "smartphone"},
     {"pellor_smartphone_activation", "smartphone"},
     {"pellor_remote_animation", "remoteSofa"},
     {"pellor_remote_activation", "remoteSofa"},
     {"pellor_remote2_activation", "remote"},
     {"pellor_animation", "amorel"},
     {"pellor_activation", "amorel"},
     {"pellor_model_animation", "amorel/face"},
     {"pellor_animation_out", "amorel2"},
     {"pellor_activation_out", "amorel2"},
     {"pellor_model_animation_out", "amorel2/face"}},
    {{"chinchilla_animation", "pet"}},
    {"amorel", "amorel2", "smartphone", "pet"},
};

const RoomThings &RoomThings::Of(int boyfriendId) { return boyfriendId == GlobalVariables::IbeBfId ? Second : First; }
} // namespace Drov
