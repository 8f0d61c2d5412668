import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { PointerEvent } from '#engine/Stage';
import { fullAttributeName } from '#features/partners/fight/attributes';
import { eITEM_SHOW_COUNT_TYPE } from '#framework/enums/items';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TalentItemUseItem1UI } from '#ui/talent/training/TalentItemUseItem1';
import { TalentItemBaseUse } from './TalentItemBaseUse';

/** List item of `TalentTrainingDialog`: a training item, with a button to use the item or to get more. */
export class TalentItemUseItem1 extends TalentItemUseItem1UI {
  private readonly rule = new TalentItemBaseUse();

  constructor() {
    super();
    this.viewItem.showCountType = eITEM_SHOW_COUNT_TYPE.bagNum;
    for (const button of [this.btnUse, this.btnGet]) {
      button.clickHandler = (tap: PointerEvent) => this.rule.use(tap);
    }
  }

  set dataSource(row: readonly [talent: number, item: number, attribute: number]) {
    this.setData(...row);
  }

  setData(talent: number, item: number, attribute: number): void {
    const vo = new ItemVO(item);
    this.rule.setData(item, talent, attribute);
    this.viewItem.setData(vo);
    this.lbName.text = vo.itemName;
    this.lbName.color = vo.orderColor;
    this.lbDesc.text = StringUtil.format(Language.p750, vo.useEffect.split('_')[1], fullAttributeName(attribute));
    const isThere = vo.getBagCount() > 0;
    this.btnUse.visible = isThere;
    this.btnGet.visible = !isThere;
    // A gray button still reacts to taps: it shows the partner level that allows more training.
    this.btnUse.gray = !this.rule.isUse();
    RPMgr.setIcon(isThere && this.rule.isUse(), this.btnUse);
  }
}
