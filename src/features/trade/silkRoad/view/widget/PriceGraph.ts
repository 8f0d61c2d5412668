/*
 * Turns a good's prices into points and draws them in `box` as a line chart. The nine labels of
 * the layout give the horizontal positions, `imgBottom` and `imgTop` the vertical range. `show`
 * clears the old drawing, then adds the lines, and after them the dots and texts through `mark`
 * and `write`.
 */
import { Image } from '#engine/ui/Image';
import { Label } from '#engine/ui/Label';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdSilkRoadBasePriceInfo } from '#protocol/net';
import { PriceGraphUI } from '#ui/silkRoad/widget/PriceGraph';
import { SilkRoadRefMgr } from '../../SilkRoadRefMgr';
import { currentPriceIndex, parsePriceHours, priceRange } from '../../TradeRules';

const LINE = 'ui/silkRoad/sczl_img_24.png';
const [DOT, DOT_NOW] = ['ui/silkRoad/sczl_img_23_1.png', 'ui/silkRoad/sczl_img_23.png'];
const [SIZE, SIZE_NOW, THICK] = [20, 34, 6];
const [PRICE, PRICE_NOW] = [
  { fontSize: 24, color: '#8d7239' },
  { fontSize: 29, color: '#ff7800' },
];

/** Chart of a good's base price during the day. */
export class PriceGraph extends PriceGraphUI {
  private get labels(): readonly Label[] {
    return [this.lbl0, this.lbl1, this.lbl2, this.lbl3, this.lbl4, this.lbl5, this.lbl6, this.lbl7, this.lbl8];
  }

  /** Draws up to nine prices of the day as points, connected by lines. */
  show(good: number, prices: readonly CmdSilkRoadBasePriceInfo[]): void {
    const { box, imgBottom, imgTop, labels } = this;
    const hours = parsePriceHours(SilkRoadRefMgr.it.getConfigRef().basePriceRefreshTime);
    for (const [i, label] of labels.entries()) label.text = i in hours ? `${hours[i]}:00` : '';
    const [low, high] = priceRange(SilkRoadRefMgr.it.getItemRef(good)?.basePrice ?? '');
    // If the good's price is fixed, draw it at half the height of the chart.
    const heightOf = (price: number): number => (high > low ? (price - low) / (high - low) : 0.5);
    // `sort` works in place, so the prices are copied first. They must be in order of hour because
    // the i-th price is placed at the i-th label. With a range of 100 to 300, a price of 150 lies
    // at a quarter of the height: if the bottom is at 400 and the top at 200, y is 350.
    const points = [...prices]
      .sort((a, b) => a.hour - b.hour)
      .slice(0, labels.length)
      .map(({ basePrice }, i) => ({
        price: basePrice,
        x: labels[i]!.x,
        y: imgBottom.y + heightOf(basePrice) * (imgTop.y - imgBottom.y),
      }));
    const now = currentPriceIndex(hours.slice(0, labels.length), TimerUtils.getNowZeroPoint(), TimerUtils.serverTime);
    box.destroyChildren();
    for (const [i, { x, y }] of points.entries()) {
      const next = points[i + 1];
      if (!next) break;
      const [dx, dy] = [next.x - x, next.y - y];
      const line = Object.assign(new Image(), { skin: LINE, width: Math.hypot(dx, dy), height: THICK });
      // The line starts at the point and turns around the middle of its left edge. For dx 30 and
      // dy -40, it is 50 pixels long and rises at about 53 degrees.
      box.addChild(Object.assign(line, { anchorY: 0.5, rotation: (Math.atan(dy / dx) * 180) / Math.PI })).pos(x, y);
    }
    for (const [i, point] of points.entries()) this.mark(point, i === now);
  }

  private mark({ price, x, y }: { price: number; x: number; y: number }, isNow: boolean): void {
    const size = isNow ? SIZE_NOW : SIZE;
    const dot = Object.assign(new Image(), { skin: isNow ? DOT_NOW : DOT, width: size, height: size });
    this.box.addChild(Object.assign(dot, { anchorX: 0.5, anchorY: 0.5 })).pos(x, y);
    // An `anchorY` of 1 puts the text's bottom edge at y, so the price stands 2 pixels above the
    // dot.
    this.write(`${price}`, isNow ? PRICE_NOW : PRICE, x, y - size / 2 - 2, 1);
    if (isNow) this.write(Language.w109, { ...PRICE_NOW, fontSize: PRICE.fontSize }, x, y + size / 2, 0);
  }

  private write(text: string, style: typeof PRICE, x: number, y: number, anchorY: number): void {
    const label = Object.assign(new Label(), { role: 'note', text, anchorX: 0.5, anchorY, ...style });
    this.box.addChild(label).pos(x, y);
  }
}
