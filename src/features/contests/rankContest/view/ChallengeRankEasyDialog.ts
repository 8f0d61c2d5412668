import { clock } from '#engine/Clock';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { createOwnEntry, rankEntryOf } from '#features/contests/rank/view/ranked';
import { showRanks } from '#features/contests/rank/view/showRanks';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { SocketMgr } from '#framework/net/SocketMgr';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import type { CmdRankType } from '#protocol/net';
import { RankLiteDialogUI } from '#ui/rank/RankLiteDialog';
import { ERankActivityType } from '../ContestRules';
import { DyRankActivityProxy } from '../DyRankActivityProxy';
import type { DyRankActivityVO } from '../DyRankActivityVO';
import { bestValueNote } from './bestValueNote';

const { guildPower, guildMoney } = ERankActivityType;
/** Contests in which only a new personal record raises the score: the compared value, by kind of contest. */
const COMPARED: Readonly<Record<number, 'power' | 'money'>> = { [guildPower]: 'power', [guildMoney]: 'money' };

/** Ranking of the members of the player's guild, in a guild contest. */
export class ChallengeRankEasyDialog extends view(RankLiteDialogUI)<
  readonly [rankType: CmdRankType, record: DyRankActivityVO]
> {
  static override readonly NAME: string = 'ChallengeRankEasyDialog';

  protected override listens(): EventHandlers {
    return {
      [CmdCode.DynamicGuildMemberRank]: this.updateUI,
      // Reload the ranking: the player's score may have risen. Many changes in one frame cause only one request.
      [NotifyName.FIGHT_ATTR_CHANGE]: () => clock.callLater(this.ui, this.askQuietly),
    };
  }

  protected override onInitUI(): void {
    if (bindActivity(this, this.args[1].activityId)) this.loadRanks();
  }

  private readonly askQuietly = (): void => SocketMgr.it.quietly(() => this.loadRanks());

  private loadRanks(): void {
    const [rankType, { activityId }] = this.args;
    void DyRankActivityProxy.re.sendGuildMemberRank(activityId, rankType);
  }

  protected override updateUI(): void {
    const [rankType, { activityId, activityRef, type }] = this.args;
    const info = DyRankActivityProxy.re.getInfo(activityId);
    const rows = (info?.rankInfos ?? []).map((row, index) => rankEntryOf(new CommonRankVO(row, rankType, index + 1)));
    showRanks(this.ui, {
      title: activityRef.name,
      type: activityRef.title,
      rows,
      own: createOwnEntry(info?.curRank ?? 0, MathUtil.brief(info?.score ?? 0)),
      desc: bestValueNote(COMPARED[type], info?.historyMax ?? 0),
    });
  }
}
