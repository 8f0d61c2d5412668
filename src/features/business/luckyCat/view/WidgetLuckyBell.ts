import { clock } from '#engine/Clock';
import { Script } from '#engine/Script';
import { Image } from '#engine/ui/Image';
import { gameHooks } from '#framework/hooks';
import { submit } from '#kit/view/tap';
import { LuckyCatProxy } from '../LuckyCatProxy';
import { LuckyCatRefMgr } from '../LuckyCatRefMgr';

const BELL = 'Bell';

/** Bells that the cat has dropped in a shop. A tap on one collects them all. */
export class WidgetLuckyBell extends Script {
  /**
   * Adds new bells. Removes all bells if `places` is empty, or while the platform must hide purchases. Never removes
   * single bells, since the player collects all of them at once.
   */
  show(building: number, places: readonly number[]): void {
    const { owner } = this;
    clock.clearAll(this);
    if (places.length === 0 || gameHooks.hideRecharge()) {
      for (const bell of owner.children.filter(({ name }) => name.startsWith(BELL))) bell.destroy();
      return;
    }
    for (const [turn, id] of [...new Set(places)].entries()) {
      if (!owner.getChildByName(BELL + id)) clock.frameOnce(turn + 1, this, () => this.put(building, id));
    }
  }

  private put(building: number, id: number): void {
    const row = LuckyCatRefMgr.it.getBellPosRef(id);
    if (!row) return;
    const [x = 0, y = 0] = row.posInfo.split(',').map(Number);
    const bell = this.owner.addChild(new Image());
    bell.name = BELL + id;
    bell.skin = 'ui/industry/zcm_02_1.png';
    bell.anchorX = 0.5;
    bell.anchorY = 0.5;
    bell.mouseEnabled = true;
    bell.pos(x, y);
    bell.on('click', this, () => submit(this.owner, () => LuckyCatProxy.re.sendBuildingBellReward(building)));
  }

  override onDestroy(): void {
    clock.clearAll(this);
  }
}
