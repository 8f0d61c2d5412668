import * as behaviour from '../behaviour';
import type { IndustryScene } from '../createRoomClass';
import * as scenes from '../scenes';
import { IndustrySceneScript } from './IndustrySceneScript';
import { IndustryViewOthersScript } from './IndustryViewOthersScript';

/** Room classes in the order of the shop ids, which count from 1. */
const SCENES = [
  scenes.IndustryScene1,
  scenes.IndustryScene2,
  scenes.IndustryScene3,
  scenes.IndustryScene4,
  scenes.IndustryScene5,
  scenes.IndustryScene6,
  scenes.IndustryScene7,
  scenes.IndustryScene8,
];

export const IndustryUtils = {
  ...behaviour,

  /**
   * Creates a shop's room, with furniture and people if `fill` is true. For another player's shop, set `visiting` and
   * leave the room empty: `IndustryViewOthers` fills the room with that player's data.
   */
  getScene(building: number, visiting = false, fill = true): IndustryScene | null {
    const Scene = SCENES[building - 1];
    if (!Scene) return null;
    const scene = new Scene();
    const script = scene.addScript(visiting ? IndustryViewOthersScript : IndustrySceneScript);
    if (fill) script.flush();
    return scene;
  },
};
