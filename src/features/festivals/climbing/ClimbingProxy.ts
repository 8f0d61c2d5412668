import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { ClimbingVO } from './ClimbingVO';
import { climbingRef } from './tables';

/** Tower activity: the player climbs floor by floor, beats rivals and collects treasures. */
export class ClimbingProxy extends RecordsProxy {
  static override readonly NAME: string = 'ClimbingProxy';
  declare static readonly re: ClimbingProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.Climbing,
    tables: { floors: climbingRef },
    known: () => new ClimbingVO(),
    ask: (activityId) => this.sendClimbingInfo(activityId),
  });

  getClimbingVO = (): ClimbingVO | undefined => this.records.get();

  sendClimbingInfo = (activityId: string): Promise<unknown> => this.records.fetch(CmdCode.ClimbingInfo, { activityId });

  /** Completes a floor of the tower: fights the rivals there or claims the treasure. */
  sendClimbing = (activityId: string, refId: number) =>
    request(CmdCode.Climbing, { activityId, refId }, ({ result }) => {
      const before = this.records.get(activityId)?.rewardIds ?? [];
      if (result?.isVictory === false || before.includes(refId)) return;
      this.records.keep(activityId, { rewardIds: [...before, refId] });
    });
}
