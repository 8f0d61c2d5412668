import { ease } from '#engine/ease';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { tween } from '#engine/Tween';
import { Utils } from '#framework/util/Utils';
import { CaravanUI } from '#ui/silkRoad/widget/Caravan';
import { roadBetween } from '../../road';
import { SilkRoadProxy } from '../../SilkRoadProxy';
import { SilkRoadRefMgr } from '../../SilkRoadRefMgr';
import { SilkRoadUtil } from '../../SilkRoadUtil';
import { findProducerCity } from '../../TradeRules';

const CAMELS = 'effect/silkRoad/luotuo.sk';
const [STANDING, WALKING] = ['shangdui_idle', 'shangdui_move'];
/** Pictures of the bales that the camels carry, by the id of the town that made the goods. */
const BALES = [
  'ui/silkRoad/bale-1.png',
  'ui/silkRoad/bale-2.png',
  'ui/silkRoad/bale-3.png',
  'ui/silkRoad/bale-4.png',
  'ui/silkRoad/bale-5.png',
  'ui/silkRoad/bale-6.png',
] as const;
const PAUSE_MS = 500;
/** Walking speed of the caravan, in pixels per millisecond. */
const SPEED = 0.5;

/** The player's camels on the map. Their bales have the colours of the towns that made the goods. */
export class Caravan extends CaravanUI {
  private readonly camels = this.boxCamels.addChild(new Skeleton()).load(CAMELS, null, false);

  constructor() {
    super();
    this.look(-1);
    this.camels.play(STANDING, true);
  }

  /** Shows the cargo: the fuller the caravan, the more bales. */
  load(): void {
    const { re } = SilkRoadProxy;
    const goods = re.getItems(true);
    const bales = [this.bale1, this.bale2, this.bale3, this.bale4, this.bale5, this.bale6];
    const shown = Math.ceil((bales.length * re.getItemCount()) / SilkRoadUtil.getTotal());
    for (const [i, bale] of bales.entries()) {
      const good = goods[Math.floor((i * goods.length) / Math.max(1, shown))];
      bale.visible = i < shown && good !== undefined;
      const town = good && findProducerCity(SilkRoadRefMgr.it.getCityRefs(), good.itemRefId);
      if (town) bale.skin = BALES[town.cityId - 1] ?? BALES[0];
    }
  }

  rest(city: number): void {
    const [[x, y] = [0, 0]] = roadBetween(city, city);
    this.pos(x, y);
  }

  /**
   * Moves the caravan from one town to another. The promise resolves on arrival, or never if the view closes before.
   */
  async walk(from: number, to: number): Promise<void> {
    const [first, ...way] = roadBetween(from, to);
    await this.glide(first!, PAUSE_MS);
    await Utils.sleep(PAUSE_MS, this);
    this.camels.play(WALKING, true);
    for (const [x, y] of way) {
      this.look(x > this.x ? -1 : 1);
      await this.glide([x, y], Math.hypot(x - this.x, y - this.y) / SPEED);
    }
    this.look(1);
    this.camels.play(STANDING, true);
  }

  /** Turns the caravan: 1 faces left, -1 faces right. */
  private look(way: 1 | -1): void {
    this.scaleX = way * this.scaleY;
  }

  private glide([x, y]: readonly [number, number], ms: number): Promise<void> {
    return new Promise((done) => tween(this, { x, y }, ms, { ease: ease.linear, done, replace: true }));
  }
}
