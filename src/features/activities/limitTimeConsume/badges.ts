import { Badges } from '#data/redpoint/badges';
import type { RPCtrlCollectVO } from '#data/redpoint/RPBaseCtrl';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { type CmdRedPointInfo, CmdRedPointType } from '#protocol/net';
import { LimitTimeConsumeProxy } from './LimitTimeConsumeProxy';

const { limitTimeConsume, limitTimeConsume1, limitTimeConsume2, limitTimeConsume3, limitTimeConsume4 } = eOpenRefId;

/** Game features that show the single-server contests. The index is the `refId` of the contest's type minus 1. */
export const CONTEST_FEATURES = [limitTimeConsume1, limitTimeConsume2, limitTimeConsume3, limitTimeConsume4] as const;

/** Badge path of the icon for a single-server contest type, from 1 to 4 */
export const singleServerBadgePath = (typeRefId: number): string =>
  RPPathMgr.fnId2(limitTimeConsume, CONTEST_FEATURES[typeRefId - 1] ?? 0);

const { LimitRankActivityInfo, LimitRankActivityRankInfo, LimitRankActivityBuy } = CmdCode;

/**
 * Badges on the icons of single-server contests. Lit if the server requests it, if a rank reward can be claimed, or if
 * a shop item is free or costs only gold.
 */
class ConsumeBadges extends Badges {
  private readonly litByServer = new Map<string, boolean>();

  constructor() {
    super({
      fnId: limitTimeConsume,
      on: [
        LimitRankActivityInfo,
        LimitRankActivityRankInfo,
        LimitRankActivityBuy,
        DynamicActivityNames.ACTIVITY_KNOWN,
        DynamicActivityNames.ACTIVITY_REWARDING,
      ],
      lights: Object.fromEntries(
        CONTEST_FEATURES.map((fnId, index) => [RPPathMgr.fnId(fnId), () => this.calls(index + 1)]),
      ),
    });
  }

  override collect(): RPCtrlCollectVO {
    const server = { [CmdRedPointType.LimitRankRed]: (entry: CmdRedPointInfo) => this.checkCmdRedPoint(entry) };
    return { ...super.collect(), server };
  }

  override stop(): void {
    this.litByServer.clear();
    super.stop();
  }

  private checkCmdRedPoint({ extInfo }: CmdRedPointInfo): void {
    for (const { id, show } of extInfo) this.litByServer.set(id, show);
    this.throttle();
  }

  private calls(typeRefId: number): boolean {
    const { re } = LimitTimeConsumeProxy;
    const contest = re.getInfo(re.getActivityId(typeRefId) ?? '');
    if (!contest) return false;
    return this.litByServer.get(`${typeRefId}`) === true || contest.hasRankRed || contest.hasItemRed;
  }
}

export const limitTimeConsumeCtrlFn = new ConsumeBadges();
