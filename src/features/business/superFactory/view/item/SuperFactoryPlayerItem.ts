import { GlobalData } from '#data/player/GlobalData';
import { Animation } from '#engine/ani/Animation';
import { clearTweens, tween } from '#engine/Tween';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { pushView } from '#kit/view/tap';
import { SuperFactoryPlayerItemUI } from '#ui/superFactory/item/SuperFactoryPlayerItem';
import type { SuperFactoryPlunderInfoVO } from '../../SuperFactoryInfoVO';
import { SuperFactoryUtil } from '../../SuperFactoryUtil';

/** Colours of a player's name, from the easiest to the hardest raid. `PEOPLE`: number of different figures. */
const COLOURS = ['#41b361', '#429ed9', '#9c6cf8', '#ff5c55'];
const PEOPLE = 15;
const STEPS = 4;
const STEP_MS = 220;
const SCALE = 1.2;
/** Milliseconds to cross the whole road. Players start at x = `BEFORE` and stop `BEYOND` pixels after its end. */
const CROSSING = 15_000;
const BEFORE = -30;
const BEYOND = 10;

/** Player who walks past the factories. A tap opens the raid on this player's production. */
export class SuperFactoryPlayerItem extends SuperFactoryPlayerItemUI {
  private readonly figure = this.boxBlink.addChild(new Animation());
  private target!: SuperFactoryPlunderInfoVO;
  private factory = 0;
  isWalking = false;

  constructor() {
    super();
    this.figure.scale(SCALE);
    this.figure.interval = STEP_MS;
    this.on('click', this, this.tap);
  }

  setData(target: SuperFactoryPlunderInfoVO, factory: number): void {
    this.target = target;
    this.factory = factory;
    const skin = `zc_${String((target.playerId % PEOPLE) + 1).padStart(2, '0')}`;
    const folder = `effect/mainLittlePeople/${skin}/${skin}-move`;
    this.figure.images = Array.from({ length: STEPS }, (_, i) => `${folder}_${i}.png`);
    this.figure.play(0, true);
    this.labName.text = target.name;
    this.labName.color = COLOURS[target.superFactoryPlunderRewardRef().refId - 1] ?? COLOURS[0]!;
  }

  /** Walks from the current position to the end of the road, then calls `done`. */
  initAnimation(width: number, done: () => void): void {
    this.walk(width, (CROSSING / width) * (width - this.x), done);
  }

  /** Walks the whole road from its start at a slow, random speed, then calls `done`. */
  randomAnimation(width: number, done: () => void): void {
    this.x = BEFORE;
    this.walk(width, MathUtil.randomInt(18_000, 30_000), done);
  }

  /** Walks the road in a loop until `clearTime` is called. */
  setTime(width: number): void {
    const again = (): void => {
      this.x = BEFORE;
      this.walk(width, MathUtil.randomInt(10_000, 20_000), again);
    };
    this.initAnimation(width, again);
  }

  clearTime(): void {
    this.isWalking = false;
    clearTweens(this);
  }

  private walk(width: number, ms: number, done: () => void): void {
    const arrive = (): void => {
      this.isWalking = false;
      done();
    };
    this.isWalking = true;
    tween(this, { x: width + BEYOND }, ms, { replace: true, done: arrive });
  }

  private tap(): void {
    if (this.target.playerId === GlobalData.player.playerId) gameHooks.showTips(Language.x30);
    else if (SuperFactoryUtil.plundersLeft === 0) gameHooks.showTips(Language.x29);
    else pushView(this, 'SuperFactoryPlunderDialog', [this.target, this.factory]);
  }
}
