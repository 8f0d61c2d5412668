import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { rankStageRef } from '#features/contests/rankContest/tables';
import { Language } from '#framework/Language';
import { handleBroadcast } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { type BoardKind, type ContestViews, emptyContest } from './contest';
import { KFChallengeRankListVO } from './KFChallengeRankListVO';
import { KfContestProxy } from './KfContestProxy';
import { firstConfig, parseBestScore } from './KfContestRules';
import {
  kfRankActivityConfigRef,
  kfRankActivityGiftRef,
  kfRankActivityRef,
  kfRankActivityRewardRef,
  kfRankActivityServerRewardRef,
} from './tables';

const PERSON = 1;
const SERVER = 2;

/** State and requests of the cross-server contests between players. A second ranking compares their servers. */
export class KFChallengeRankProxy extends KfContestProxy {
  static override readonly NAME: string = 'KFChallengeRankProxy';
  declare static readonly re: KFChallengeRankProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.kfRankActivity,
    tables: {
      configs: kfRankActivityConfigRef,
      faces: kfRankActivityRef,
      gifts: kfRankActivityGiftRef,
      rewards: kfRankActivityRewardRef,
      otherRewards: kfRankActivityServerRewardRef,
      stages: rankStageRef,
    },
    known: () => emptyContest('people', 'servers'),
    ask: (activityId) => this.askAbout(activityId),
    badges: (activityId) => this.getRPPathListItem(activityId),
  });

  readonly views: ContestViews = {
    detail: 'KFChallengeRankDetailView',
    rank: 'KFChallengeRankRankView',
    gift: 'KFChallengeRankGiftView',
    shop: 'KFChallengeRankShopView',
  };
  readonly names = {
    [PERSON]: { board: () => Language.y114, reward: () => Language.t11 },
    [SERVER]: { board: () => Language.y115, reward: () => Language.t12 },
  };
  protected readonly steps = { [PERSON]: 'Person', [SERVER]: 'Server' };

  override onRegister(): void {
    super.onRegister();
    handleBroadcast(CmdCode.KfRankActivityGiftChargeBc, this, ({ activityId, giftId }) =>
      this.records.get(activityId)?.bought.add(giftId),
    );
  }

  /** Id that requests need besides the activity id: the `refId` of the contest's first configuration. */
  private refIdOf(activityId: string): number {
    return firstConfig(this.records.get(activityId)?.configs ?? [])?.refId ?? 0;
  }

  sendRankListInfo = (activityId: string) => {
    const refId = this.refIdOf(activityId);
    return this.records.fetch(
      CmdCode.KfRankActivityRankList,
      { activityId, refId: [refId] },
      (contest, { rspInfo }) => {
        const info = rspInfo.find((one) => one.refId === refId);
        if (!info) return;
        const list = new KFChallengeRankListVO(info);
        const { personList, selfPersonInfo, selfServerInfo, serverIds, serverList } = list;
        const place = selfPersonInfo?.data.myRank ?? -1;
        const best = parseBestScore(selfPersonInfo?.data.extInfo);
        const { history, value = 0 } = selfServerInfo ?? {};
        contest.serverIds = serverIds;
        contest.score = selfPersonInfo?.getValue() ?? 0;
        contest.boards = {
          [PERSON]: { of: 'people', rows: personList, place, score: contest.score, best },
          [SERVER]: { of: 'servers', rows: serverList, place: list.serverPlace, score: value, best: history },
        };
      },
    );
  };

  sendRankActivityInfo = (activityId: string) =>
    this.records.fetch(CmdCode.KfRankActivityInfo, { activityId }, (contest, { infos }) => {
      const state = infos.find(({ refId }) => refId === this.refIdOf(activityId));
      if (!state) return;
      contest.paid = { [PERSON]: state.rankReward, [SERVER]: state.serverRankReward };
      contest.top = state.top1 && new CommonRankVO(state.top1, 0, 1);
    });

  sendRankActivityRankReward(activityId: string, kind: BoardKind): Promise<void> {
    const body = { activityId, serverReward: kind === SERVER, refId: this.refIdOf(activityId) };
    return this.records.send(CmdCode.KfRankActivityRankReward, body, (contest) => {
      contest.paid = { ...contest.paid, [kind]: true };
    });
  }

  sendRankActivityGiftList = (activityId: string) =>
    this.records.fetch(
      CmdCode.KfRankActivityGiftList,
      { activityId, refId: this.refIdOf(activityId) },
      ({ bought }, { gifts }) => bought.fill(gifts),
    );

  sendRankActivityGiftBuy = (activityId: string, giftId: number, count: number) =>
    this.records.send(CmdCode.KfRankActivityGiftBuy, { activityId, giftId, count }, ({ bought }) =>
      bought.patch({ giftId, buyCount: bought.of(giftId) + count }),
    );
}
