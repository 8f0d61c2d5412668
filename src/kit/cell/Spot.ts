import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { GlowFilter } from '#engine/GlowFilter';
import type { PointerEvent } from '#engine/Stage';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { SpotUI } from '#ui/frame/spot';

/** Of the strip that says why it is closed. */
const ONE_LINE = 38;
const GLOW = { colour: '#ffdfa2', blur: 40 };

/** Where a place leads. */
export interface Door {
  enter(tap: PointerEvent): void;
  /** Why nobody gets in; nothing while it is open. Without it, it always is. */
  closed?(): string;
  /** Tells more than that reason. */
  refuse?(tap: PointerEvent): void;
  /** The path of the badge that an open one wears. */
  readonly badge?: string;
}

export const doorTo = (fnId: number, badge = RPPathMgr.prePath(fnId)): Door => ({
  enter: (tap) => void GetWayMgr.it.pushMediatorOfId(fnId, undefined, tap),
  closed: () => gameHooks.functionClosed(fnId),
  badge,
});

/** A place on a picture: it lights up under the finger, and says why it is closed. */
export class Spot extends SpotUI {
  private glow: GlowFilter | null = null;
  private door: Door | null = null;

  constructor() {
    super();
    this.on('mousedown', this, this.press);
    for (const type of ['mouseup', 'mouseout']) this.on(type, this, this.release);
  }

  /** A tap goes in, or tells why not. Its view calls `refresh` when it may have opened or closed. */
  leadTo(door: Door): void {
    this.door = door;
    this.clickHandler = (tap) => {
      const reason = door.closed?.();
      if (!reason) door.enter(tap);
      else if (door.refuse) door.refuse(tap);
      else gameHooks.showTips(reason);
    };
  }

  /** Why it is closed: that stands over the door, too. */
  refresh(): string {
    const { badge } = this.door!;
    const reason = this.door!.closed?.() ?? '';
    this.imgClosed.visible = reason !== '';
    this.lbClosed.text = reason;
    this.imgClosed.height = Math.max(ONE_LINE, this.lbClosed.height + 8);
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
