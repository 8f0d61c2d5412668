import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { TalentAureoleDialogUI } from '#ui/talent/aureole/TalentAureoleDialog';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentProxy } from '../../TalentProxy';
import { TalentAureoleRefMgr } from '../../TalentRefs';
import { PartnerPage } from '../PartnerPage';

/** Lists a partner's aureoles, which give attribute bonuses. An aureole at its highest level unlocks the next. */
export class TalentAureoleDialog extends view(TalentAureoleDialogUI, eOpenRefId.talentAureole, PartnerPage)<
  readonly [talent: TalentInfoVO]
> {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.TalentAureoleLevelUp, CmdCode.ItemBc], this.refresh);
  }

  protected override updateUI(): void {
    this.open(this.args[0].talentRefId);
  }

  protected override fits({ talentRefId: id }: TalentInfoVO): boolean {
    return TalentProxy.re.isAureoleEnable(id) && TalentProxy.re.isAureoleLevelUp(id);
  }

  protected override refresh(): void {
    super.refresh();
    const { ui, talent } = this;
    const rows = TalentAureoleRefMgr.it.rowsOf(talent.ref.order);
    const [stone] = ItemUtils.design2itemList(rows[0]?.cost);
    if (stone) ui.viewRes1.dataSource = stone.itemRefId;
    ui.list.array = [...new Set(rows.map(({ refId }) => refId))].map((aureole) => [aureole, talent]);
  }
}
