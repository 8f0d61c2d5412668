import { type Callback, call } from '#engine/Handler';
import { loader } from '#engine/load/Loader';
import type { Node, XY } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { ViewMgr } from '#framework/view/ViewMgr';

const FILE = 'effect/fireWorks/qdyh_1.sk';
const SMALL: Readonly<Record<number, string>> = { 1: 'xiaoyanhua1', 3: 'xiaoyanhua2', 5: 'xiaoyanhua3' };

let shown: Skeleton[] = [];
/** Number of `clear` calls. If this number has changed when a firework's file is loaded, the firework doesn't start. */
let clearCount = 0;

/** Plays fireworks, for example above the street. Blocks taps while a firework's file is loading. */
export const FireWorksEffectUtils = {
  loadRes(loaded: Callback, failed?: Callback | null): void {
    ViewMgr.it.showLoading(true);
    loader.load(FILE, {}, (file) => {
      ViewMgr.it.showLoading(false);
      call(file ? loaded : failed);
    });
  },

  addBigFireWork(ended?: Callback | null, parent?: Node): void {
    play('dayanhua', ScreenAdapter.centre, ended, parent);
  },

  /** Plays one of three small fireworks: `type` 1, 3 or 5 selects the animation. Other types play nothing. */
  addSmallFireWork(type: number, point: XY, ended?: Callback | null, parent?: Node): void {
    const animation = SMALL[type];
    if (animation) play(animation, point, ended, parent);
  },

  playCyclicityFire(point: XY, ended?: Callback | null): void {
    play('xiaoyanhua3', point, ended, undefined, 1.5);
  },

  clear(): void {
    clearCount++;
    ViewMgr.it.enableLock(false);
    for (const firework of shown) firework.destroy();
    shown = [];
  },
};

/** Plays a firework, then calls `ended`, even if the file is missing. `clear` cancels the firework and this call. */
function play(
  animation: string,
  { x, y }: XY,
  ended: Callback | null | undefined,
  parent: Node = LayerMgr.it.topLayer,
  scale = 1,
): void {
  const own = clearCount;
  ViewMgr.it.enableLock(true);
  loader.load(FILE, {}, () => {
    if (own !== clearCount) return;
    ViewMgr.it.enableLock(false);
    const firework = parent.addChild(new Skeleton()).pos(x, y).scale(scale);
    firework.blend = 'lighter';
    shown.push(firework);
    firework.once('stopped', firework, () => {
      shown = shown.filter((one) => one !== firework);
      firework.destroy();
      call(ended);
    });
    firework.load(FILE, null, false).play(animation);
  });
}
