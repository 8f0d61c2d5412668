import { PathUtil } from '#framework/util/PathUtil';
import { CommonTimelimitUI } from '#ui/kit/item/CommonTimelimit';

type Tier = readonly [skin: string, stroke: string];

const BEST: Tier = [PathUtil.getCommonIcon('com_img_zk03'), '#ee6b67'];
const GOOD: Tier = [PathUtil.getCommonIcon('com_img_zk02'), '#dd7a5f'];
const SMALL: Tier = [PathUtil.getCommonIcon('com_img_zk01'), '#74bcb1'];

/** Discount tag. Shows the reduced price in tenths of the full price: 7 means a discount of 30%. */
export class CommonTimelimit extends CommonTimelimitUI {
  setData(text: string | number, tier: number): void {
    this.show(text, tier === 1 ? BEST : tier === 2 ? GOOD : SMALL);
  }

  setDiscountData(tenths: number): void {
    this.show(tenths, tenths < 6 ? BEST : tenths <= 7 ? GOOD : SMALL);
  }

  private show(text: string | number, [skin, stroke]: Tier): void {
    this.imgBack.skin = skin;
    this.labNum.text = text;
    this.labNum.strokeColor = stroke;
    this.labCompany.strokeColor = stroke;
  }
}
