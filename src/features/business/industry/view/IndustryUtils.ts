import * as behaviour from '../behaviour';
import type { IndustryScene } from '../interior';
import * as scenes from '../scenes';
import { IndustrySceneScript } from './IndustrySceneScript';
import { IndustryViewOthersScript } from './IndustryViewOthersScript';

/** By the order of the street. */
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

  /** The inside of a shop with its life; of somebody else's, once it is told what stands there. */
  getScene(building: number, visiting = false, fill = true): IndustryScene | null {
    const Scene = SCENES[building - 1];
    if (!Scene) return null;
    const scene = new Scene();
    const script = scene.addScript(visiting ? IndustryViewOthersScript : IndustrySceneScript);
    if (fill) script.flush();
    return scene;
  },
};
