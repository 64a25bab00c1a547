/*
 * Registers the component and data types of the play screen's drawing code with the host, each
 * under text spelled like its class. Renaming a class doesn't change the registered text, which is
 * a separate string.
 */
#include "host/layout/layout.h"
#include "play/drawing/fan_sprite.h"
#include "play/drawing/fps_util.h"
#include "play/drawing/ingame_renderer.h"

namespace velmorine {

void RegisterPlayDrawing() {
    using host::Register;
    Register<IngameRenderer>("IngameRenderer"), Register<PlayLane>("PlayLane"), Register<FanSprite>("FanSprite");
    Register<FeverFx>("FeverFx"), Register<JudgeFx>("JudgeFx"), Register<Coolbomb>("Coolbomb");
    Register<SkillFx>("SkillFx"), Register<SkillNameFx>("SkillNameFx"), Register<FPSUtil>("FPSUtil");
    Register<Perspective2dParticle>("Perspective2dParticle");
    Register<PolyInfo>("PolyInfo"), Register<ParticleInfo>("ParticleInfo");
}

}
