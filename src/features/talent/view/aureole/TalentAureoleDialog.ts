import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { TalentAureoleDialogUI } from '#ui/talent/aureole/TalentAureoleDialog';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentProxy } from '../../TalentProxy';
import { TalentAureoleRefMgr } from '../../TalentRefs';
import { showWho } from '../showWho';
import { switchPartner } from '../switchPartner';

/** The light around a partner: each aureole opens when the one before is full. */
export class TalentAureoleDialog extends view(TalentAureoleDialogUI, eOpenRefId.talentAureole)<
  readonly [talent: TalentInfoVO]
> {
  private id = 0;

  protected override listens(): Listens {
    return on([CmdCode.TalentAureoleLevelUp, CmdCode.ItemBc], this.refresh);
  }

  protected override onInitUI(): void {
    const { isAureoleEnable, isAureoleLevelUp } = TalentProxy.re;
    switchPartner(
      this.ui,
      () => this.id,
      (id) => this.show(id),
      ({ talentRefId: id }) => isAureoleEnable(id) && isAureoleLevelUp(id),
    );
  }

  protected override updateUI(): void {
    this.show(this.args[0].talentRefId);
  }

  private show(id: number): void {
    this.id = id;
    const [first] = TalentAureoleRefMgr.it.rowsOf(this.talent.ref.order);
    const [stone] = ItemUtils.design2itemList(first?.cost);
    if (stone) this.ui.viewRes1.dataSource = stone.itemRefId;
    showWho(this.ui, this.talent);
    this.refresh();
  }

  private get talent(): TalentInfoVO {
    return TalentProxy.re.getTalentInfoVO(this.id)!;
  }

  private refresh(): void {
    const { talent } = this;
    const ids = new Set(TalentAureoleRefMgr.it.rowsOf(talent.ref.order).map(({ refId }) => refId));
    this.ui.list.array = [...ids].map((aureole) => [aureole, talent]);
  }
}
