import { GlobalData } from '#data/player/GlobalData';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { PlatformType } from '#framework/enums/platform';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { AccountManager } from '#platform/login/AccountManager';
import { CmdCode } from '#protocol/codes';
import { MonthSignInInfoVO } from './MonthSignInInfoVO';
import { GlobalTalentGiftRefMgr } from './WelfareRefs';
import { eMonthSignlnSendState, eMonthSignlnSignInAgain, isGiftTime, weekendGiftOf } from './WelfareRules';

interface State {
  month: MonthSignInInfoVO | null;
  /** Ids of the timed gifts that were claimed today. */
  signForRefIds: readonly number[];
  /**
   * Weekend gifts that the player has claimed this weekend (1 = Saturday, 2 = Sunday, 3 = Monday), and the number of
   * the weekend since the server opened.
   */
  weekendRewardId: readonly number[];
  weekendRound: number;
}

const { FREE_CHECK_IN, ONCE_AGAIN, SUPPLEMENTARY_SIGNATURE } = eMonthSignlnSendState;
const { IS_CHECK_IN, YI_CHECK_IN } = eMonthSignlnSignInAgain;

/** State of the monthly sign-in, the timed gifts, the weekend gifts, and the reward for binding a guest account. */
export class WelfareProxy extends StateProxy<State> {
  static override readonly NAME: string = 'WelfareProxy';
  declare static readonly re: WelfareProxy;

  protected fresh(): State {
    return { month: null, signForRefIds: [], weekendRewardId: [], weekendRound: 0 };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.MonthSignInAgainBc, this, () => {
      if (this.state.month) this.state.month.signInAgain = IS_CHECK_IN;
    });
  }

  /** Requests the gifts of the new day at midnight. */
  override async dealOClock(): Promise<void> {
    await Promise.all([
      this.sendMonthSignInInfo(),
      this.sendGlobalTalentSignForInfo(),
      this.requestWeekendRewardInfo(),
    ]);
  }

  // Monthly sign-in, with one gift for each day

  get monthSignInInfoVO(): MonthSignInInfoVO | null {
    return this.state.month;
  }

  sendMonthSignInInfo = () =>
    request(CmdCode.MonthSignInInfo, null, (answer) => {
      this.state.month = new MonthSignInInfoVO(answer);
    });

  sendMonthSignIn = (type: eMonthSignlnSendState) =>
    request(CmdCode.MonthSignIn, { type }, (answer) => this.sign(type, answer.type));

  /**
   * Updates the sign-in progress after a response. The response can have another type than the request: `ONCE_AGAIN`
   * after a free sign-in means that the player got both gifts of the day.
   */
  private sign(asked: number, answered: number): void {
    const { month } = this.state;
    if (!month) return;
    if (answered === SUPPLEMENTARY_SIGNATURE) month.currRefId++;
    else if (asked === FREE_CHECK_IN) Object.assign(month, { signIn: true, currRefId: month.todayRefId });
    if (answered === ONCE_AGAIN) month.signInAgain = YI_CHECK_IN;
  }

  // Timed gifts, each available at certain hours of the day

  get signForRefIds(): readonly number[] {
    return this.state.signForRefIds;
  }

  sendGlobalTalentSignForInfo = () =>
    request(CmdCode.GlobalTalentSignForInfo, null, ({ signForRefIds }) => {
      this.state.signForRefIds = signForRefIds;
    });

  sendGlobalTalentSignFor = (signForRefId: number) =>
    request(CmdCode.GlobalTalentSignFor, { signForRefId }, (answer) => {
      this.state.signForRefIds = [...new Set([...this.state.signForRefIds, answer.signForRefId])];
    });

  /** Whether the player can claim a timed gift now. */
  hasGift(): boolean {
    const elapsed = TimerUtils.serverTime - TimerUtils.getNowZeroPoint();
    return GlobalTalentGiftRefMgr.it
      .getAllRefs()
      .some(({ refId, rewardTime }) => isGiftTime(rewardTime, elapsed) && !this.signForRefIds.includes(refId));
  }

  // Weekend gifts, one each for Saturday, Sunday and Monday

  get weekendRewardId(): readonly number[] {
    return this.state.weekendRewardId;
  }

  get weekendRound(): number {
    return this.state.weekendRound;
  }

  requestWeekendRewardInfo = () =>
    request(CmdCode.WeekendRewardInfo, null, ({ rewardId, round }) => {
      Object.assign(this.state, { weekendRewardId: rewardId, weekendRound: round });
    });

  requestWeekendRewardTakeReqMsg = (sort: number) =>
    request(CmdCode.WeekendRewardTake, { sort }, ({ rewardId }) => {
      this.state.weekendRewardId = rewardId;
    });

  /** Whether there is a weekend gift today that isn't claimed yet. */
  hasWeekendReward(): boolean {
    const gift = weekendGiftOf(TimerUtils.getNowTimeWeek(TimerUtils.serverTime));
    return this.weekendRound > 0 && gift > 0 && !this.weekendRewardId.includes(gift);
  }

  /** Whether to offer the reward for account binding: only on Android, and only until the player has claimed it. */
  showBindingGift(): boolean {
    return (
      OpenMgr.checkOpenId(eOpenRefId.bindingGift) &&
      !GlobalData.player.bindingGiftTakeReward &&
      !Global.isAudit &&
      Global.platformName === PlatformType.ANDROID &&
      !!AccountManager.it.getAccountInfo()?.isShowBindIcon
    );
  }

  reqBindingGift = () => request(CmdCode.BindingGift);

  reqBindingGiftTakeReward = () => request(CmdCode.BindingGiftTakeReward);

  /** Buys a partner for tokens, at the price in `bigFourTalentExchangeRef`. */
  sendBigFourTalentExchange = (refId: number) => request(CmdCode.BigFourTalentExchange, { refId });
}
