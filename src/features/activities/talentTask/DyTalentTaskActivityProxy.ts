/*
 * Keeps a record for each partner task activity, built from the task and reward box tables. The
 * progress itself stays in `DynamicTaskProxy`, which is asked for it by activity id. This module
 * and the badges import each other, so both use the other's exports only inside functions.
 */
import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { DynamicTaskProxy } from '#features/town/task/DynamicTaskProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdEnumActivityType } from '#protocol/net';
import { dyTalentTaskCtrl } from './badges';
import { DyTalentTaskActivityVO } from './DyTalentTaskActivityVO';
import { dyActiveRewardRef, dyTalentTaskRef } from './tables';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.DY_TALENT_TASK_UPDATE]: undefined;
  }
}

/** Activities with tasks about recruiting and training partners. */
export class DyTalentTaskActivityProxy extends RecordsProxy {
  static override readonly NAME: string = 'DyTalentTaskActivityProxy';
  declare static readonly re: DyTalentTaskActivityProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.TalentTaskActivity,
    tables: { rows: dyTalentTaskRef, boxes: dyActiveRewardRef },
    known: () => new DyTalentTaskActivityVO(),
    ask: (activityId) => DynamicTaskProxy.re.requestDyTalentTaskInfo(activityId),
    // The lights in the badge definition are named by activity id and place, such as the id
    // followed by `.boxReward`, so this path is the parent of an activity's badges.
    badges: (activityId) => dyTalentTaskCtrl.path(activityId),
    // The badges listen to this event and work out their lights again.
    changed: () => AppFacade.it.tell(NotifyName.DY_TALENT_TASK_UPDATE),
  });

  get all(): readonly DyTalentTaskActivityVO[] {
    return this.records.all;
  }

  getDyTalentTaskActivityVO = (activityId: string): DyTalentTaskActivityVO | undefined => this.records.get(activityId);

  /** Finds the first activity whose tasks can be played now; `null` if there is none. */
  findFirstOpenActivity = (): DyTalentTaskActivityVO | null => this.records.ongoing ?? null;
}
