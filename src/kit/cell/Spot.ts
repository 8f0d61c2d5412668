import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { GlowFilter } from '#engine/GlowFilter';
import type { PointerEvent } from '#engine/Stage';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { SpotUI } from '#ui/frame/spot';

/** Minimum height of the notice that shows why a `Spot` is locked: one line of text. */
const MIN_NOTICE_HEIGHT = 38;
const GLOW = { colour: '#ffdfa2', blur: 40 };

/** Destination of a `Spot`, a part of a scene that players can tap, such as a building. */
export interface SpotTarget {
  enter(tap: PointerEvent): void;
  /**
   * Returns the reason why the destination is locked, or an empty text if it is open. Omit this function if the
   * destination is never locked.
   */
  closed?(): string;
  /** Handles a tap while the destination is locked. By default, a tip shows the reason. */
  refuse?(tap: PointerEvent): void;
  /** Path of the spot's red dot in the tree of badges (see `RPPathMgr`). Hidden while the destination is locked. */
  readonly badge?: string;
}

/** Creates a destination for a `Spot`: the main view of a game feature. */
export const featureTarget = (fnId: number, badge = RPPathMgr.prePath(fnId)): SpotTarget => ({
  enter: (tap) => void GetWayMgr.it.pushMediatorOfId(fnId, undefined, tap),
  closed: () => gameHooks.functionClosed(fnId),
  badge,
});

/** Tappable part of a scene, such as a building, that opens a view. While locked, shows the reason. */
export class Spot extends SpotUI {
  private glow: GlowFilter | null = null;
  private door: SpotTarget | null = null;

  constructor() {
    super();
    this.on('mousedown', this, this.press);
    for (const type of ['mouseup', 'mouseout']) this.on(type, this, this.release);
  }

  /**
   * Sets the destination that a tap opens. Call `refresh` afterwards, and whenever the destination may have been locked
   * or unlocked.
   */
  leadTo(door: SpotTarget): void {
    this.door = door;
    this.clickHandler = (tap) => {
      const reason = door.closed?.();
      if (!reason) door.enter(tap);
      else if (door.refuse) door.refuse(tap);
      else gameHooks.showTips(reason);
    };
  }

  /** Updates the spot's badge, and shows why the spot is locked. Returns this reason, or "" if it isn't locked. */
  refresh(): string {
    const { badge } = this.door!;
    const reason = this.door!.closed?.() ?? '';
    this.imgClosed.visible = reason !== '';
    this.lbClosed.text = reason;
    this.imgClosed.height = Math.max(MIN_NOTICE_HEIGHT, this.lbClosed.height + 8);
    if (badge && reason) RPMgr.removeNode(badge, false, this.imgPlate);
    else if (badge) RPMgr.setNode(this.imgPlate, badge);
    return reason;
  }

  private press(): void {
    this.release();
    this.glow = new GlowFilter(GLOW.colour, GLOW.blur);
    this.imgSpot.filters = [this.glow];
  }

  private release(): void {
    if (!this.glow) return;
    this.imgSpot.filters = [];
    this.glow.destroy();
    this.glow = null;
  }

  protected override onDestroy(): void {
    this.glow?.destroy();
  }
}
