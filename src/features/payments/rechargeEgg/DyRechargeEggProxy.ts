import type { RowOf } from '#data/ref/table';
import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { RechargeEggState } from './RechargeEggRules';
import { rechargeEggCostRef, rechargeEggRef } from './tables';

export type EggKind = RowOf<typeof rechargeEggRef>;

const { notLottery, isLottery, isRecharge } = RechargeEggState;

/** Activity in which the player draws an egg from a nest. The egg adds bonus diamonds to the next payment. */
export class DyRechargeEggProxy extends RecordsProxy {
  static override readonly NAME: string = 'DyRechargeEggProxy';
  declare static readonly re: DyRechargeEggProxy;

  /** Running egg activities, each with the player's nest. The nest is only requested when a view needs it. */
  readonly records = createActivityRecords({
    type: CmdEnumActivityType.rechargeEgg,
    tables: { eggs: rechargeEggRef, changes: rechargeEggCostRef },
    known: () => ({
      state: notLottery as number,
      /** Ids of the eggs in the nest, by position. 0 = the egg has been drawn. */
      curBallIds: [] as readonly number[],
      /** Id of the drawn egg until its bonus is claimed; 0 = none. */
      curBallId: 0,
      lotteryCount: 0,
      changeCount: 0,
      /** The player's payment after drawing the egg, in diamonds. The egg's bonus is a share of this value. */
      rewardNum: 0,
    }),
  });

  override onRegister(): void {
    // Only forwards the broadcast to the open view, which logs the eggs that all players draw.
    handleBroadcast(CmdCode.DyRechargeEggLotteryBc, this);
    this.records.hear(CmdCode.DyRechargeEggRechargeBc, (nest, { rewardNum }) =>
      Object.assign(nest, { state: isRecharge, rewardNum }),
    );
  }

  eggOf = (ballId: number): EggKind | undefined => this.records.get()?.eggs.find(({ refId }) => refId === ballId);

  requestRechargeEggInfo = (activityId: string) => this.records.fetch(CmdCode.DyRechargeEggInfo, { activityId });

  requestRechargeEggLottery = () =>
    this.records.send(CmdCode.DyRechargeEggLottery, this.named, (nest, { ballIndex }) => {
      const { curBallIds, lotteryCount } = nest;
      Object.assign(nest, {
        state: isLottery,
        curBallId: curBallIds[ballIndex] ?? 0,
        curBallIds: curBallIds.map((id, place) => (place === ballIndex ? 0 : id)),
        lotteryCount: lotteryCount + 1,
      });
    });

  requestRechargeEggChange = () =>
    this.records.send(CmdCode.DyRechargeEggChange, this.named, (nest, { curBallIds }) => {
      const changeCount = nest.changeCount + 1;
      Object.assign(nest, { changeCount, curBallIds, curBallId: 0, lotteryCount: 0, state: notLottery });
    });

  requestRechargeEggTake = () =>
    this.records.send(CmdCode.DyRechargeEggTake, this.named, (nest, { curBallIds }) =>
      Object.assign(nest, { curBallIds, curBallId: 0, rewardNum: 0, state: notLottery }),
    );

  requestRechargeEggExit = () => request(CmdCode.DyRechargeEggExit);

  private get named() {
    return { activityId: this.records.ids[0] ?? '' };
  }
}

/** The player's nest in the egg activity: eggs, latest payment, and the prices of further nests. */
export type EggNest = RecordOf<DyRechargeEggProxy['records']>;
