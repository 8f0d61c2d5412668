import { getAngle3 } from '#framework/util/geometry';
import { ZodiacPointItemUI } from '#ui/zodiac/item/ZodiacPointItem';
import { ZodiacMgr } from '../../ZodiacMgr';
import type { ZodiacPointRef } from '../../ZodiacRefs';
import { ZodiacLine } from './ZodiacLine';
import { ZodiacPointView } from './ZodiacPointView';

/** Star at its position in a constellation, with the line to the next star. */
export class ZodiacPointItem extends ZodiacPointItemUI {
  private point: ZodiacPointRef | null = null;
  private star: ZodiacPointView | null = null;
  private joint: ZodiacLine | null = null;

  constructor(private readonly country: number) {
    super();
  }

  get dataSource(): ZodiacPointRef | null {
    return this.point;
  }
  set dataSource(point: ZodiacPointRef | null) {
    this.point = point;
  }

  initContent(): void {
    const { point, country } = this;
    if (!point) return;
    const [x = 0, y = 0] = point.pos;
    this.pos(x, y);
    this.boxCell.removeChildren();
    this.boxLine.removeChildren();
    this.join(point);
    this.star ??= new ZodiacPointView(country, point.type);
    this.boxCell.addChild(this.star);
    this.star.state = this.state;
    this.star.updateLv(this.level, this.isMax);
  }

  private join({ refId, pos: [x = 0, y = 0] }: ZodiacPointRef): void {
    const next = ZodiacMgr.it.getZodiacPointRef(refId, this.nextId);
    if (!next) return;
    const [toX = 0, toY = 0] = next.pos;
    this.joint ??= new ZodiacLine(this.country);
    this.joint.width = Math.hypot(toX - x, toY - y);
    this.joint.rotation = getAngle3({ x, y }, { x: toX, y: toY });
    if (this.nextLevel > 0) this.joint.isActive();
    else this.joint.notActive();
    this.boxLine.addChild(this.joint);
  }

  private get nextId(): number {
    return this.point?.nextPointRefId[0] ?? 0;
  }

  get level(): number {
    return this.point ? ZodiacMgr.it.getPointLevel(this.point.refId, this.point.pointRefId) : 0;
  }
  get nextLevel(): number {
    return this.point ? ZodiacMgr.it.getPointLevel(this.point.refId, this.nextId) : 0;
  }
  get isMax(): boolean {
    return this.point !== null && ZodiacMgr.it.rules.cost(this.point) === '';
  }
  /** Whether the star is unlocked and below its highest level. Doesn't check if the player can pay for an upgrade. */
  get canUp(): boolean {
    return this.point !== null && !this.isMax && ZodiacMgr.it.rules.isReached(this.point);
  }
  get state(): 0 | 1 {
    return this.level > 0 ? 1 : 0;
  }

  set select(on: boolean) {
    if (this.star) this.star.select = on;
  }
}
