import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { type Name, onAny as whenever } from '#framework/facade/EventMap';
import { SocketMgr } from '#framework/net/SocketMgr';
import { RPBaseCtrl, type RPCtrlCollectVO } from './RPBaseCtrl';
import { RPMgr } from './RPMgr';
import { RPPathMgr } from './RPPathMgr';
import type { eRpSkinType } from './RPTree';

/** Whether a badge is visible, or the number that it shows. Or the states of several badges by key, e.g. for a list. */
type BadgeState = boolean | number | Readonly<Record<string | number, boolean>>;

/** States of several badges by full path. */
type BadgeStatesByPath = Iterable<readonly [path: string, isLit: boolean]>;

interface BadgeDeclaration {
  /** Function that the badges belong to. They are hidden while it is locked. 0 = always open. */
  readonly fnId: number;
  /** Parent function in the badge paths, if it isn't the one from the table of functions. */
  readonly within?: number;
  /** Start of the badge paths, if it isn't the path of the function. */
  readonly below?: () => string;
  /** Events that trigger a check: responses, broadcasts, saved values, ends of activities. */
  readonly on?: readonly Name[];
  /** Ids of items whose count matters. `itemTypes` does the same for whole item types. */
  readonly items?: readonly number[];
  readonly itemTypes?: readonly number[];
  /** Checks after every change of the bag. */
  readonly bag?: boolean;
  readonly everySecond?: boolean;
  /** Picture of the badges, if it isn't the plain dot. */
  readonly skin?: eRpSkinType;
  /**
   * Functions that return the state of a badge, by the last step of its path; "" is the function's own badge. Or one
   * function that returns all states by full path.
   */
  readonly lights:
    | Readonly<Record<string | number, () => BadgeState | Promise<BadgeState>>>
    | (() => BadgeStatesByPath);
}

/** Badge controller of a feature, declared by the conditions of its badges and the events that trigger a check. */
export class Badges extends RPBaseCtrl {
  private readonly all = this.checker(this.declared.fnId, () => this.look());

  constructor(private readonly declared: BadgeDeclaration) {
    super();
  }

  /** Full path of a badge, for binding it to a control. */
  path(...steps: readonly (string | number)[]): string {
    const { fnId, within, below } = this.declared;
    const own = within ? RPPathMgr.p2(RPPathMgr.prePath(within), RPPathMgr.fnId(fnId)) : RPPathMgr.prePath(fnId);
    const start = below?.() ?? own;
    return steps.filter((step) => step !== '').reduce<string>((path, step) => RPPathMgr.p2(path, step), start);
  }

  /** Checks the badges immediately, e.g. when a view with them opens. */
  check(): void {
    this.all.check();
  }

  override init(): void {
    const { on: names = [], everySecond } = this.declared;
    AppFacade.it.listen(this, whenever(names, this.throttle));
    // Check without the delay of `throttle`: at low frame rates, it would restart every second before it ends.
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
      // A condition may send requests first. `quietly` sends them without the loading overlay.
      const answer = SocketMgr.it.quietly(isLit);
      const light = answer instanceof Promise ? await answer : answer;
      if (typeof light === 'boolean') this.toggle(light, this.path(key), ext);
      else if (typeof light === 'number') RPMgr.numVO.set(this.path(key), light, ext);
      else for (const [inner, isOn] of Object.entries(light)) this.toggle(isOn, this.path(key, inner), ext);
    }
  }
}

export const badges = (declared: BadgeDeclaration): Badges => new Badges(declared);
