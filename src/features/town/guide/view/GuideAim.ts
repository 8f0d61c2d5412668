import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { GuideAimUI } from '#ui/guide/GuideAim';

const MIDDLE = 52;

/** Light effect that draws attention to a control. Removes itself after it has played once. */
export class GuideAim extends GuideAimUI {
  static addTo(parent: Node, x: number, y: number, rotation = 0): GuideAim {
    const aim = parent.addChild(new GuideAim()).pos(x - MIDDLE, y - MIDDLE);
    aim.rotation = rotation;
    const light = aim.addChild(new Skeleton()).pos(MIDDLE, MIDDLE);
    light.blend = 'lighter';
    light.once('stopped', aim, aim.destroy);
    light.load('spine/guide/jujiao.sk', null, false).play('jijiao');
    return aim;
  }
}
