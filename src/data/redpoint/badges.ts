import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { type Name, onAny as whenever } from '#framework/facade/EventMap';
import { SocketMgr } from '#framework/net/SocketMgr';
import { RPBaseCtrl, type RPCtrlCollectVO } from './RPBaseCtrl';
import { RPMgr } from './RPMgr';
import { RPPathMgr } from './RPPathMgr';
import type { eRpSkinType } from './RPTree';

/** Whether a badge is lit, or how many things wait; or by key, for a list of things that have one each. */
type Light = boolean | number | Readonly<Record<string | number, boolean>>;

/** By whole paths, where a feature keeps a list of those. */
type Lights = Iterable<readonly [path: string, isLit: boolean]>;

interface Declared {
  /** The function that the badges lead to; while it is closed they are out. Function 0 is always open. */
  readonly fnId: number;
  /** The function on whose page they stand, and call from there whatever the table of functions says. */
  readonly within?: number;
  /** Where they hang in the tree, when that is not below the function. */
  readonly below?: () => string;
  /** News after which they are looked at again: answers, broadcasts, events, saved values, activities that end. */
  readonly on?: readonly Name[];
  /** Items, and kinds of items, whose count matters. */
  readonly items?: readonly number[];
  readonly itemTypes?: readonly number[];
  /** Any change of the bag matters. */
  readonly bag?: boolean;
  readonly everySecond?: boolean;
  /** The picture of its badges, when that is not the plain dot. */
  readonly skin?: eRpSkinType;
  /** By the last part of its path; "" is the function's own badge. Or one function for all, by whole paths. */
  readonly lights: Readonly<Record<string | number, () => Light | Promise<Light>>> | (() => Lights);
}

/** The badges of a feature, declared: when to look, and what lights them. */
export class Badges extends RPBaseCtrl {
  private readonly all = this.checker(this.declared.fnId, () => this.look());

  constructor(private readonly declared: Declared) {
    super();
  }

  /** Where a badge hangs: for the control that wears it. */
  path(...steps: readonly (string | number)[]): string {
    const { fnId, within, below } = this.declared;
    const own = within ? RPPathMgr.p2(RPPathMgr.prePath(within), RPPathMgr.fnId(fnId)) : RPPathMgr.prePath(fnId);
    const start = below?.() ?? own;
    return steps.filter((step) => step !== '').reduce<string>((path, step) => RPPathMgr.p2(path, step), start);
  }

  /** At once: somebody looks at a screen that wears them. */
  check(): void {
    this.all.check();
  }

  override init(): void {
    const { on: names = [], everySecond } = this.declared;
    AppFacade.it.listen(this, whenever(names, this.throttle));
    // At once: where frames are few, a delay would begin anew before it ends.
    if (everySecond) clock.loop(Second, this, this.check);
    super.init();
  }

  override stop(): void {
    AppFacade.it.news.release(this);
    clock.clearAll(this);
    super.stop();
  }

  override collect(): RPCtrlCollectVO {
    const { items = [], itemTypes = [], bag } = this.declared;
    const look = (): void => this.throttle();
    const each = (keys: readonly number[]) => Object.fromEntries(keys.map((key) => [key, look]));
    return { ...super.collect(), items: each(items), itemTypes: each(itemTypes), ...(bag && { bag: look }) };
  }

  private async look(): Promise<void> {
    const { lights, skin } = this.declared;
    const ext = skin === undefined ? undefined : { skinType: skin };
    if (typeof lights === 'function') {
      for (const [path, isLit] of lights()) this.toggle(isLit, path, ext);
      return;
    }
    for (const [key, isLit] of Object.entries(lights)) {
      // Whatever it has to ask first, nobody tapped for it.
      const answer = SocketMgr.it.quietly(isLit);
      const light = answer instanceof Promise ? await answer : answer;
      if (typeof light === 'boolean') this.toggle(light, this.path(key), ext);
      else if (typeof light === 'number') RPMgr.numVO.set(this.path(key), light, ext);
      else for (const [inner, isOn] of Object.entries(light)) this.toggle(isOn, this.path(key, inner), ext);
    }
  }
}

export const badges = (declared: Declared): Badges => new Badges(declared);
