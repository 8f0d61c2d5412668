import { ItemUtils } from '#data/item/ItemUtils';
import { Badges } from '#data/redpoint/badges';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eState } from '#framework/enums/investment';
import { gameHooks } from '#framework/hooks';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { InvestmentWorldInfoVO } from './InvestmentInfoVO';
import { InvestmentProxy } from './InvestmentProxy';
import { RPInvestmentPath } from './RPInvestmentPath';

const { INJECTION_NUM } = eCURRENCY_INITIAL_TYPE;
const { InvestmentList, InvestmentBegin, InvestmentInfoBc, InvestmentInvitedBc, InvestmentPersonalInvited } = CmdCode;

class InvestmentBadges extends Badges {
  /** Loads other players' offers and invitations after the login, because invitations have a badge. */
  override init(): void {
    super.init();
    if (gameHooks.functionClosed(eOpenRefId.investor) === '') void fetchInvestmentOffers();
  }

  /** Hides the badge of a project whose reward was claimed. */
  setFalseReward(project: number): void {
    RPMgr.hide(RPInvestmentPath.rewardPath(project));
  }
}

export async function fetchInvestmentOffers(): Promise<void> {
  await InvestmentProxy.re.sendInvestmentInWorld();
  await InvestmentProxy.re.sendInvestmentCheck();
}

const isOpen = ({ openUntil }: InvestmentWorldInfoVO): boolean => openUntil > TimerUtils.serverTime;

/** Controls the investment badges: unused attempts, unclaimed rewards and invitations to joint market listings. */
export const investmentRPCtr = new InvestmentBadges({
  fnId: eOpenRefId.investor,
  on: [InvestmentList, InvestmentBegin, InvestmentInfoBc, InvestmentInvitedBc, InvestmentPersonalInvited],
  items: [INJECTION_NUM],
  // Check every second, because the server sends no message when an invitation expires.
  everySecond: true,
  lights: () => [
    [RPInvestmentPath.countPath(), ItemUtils.getResItemNum(INJECTION_NUM) > 0],
    [RPInvestmentPath.applyPath(), InvestmentProxy.re.getInvitedsInfoVOs.some(isOpen)],
    ...InvestmentProxy.re
      .getTypeInvestmentInfoVOs1(eState.listing)
      .map(({ uniqueId }) => [RPInvestmentPath.rewardPath(uniqueId), true] as const),
  ],
});
