import { ItemUtils } from '#data/item/ItemUtils';
import { GlowFilter } from '#engine/GlowFilter';
import type { PointerEvent } from '#engine/Stage';
import { tween } from '#engine/Tween';
import { PathUtil } from '#framework/util/PathUtil';
import { pushView } from '#kit/view/tap';
import { CityItemUI } from '#ui/silkRoad/item/CityItem';
import { SilkRoadProxy } from '../../SilkRoadProxy';
import { type SilkRoadCityRef, SilkRoadRefMgr } from '../../SilkRoadRefMgr';
import { SilkRoadUtil } from '../../SilkRoadUtil';

const GLOW = { colour: '#ffdd53', blur: 20 };
/** Pixels by which the touch area extends beyond the small price button on each side. */
const TOUCH_MARGIN = 17;
const [LOW, HIGH, BOB_MS] = [64, 54, 500];

/** Town on the map. Shows the energy cost of travelling there, or a marker if the caravan is in this town. */
export class SilkRoadCityItem extends CityItemUI {
  override $varName = 'SilkRoadCityItem';
  private glow: GlowFilter | null = null;

  constructor(readonly city: SilkRoadCityRef) {
    super();
    this.lbName.text = city.name;
    this.imgCity.skin = PathUtil.getSilkRoadTown(city.cityId);
    const { width, height } = this.btn;
    const contains = (x: number, y: number) =>
      x >= -TOUCH_MARGIN && x < width + TOUCH_MARGIN && y >= -TOUCH_MARGIN && y < height + TOUCH_MARGIN;
    this.btn.hitArea = { contains };
    this.btn.clickHandler = (tap: PointerEvent) => {
      tap.stopPropagation();
      pushView(this.btn, 'PriceDialog', [city.cityId]);
    };
    this.update();
  }

  update(): void {
    const here = SilkRoadProxy.re.getCurCity();
    const isHere = here === this.city.cityId;
    const [cost] = ItemUtils.design2itemList(SilkRoadRefMgr.it.getMoveRef(here, this.city.cityId)?.moveCost);
    this.boxCur.visible = isHere;
    this.imgTips.visible = isHere && SilkRoadUtil.getRoom() > 0;
    this.boxOther.visible = !isHere && cost !== undefined;
    this.imgCost.skin = cost?.getItemIcon() ?? '';
    this.lblCost.text = `${cost?.count ?? ''}`;
    if (isHere !== this.imgPoint.visible) this.mark(isHere);
  }

  private mark(isHere: boolean): void {
    this.imgPoint.visible = isHere;
    this.glow?.destroy();
    this.glow = isHere ? new GlowFilter(GLOW.colour, GLOW.blur) : null;
    this.imgCity.filters = this.glow ? [this.glow] : [];
    if (isHere) this.bob(HIGH);
  }

  private bob(y: number): void {
    if (!this.imgPoint.visible) return;
    tween(this.imgPoint, { y }, BOB_MS, { replace: true, done: () => this.bob(y === HIGH ? LOW : HIGH) });
  }

  protected override onDestroy(): void {
    this.glow?.destroy();
  }
}
