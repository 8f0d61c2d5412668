import { colour } from '#assets/art/tokens';
import { VehicleRefitRowUI } from '#ui/vehicle/item/VehicleRefitRow';

/** Data of a list row: a group of attributes (business, attack or health) and its refit bonus. */
export interface RefitRow {
  readonly name: string;
  readonly icon: string;
  /** Current bonus in percent. */
  readonly now: number;
  /** Newly drawn bonus in percent; undefined if there is no drawn result to confirm. */
  readonly next: number | undefined;
  readonly isLocked: boolean;
  lock(): void;
}

/** Highest bonus that a refit can give, in percent. The progress bar is full at this value. */
export const MAX_REFIT_PERCENT = 150;
const UNLOCKED_ALPHA = 0.3;

/** List row with the refit (random bonus) of an attribute group, beside the newly drawn bonus to confirm. */
export class VehicleRefitRow extends VehicleRefitRowUI {
  set dataSource(row: RefitRow) {
    this.show(row);
  }

  private show({ name, icon, now, next, isLocked, lock }: RefitRow): void {
    const { pb, boxNew, pbNew, lbNew, imgArrow, imgLock } = this;
    this.imgIcon.skin = icon;
    this.lbNow.text = `${name} ${now}%`;
    pb.value = now / MAX_REFIT_PERCENT;
    pb.width = next === undefined ? 480 : 220;
    boxNew.visible = next !== undefined;
    pbNew.value = (next ?? 0) / MAX_REFIT_PERCENT;
    lbNew.text = `${next}%`;
    const rise = (next ?? 0) - now;
    lbNew.color = rise < 0 ? colour.bad : colour.good;
    imgArrow.visible = rise !== 0;
    imgArrow.gray = rise < 0;
    imgArrow.rotation = rise < 0 ? 180 : 0;
    imgLock.alpha = isLocked ? 1 : UNLOCKED_ALPHA;
    this.btnLock.clickHandler = lock;
  }
}
