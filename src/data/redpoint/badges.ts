import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { type Name, onAny as whenever } from '#framework/facade/EventMap';
import { SocketMgr } from '#framework/net/SocketMgr';
import { RPBaseCtrl, type RPCtrlCollectVO } from './RPBaseCtrl';
import { RPMgr } from './RPMgr';
import { RPPathMgr } from './RPPathMgr';
import type { eRpSkinType } from './RPTree';

/**
 * State of a badge: whether it is visible, or the number on it. A record contains the states of several badges by key,
 * e.g. for the rows of a list.
 */
type BadgeState = boolean | number | Readonly<Record<string | number, boolean>>;

/** States of several badges: pairs of a full badge path and whether that badge is visible. */
type BadgeStatesByPath = Iterable<readonly [path: string, isLit: boolean]>;

interface BadgeDeclaration {
  /**
   * Id of the game feature that the badges belong to. While the feature is locked, its badges aren't checked. 0 = no
   * such feature.
   */
  readonly fnId: number;
  /** Id of the parent feature, whose icon also shows these badges. Default: the parent in `FunctionOpenRef`. */
  readonly within?: number;
  /** Returns the path below which all badges of this declaration are. Default: the path of the game feature. */
  readonly below?: () => string;
  /** Events after which the badges are checked again, such as responses and broadcasts. */
  readonly on?: readonly Name[];
  /**
   * Ids of items that affect the badges: when their count changes, the badges are checked again. `itemTypes` does the
   * same for whole item types.
   */
  readonly items?: readonly number[];
  readonly itemTypes?: readonly number[];
  /** If true, the badges are checked again after every change of the bag. */
  readonly bag?: boolean;
  readonly everySecond?: boolean;
  /** Picture of the badges. Default: a plain dot. */
  readonly skin?: eRpSkinType;
  /**
   * Functions that return the state of a badge, by the last step of the badge's path. "" is the badge of the game
   * feature itself. Or a single function that returns the states of all badges, by full path.
   */
  readonly lights:
    | Readonly<Record<string | number, () => BadgeState | Promise<BadgeState>>>
    | (() => BadgeStatesByPath);
}

/** Badge controller of a game feature, created from a declaration of when each badge is visible. */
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
    // Call `check` directly. `throttle` waits 16 frames, which can take over a second on a slow device. The next call
    // would restart the wait, so the check would never run.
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
      // Functions in `lights` may send requests to the server. Don't show the loading overlay for them.
      const answer = SocketMgr.it.quietly(isLit);
      const light = answer instanceof Promise ? await answer : answer;
      if (typeof light === 'boolean') this.toggle(light, this.path(key), ext);
      else if (typeof light === 'number') RPMgr.numVO.set(this.path(key), light, ext);
      else for (const [inner, isOn] of Object.entries(light)) this.toggle(isOn, this.path(key, inner), ext);
    }
  }
}

/** Creates the badge controller of a game feature. `declared` says when each badge is visible. */
export const badges = (declared: BadgeDeclaration): Badges => new Badges(declared);
