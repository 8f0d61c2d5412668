import { GlobalData } from '#data/player/GlobalData';
import { Badges } from '#data/redpoint/badges';
import type { RPCtrlCollectVO } from '#data/redpoint/RPBaseCtrl';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type CmdRedPointInfo, CmdRedPointType } from '#protocol/net';
import { KfLimitRankProxy } from './KfLimitRankProxy';

const { kfLimitHeSuan, kfLimitQingBao, kfLimitRank1, kfLimitRank2, kfLimitShihui, kfRank, kfSpring } = eOpenRefId;

/** Game features that show the cross-server contests. The index is the contest type. */
export const CROSS_SERVER_FEATURES = [
  kfLimitRank1,
  kfLimitRank2,
  kfLimitQingBao,
  kfLimitShihui,
  kfLimitHeSuan,
  kfSpring,
] as const;

/** Badge path of a cross-server contest's icon. Without `fnId`: path of the icon that opens the first running one. */
export const crossServerBadgePath = (fnId: number = kfRank): string => RPPathMgr.prePath(fnId);

/**
 * Badges on the icons of cross-server contests. The icon of a contest type is lit while the player can claim a reward,
 * use an item, or get an item for free or for gold. The parent icon of all types is lit on the first login of each day,
 * and when the server requests it.
 */
class KfLimitRankBadges extends Badges {
  private isLitByServer = false;

  constructor() {
    const { ACTIVITY_KNOWN, ACTIVITY_REWARDING } = DynamicActivityNames;
    super({
      fnId: kfLimitRank1,
      on: [ACTIVITY_KNOWN, ACTIVITY_REWARDING],
      bag: true,
      lights: () => this.lit(),
    });
  }

  override collect(): RPCtrlCollectVO {
    const server = { [CmdRedPointType.KfLimitRank]: (entry: CmdRedPointInfo) => this.checkFromServer(entry) };
    return { ...super.collect(), server };
  }

  override stop(): void {
    this.isLitByServer = false;
    super.stop();
  }

  private checkFromServer({ show }: CmdRedPointInfo): void {
    this.isLitByServer = show;
    this.throttle();
  }

  private lit(): [string, boolean][] {
    const { all } = KfLimitRankProxy.re.records;
    const isCalled = all.length > 0 && (this.isLitByServer || GlobalData.player.vo.todayFirstLogin);
    const types = all.flatMap((contest) =>
      contest.types
        .filter(({ open }) => open > 0)
        .map(({ refId, functionOpenId }): [string, boolean] => {
          const isPaying = contest.boardsOf(refId).some((board) => contest.canClaim(board));
          return [crossServerBadgePath(functionOpenId), isPaying || contest.hasItemRed];
        }),
    );
    return [[crossServerBadgePath(), isCalled], ...types];
  }
}

export const kfLimitRankCtrl = new KfLimitRankBadges();
