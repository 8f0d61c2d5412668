import type { PointerEvent } from '#engine/Stage';
import { SysLog } from '#framework/log/loggers';
import { PathUtil } from '#framework/util/PathUtil';
import { ZodiacTabItemUI } from '#ui/zodiac/item/ZodiacTabItem';
import { ZodiacMgr } from '../../ZodiacMgr';
import type { ZodiacPointRef } from '../../ZodiacRefs';
import type { ZodiacVO } from '../../ZodiacVO';
import { ZodiacPointItem } from './ZodiacPointItem';

/** Shows a constellation with its stars. One star is always selected. */
export class ZodiacTabItem extends ZodiacTabItemUI {
  clickCallBack: ((point: ZodiacPointRef) => void) | null = null;
  private constellation: ZodiacVO | null = null;
  private stars: readonly ZodiacPointItem[] = [];

  constructor() {
    super();
    this.on('click', this, ({ stageX, stageY }: PointerEvent) => {
      if (!ZodiacMgr.it.showTestPoint) return;
      const { x, y } = this.boxPoints.globalToLocal({ x: stageX, y: stageY });
      SysLog.info(`[${Math.round(x)},${Math.round(y)}]`);
    });
  }

  get dataSource(): ZodiacVO | null {
    return this.constellation;
  }
  /** Shows a constellation, and selects the last star that can be upgraded. If there is none, selects the last star. */
  set dataSource(constellation: ZodiacVO | null) {
    this.constellation = constellation;
    if (!constellation) return;
    this.imgBg.skin = PathUtil.getZodiacIcon(constellation.icon);
    this.boxPoints.destroyChildren();
    this.stars = constellation.pointsRef.map((point) => {
      const star = new ZodiacPointItem(constellation.country);
      star.dataSource = point;
      star.on('click', this, () => this.choose(point));
      star.initContent();
      this.boxPoints.addChild(star);
      return star;
    });
    const wanted = this.stars.findLast(({ canUp }) => canUp) ?? this.stars.at(-1);
    if (wanted?.dataSource) this.choose(wanted.dataSource);
  }

  private choose(point: ZodiacPointRef): void {
    this.clickCallBack?.(point);
    for (const star of this.stars) star.select = star.dataSource === point;
  }
}
