import { badges } from '#data/redpoint/badges';
import { eMonthCardType } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { ActivityProxy } from './ActivityProxy';

/** Paid cards with daily rewards, valid for a month or permanently, in the order of their tabs. */
export const DAILY_REWARD_CARDS = [eMonthCardType.silver, eMonthCardType.gold, eMonthCardType.life] as const;

/** Badges of the month cards, lit while today's reward can be claimed. */
export const monthCardCtrl = badges({
  fnId: eOpenRefId.monthCard,
  on: [CmdCode.MonthlyCardInfo, CmdCode.MonthlyCardBc],
  lights: Object.fromEntries(DAILY_REWARD_CARDS.map((type) => [type, () => ActivityProxy.re.canReceive(type)])),
});
