import { ItemUtils } from '#data/item/ItemUtils';
import { getConstantRefNumber } from '#data/ref/constants';
import { CELEBRATION_COST } from '#features/business/marketing/MarketingRules';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { AppFacade } from '#framework/facade/AppFacade';
import { MathUtil } from '#framework/util/MathUtil';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { LabelScrollEffect } from '#kit/effect/LabelScrollEffect';
import { CmdCode } from '#protocol/codes';
import { MarketingIconUI } from '#ui/mainCity/MarketingIcon';

/** Icon with the player's marketing points. Lights up when the player has enough points for a celebration. */
export class MarketingIcon extends MarketingIconUI {
  private points = 0;

  constructor() {
    super();
    AppFacade.it.listen(this, { [CmdCode.ItemBc]: this.update });
    this.update();
  }

  update(): void {
    const points = ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.MARKETING_POINT);
    const before = this.points || points;
    this.points = points;
    const isEnough = points >= CELEBRATION_COST;
    for (const label of [this.txtValue, this.txtValue1]) label.color = isEnough ? '#96ffa2' : '#ffffff';
    this.txtValue.text = MathUtil.brief(points);
    this.txtTotal.text = `/${getConstantRefNumber('maxMarketingPoint')}`;
    this.imgRedPoint.visible = isEnough;
    if (isEnough) EffectHelper.putAtlasEffect('mainCity/marketing', this.boxLight, { x: -9, y: -38 });
    else this.boxLight.destroyChildren();
    if (before !== points) LabelScrollEffect.startVerticalScroll(this.txtValue, this.txtValue1, before, points, 2);
  }

  protected override onDestroy(): void {
    LabelScrollEffect.clearAll(this.txtValue, this.txtValue1);
  }
}
