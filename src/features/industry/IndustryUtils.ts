import * as behaviour from './behaviour';
import { IndustrySceneScript } from './IndustrySceneScript';
import type { IndustryScene } from './interior';
import * as scenes from './scenes';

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

  /** The inside of a shop with its life. */
  getScene(building: number): IndustryScene | null {
    const Scene = SCENES[building - 1];
    if (!Scene) return null;
    const scene = new Scene();
    scene.addScript(IndustrySceneScript).flush();
    return scene;
  },
};
