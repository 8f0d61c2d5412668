import { colour } from '#assets/art/tokens';
import { VehicleRefitRowUI } from '#ui/vehicle/item/VehicleRefitRow';

/** One of the three things that a refit adds to. */
export interface RefitRow {
  readonly name: string;
  readonly icon: string;
  /** Percent. */
  readonly now: number;
  /** What was drawn for it; nothing without a draw. */
  readonly next: number | undefined;
  readonly isLocked: boolean;
  lock(): void;
}

/** Percent at which a bar is full. */
export const FULL = 150;
const UNLOCKED = 0.3;

export class VehicleRefitRow extends VehicleRefitRowUI {
  set dataSource(row: RefitRow) {
    this.show(row);
  }

  private show({ name, icon, now, next, isLocked, lock }: RefitRow): void {
    const { pb, boxNew, pbNew, lbNew, imgArrow, imgLock } = this;
    this.imgIcon.skin = icon;
    this.lbNow.text = `${name} ${now}%`;
    pb.value = now / FULL;
    pb.width = next === undefined ? 480 : 220;
    boxNew.visible = next !== undefined;
    pbNew.value = (next ?? 0) / FULL;
    lbNew.text = `${next}%`;
    const rise = (next ?? 0) - now;
    lbNew.color = rise < 0 ? colour.bad : colour.good;
    imgArrow.visible = rise !== 0;
    imgArrow.gray = rise < 0;
    imgArrow.rotation = rise < 0 ? 180 : 0;
    imgLock.alpha = isLocked ? 1 : UNLOCKED;
    this.btnLock.clickHandler = lock;
  }
}
