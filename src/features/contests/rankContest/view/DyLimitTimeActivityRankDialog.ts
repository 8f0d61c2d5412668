import { bindActivity } from '#features/activities/activity/view/bindActivity';
import type { DyLimitTimeActivityVO } from '#features/activities/limitReward/DyLimitTimeActivityVO';
import { LimitTimeActivityTypeEnum } from '#features/activities/limitReward/LimitRewardRules';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { ownContestEntry, rankEntryOf } from '#features/contests/rank/view/ranked';
import { showRanks } from '#features/contests/rank/view/showRanks';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { SocketMgr } from '#framework/net/SocketMgr';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import type { CmdRankType } from '#protocol/net';
import { RankLiteDialogUI } from '#ui/rank/RankLiteDialog';
import { bestValueNote } from './bestValueNote';

const { POWER, MAKEMAONEY } = LimitTimeActivityTypeEnum;
/** Activities in which only a new personal record raises the score: the compared value, by kind of activity. */
const COMPARED: Readonly<Record<number, 'power' | 'money'>> = { [POWER]: 'power', [MAKEMAONEY]: 'money' };

/** Ranking of a limited-time activity that compares a single value, such as power. */
export class DyLimitTimeActivityRankDialog extends view(RankLiteDialogUI, eOpenRefId.limitActivity)<
  readonly [rankType: CmdRankType, record: DyLimitTimeActivityVO]
> {
  static override readonly NAME: string = 'DyLimitTimeActivityRankDialog';

  protected override listens(): EventHandlers {
    return {
      [CmdCode.RankInfo]: ({ type }) => {
        if (type === this.args[0]) this.updateUI();
      },
      // Reload the ranking: the player's score may have risen.
      [NotifyName.FIGHT_ATTR_CHANGE]: () => SocketMgr.it.quietly(() => void RankProxy.re.sendRankInfo(this.args[0])),
    };
  }

  protected override onInitUI(): void {
    const [rankType, { activityId }] = this.args;
    if (bindActivity(this, activityId)) void RankProxy.re.sendRankInfo(rankType);
  }

  protected override updateUI(): void {
    const [rankType, { kind, typeRef, extInfo }] = this.args;
    if (!RankProxy.re.isKnown(rankType)) return;
    const name = typeRef?.name ?? '';
    showRanks(this.ui, {
      title: name,
      type: name,
      rows: RankProxy.re.rankList(rankType).map((row) => rankEntryOf(row)),
      own: ownContestEntry(RankProxy.re.myRankVO(rankType), rankType),
      desc: bestValueNote(COMPARED[kind], Number(extInfo) || 0),
    });
  }
}
