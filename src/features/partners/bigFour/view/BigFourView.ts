import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BigFourViewUI } from '#ui/bigFour/BigFourView';
import { BigFourItemVO } from '../BigFourItemVO';
import { BigFourTalentExchangeRefMgr } from '../BigFourRefs';

const { BIG_FOUR_1, BIG_FOUR_2 } = eCURRENCY_INITIAL_TYPE;

/** Lists the partners that the player can get for one kind of token. `type` (1 or 2) selects the token. */
export class BigFourView extends view(BigFourViewUI, eOpenRefId.bigFour)<readonly [type: number]> {
  protected override listens(): EventHandlers {
    return { [CmdCode.ItemBc]: () => this.ui.itemList.refresh() };
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [type] = this.args;
    this.setTitle(type === 1 ? Language.p836 : Language.w54);
    ui.viewRes.dataSource = type === 1 ? BIG_FOUR_1 : BIG_FOUR_2;
    ui.itemList.array = BigFourTalentExchangeRefMgr.it.getAllRefs(type).map((row) => new BigFourItemVO(row));
  }
}
