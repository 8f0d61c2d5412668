import type { Columns, Row, RowOf, Table } from '#data/ref/table';
import { proxyOf } from '#framework/facade/BaseProxy';
import { StateProxy } from '#framework/facade/StateProxy';
import { hear, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdDyRechargeEggInfoRspMsg, CmdEnumActivityType } from '#protocol/net';
import { activityTable } from '../activity/activityTable';
import { DynamicActivityProxy } from '../activity/DynamicActivityProxy';
import { RechargeEggState } from './RechargeEggRules';
import { rechargeEggRef } from './tables';

export type Egg = RowOf<typeof rechargeEggRef>;

/** An activity in which she draws an egg, and her next payment brings more by its rate. */
export class DyRechargeEggProxy extends StateProxy<CmdDyRechargeEggInfoRspMsg> {
  static override readonly NAME: string = 'DyRechargeEggProxy';

  static get re(): DyRechargeEggProxy {
    return proxyOf(this);
  }

  protected fresh(): CmdDyRechargeEggInfoRspMsg {
    return new CmdDyRechargeEggInfoRspMsg();
  }

  override onRegister(): void {
    hear(CmdCode.DyRechargeEggLotteryBc, this, ({ log }) => log && this.state.lotteryLog.push(log));
    hear(CmdCode.DyRechargeEggRechargeBc, this, ({ rewardNum }) =>
      Object.assign(this.state, { state: RechargeEggState.isRecharge, rewardNum }),
    );
  }

  get info(): Readonly<CmdDyRechargeEggInfoRspMsg> {
    return this.state;
  }

  /** The rows of the activity that runs; none without one. */
  getRef<C extends Columns>(declaration: Table<C>): Row<C>[] {
    const activity = DynamicActivityProxy.re.getActivityVO(CmdEnumActivityType.rechargeEgg);
    return activity ? activityTable(activity, declaration) : [];
  }

  eggOf = (ballId: number): Egg | undefined => this.getRef(rechargeEggRef).find(({ refId }) => refId === ballId);

  requestRechargeEggInfo = (activityId: string) =>
    request(CmdCode.DyRechargeEggInfo, { activityId }, (answer) => {
      this.state = answer;
    });

  requestRechargeEggLottery = () =>
    request(CmdCode.DyRechargeEggLottery, this.named, ({ ballIndex }) => {
      const { state } = this;
      state.curBallId = state.curBallIds[ballIndex] ?? 0;
      state.curBallIds[ballIndex] = 0;
      state.lotteryCount++;
      state.state = RechargeEggState.isLottery;
    });

  requestRechargeEggChange = () =>
    request(CmdCode.DyRechargeEggChange, this.named, ({ curBallIds }) => {
      const changeCount = this.state.changeCount + 1;
      const { notLottery } = RechargeEggState;
      Object.assign(this.state, { changeCount, curBallIds, curBallId: 0, lotteryCount: 0, state: notLottery });
    });

  requestRechargeEggTake = () =>
    request(CmdCode.DyRechargeEggTake, this.named, ({ curBallIds }) =>
      Object.assign(this.state, { curBallIds, curBallId: 0, rewardNum: 0, state: RechargeEggState.notLottery }),
    );

  requestRechargeEggExit = () => request(CmdCode.DyRechargeEggExit);

  private get named() {
    return { activityId: this.state.activityId };
  }
}
