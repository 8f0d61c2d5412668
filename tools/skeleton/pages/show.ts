import { WebGLRenderer } from 'pixi.js';
import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';

/** Adds the game's stage to the page. Returns a function that advances the clock and draws a frame. */
export async function showStage(background: string): Promise<(ms: number) => void> {
  const renderer = new WebGLRenderer();
  await renderer.init({ width: innerWidth, height: innerHeight, background, eventMode: 'none' });
  document.body.append(renderer.canvas);
  stage.size(innerWidth, innerHeight);
  return (ms) => {
    clock.step(ms);
    renderer.render(stage.view);
  };
}
