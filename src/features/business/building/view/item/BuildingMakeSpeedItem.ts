import { ease } from '#engine/ease';
import { Timeline } from '#engine/Timeline';
import { tween } from '#engine/Tween';
import { Label } from '#engine/ui/Label';
import { ColorConsts } from '#framework/enums/colours';
import { MathUtil } from '#framework/util/MathUtil';
import { LayerMgr } from '#framework/view/LayerMgr';
import { BuildingMakeSpeedItemUI } from '#ui/building/item/BuildingMakeSpeedItem';

const STEPS = 4;
const LINE = 26;
const SHOWN_AT = 200;

/** Animated message about a change of income: drops in, counts from the old to the new value and fades out. */
export class BuildingMakeSpeedItem extends BuildingMakeSpeedItemUI {
  private readonly way = new Timeline();

  setData(before: number, after: number, title: string): void {
    const change = after - before;
    this.lblTitle.text = `${title}:`;
    this.lblChange.text = (change < 0 ? '-' : '+') + MathUtil.brief(Math.abs(change));
    this.lblChange.color = change < 0 ? ColorConsts.RED : ColorConsts.QUALITY_GREEN;
    const numbers = Array.from({ length: STEPS + 1 }, (_, i) => {
      const number = this.boxStrip.addChild(new Label());
      number.role = 'figure';
      number.fontSize = 24;
      number.text = MathUtil.brief(before + (change * i) / STEPS);
      return number.pos(0, i * LINE);
    });
    this.boxWindow.width = Math.max(...numbers.map(({ displayWidth }) => displayWidth));
    this.show();
  }

  private show(): void {
    const { topLayer } = LayerMgr.it;
    topLayer.addChild(this).pos(topLayer.width / 2, topLayer.height / 2);
    this.way
      .to(this, { y: SHOWN_AT }, 500, { ease: ease.bounceOut })
      .to(this.boxStrip, { y: -STEPS * LINE }, 500)
      .play();
    this.timer(1500, () => tween(this, { alpha: 0 }, 1000, { done: () => this.destroy() }));
  }

  protected override onDestroy(): void {
    this.way.destroy();
  }
}
