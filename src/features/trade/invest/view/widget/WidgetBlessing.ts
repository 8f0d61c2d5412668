import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { WidgetBlessingUI } from '#ui/invest/widget/WidgetBlessing';
import { InvestRefMgr } from '../../InvestRefMgr';
import { blessingPeriods } from '../../InvestRules';
import { isBlessingActive, showBlessingCountdown } from '../blessing';

const HOUR = 60;
const [ON, OFF] = ['#54de54', '#ffc8c8'] as const;

/** Popup about the blessing, a bonus on the output of all towns. Shows its daily hours and the size of the bonus. */
export class WidgetBlessing extends WidgetBlessingUI {
  update(): void {
    const colour = isBlessingActive() ? ON : OFF;
    this.lblRegion.text = blessingPeriods()
      .map(([from, to]) => StringUtil.format(Language.m130, from / HOUR, to / HOUR))
      .join('、');
    this.lblEff.text = `+${InvestRefMgr.it.getConfig().blessingAddEffect / 100}%`;
    this.lblActive.text = isBlessingActive() ? Language.warBlessed : '';
    this.lblActive.color = colour;
    this.lblTime.color = colour;
    showBlessingCountdown(this, this.lblTime);
  }
}
