import { FightAttrUtil } from '#features/partners/fight/FightAttrUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { Country } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import type { CmdSilkRoadEvent } from '#protocol/net';
import { EventSendDialogUI } from '#ui/silkRoad/EventSendDialog';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { SilkRoadUtil } from '../SilkRoadUtil';
import { bindGiveUpButton } from './bindGiveUpButton';

/** Event on the road: the player sends a partner on an errand. Suitable partners succeed more often. */
export class EventSendDialog extends view(EventSendDialogUI)<readonly [event: CmdSilkRoadEvent]> {
  private partner = 0;

  protected override onInitUI(): void {
    const [event] = this.args;
    const { ui } = this;
    const row = SilkRoadRefMgr.it.getWeightRef(event.eventRefId);
    if (!row || !SilkRoadUtil.getRewardRef(event)) {
      this.destroy();
      return;
    }
    ui.lbName.text = SilkRoadRefMgr.it.getTypeRef(row.type)?.name ?? '';
    ui.lblDesc.text = row.desc;
    ui.lblCountry.text = Country[row.country] ?? '';
    ui.lblType.text = FightAttrUtil.type2ChineseName(row.configType);
    ui.lblNum.text = '';
    ui.item.setData(0);
    ui.item.clickHandler = () =>
      pushView(ui.item, 'TalentAppointmentDispatchDialog', [
        TalentProxy.re.getDispatchScreen1(row),
        ({ refId }) => this.choose(refId),
      ]);
    ui.btn.clickHandler = () => void this.send();
    bindGiveUpButton(this, ui.btnGiveUp, event);
  }

  /** Selects a partner for the errand. Shows the chance of success that the list of partners has calculated. */
  private choose(partner: number): void {
    this.partner = partner;
    this.ui.item.setData(partner);
    this.ui.lblNum.text = `${TalentProxy.re.getTalentInfoVO(partner)?.successRate ?? 0}%`;
  }

  private async send(): Promise<void> {
    const [{ eventUniqueId, eventRefId }] = this.args;
    const { partner: talentRefId, ui } = this;
    if (talentRefId <= 0) {
      UIHelper.showTips(Language.y71);
      return;
    }
    const answer = await submit(ui.btn, () => SilkRoadProxy.re.sendSilkRoadDealEvent(eventUniqueId, { talentRefId }));
    if (!answer) return;
    this.destroy();
    const row = SilkRoadRefMgr.it.getWeightRef(eventRefId)!;
    ViewMgr.it.push('EventSendResultDialog', [row, answer.dispatchSuccess, answer.reward, talentRefId]);
  }
}
