/*
 * Requests the red packet ranking when the dialog begins, and draws it from the activity's record.
 * `show` sorts the ranked players, numbers them by their position in that order and hands one row
 * per player to the list. The player's own row is drawn separately, with the name and look from
 * `GlobalData` and the rank and counts from `myRankInfo`.
 */
import { GlobalData } from '#data/player/GlobalData';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { view } from '#framework/view/view';
import { RedPackRankDialogUI } from '#ui/spring/RedPackRankDialog';
import { SpringProxy, type SpringRecord } from '../SpringProxy';
import { countCaughtOfType, countCaughtPackets, RAIN_PACKET_TYPES } from '../SpringRules';

type Ranked = SpringRecord['rankInfos'][number];

/** Sorts players by their total number of caught red packets, then by the number of packets from partners. */
const byCaughtPackets = (a: Ranked, b: Ranked): number =>
  countCaughtPackets(b.countInfo) - countCaughtPackets(a.countInfo) ||
  RAIN_PACKET_TYPES.map((kind) => countCaughtOfType(b.countInfo, kind) - countCaughtOfType(a.countInfo, kind)).find(
    (more) => more !== 0,
  ) ||
  0;

/** Ranking of players by the number of red packets that they caught. */
export class RedPackRankDialog extends view(RedPackRankDialogUI, 0, ActivityRecordPage) {
  protected readonly records = SpringProxy.re.records;

  protected override begin({ activity }: SpringRecord): void {
    void SpringProxy.re.sendSpringFestivalRedPackRainRankInfo(activity.activityId);
  }

  protected override show({ myRankInfo, rankInfos }: SpringRecord): void {
    const { list, own } = this.ui;
    const { nickname: name, personality } = GlobalData.player;
    // Sorting a copy keeps the record's own array in its order. Places are positions, so tied
    // players still get different numbers: two equal leaders become 1 and 2.
    list.array = [...rankInfos].sort(byCaughtPackets).map(({ data, countInfo: counts }, index) => ({
      place: index + 1,
      playerId: data?.playerId ?? 0,
      serverId: data?.serverId ?? 0,
      name: data?.playerName ?? '',
      personality: data?.playerPersonality ?? [],
      counts,
    }));
    // A missing or negative rank becomes 0, the value for a player who isn't ranked.
    const place = Math.max(0, myRankInfo?.data?.myRank ?? 0);
    own.show({ place, name, personality, counts: myRankInfo?.countInfo ?? [] });
  }
}
