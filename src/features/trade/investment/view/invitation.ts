import { elistType } from '#framework/enums/investment';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { RowButton } from '#kit/cell/PersonRow';
import { submit } from '#kit/view/tap';
import type { InvestmentInfoVO } from '../InvestmentInfoVO';
import { InvestmentProxy } from '../InvestmentProxy';

interface Invitation {
  /** Time until which the friend can answer; 0 if no invitation is pending. */
  readonly until: number;
  readonly buttons: readonly [RowButton?, RowButton?];
}

/** State of a friend's invitation to a joint market listing, and the button that sends or withdraws it. */
export function invitationOf({ uniqueId, endingInfo }: InvestmentInfoVO, playerId: number): Invitation {
  const { re } = InvestmentProxy;
  const until = endingInfo.invitedUntil(playerId);
  if (until > TimerUtils.serverTime) {
    const tap: RowButton['tap'] = (control) =>
      submit(control, () => re.sendInvestmentCancelInvitation(uniqueId, playerId));
    return { until, buttons: [undefined, { label: Language.investment.withdraw, tap }] };
  }
  const tap: RowButton['tap'] = async (control) => {
    const sent = await submit(control, () => re.sendInvestmentSendInvitation(elistType.Friend, uniqueId, playerId));
    if (sent) gameHooks.showTips(Language.p17);
  };
  return { until: 0, buttons: [{ label: Language.investment.invite, tap }] };
}
