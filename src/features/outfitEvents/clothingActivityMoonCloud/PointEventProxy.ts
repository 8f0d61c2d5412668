import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import type { UselessItem } from '#features/activities/activity/goodsRows';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { KOI_LAMP, MOON_DEW } from './PointEventRules';
import {
  commonClothingActivityDescRef,
  commonClothingActivityGiftRef,
  commonClothingActivityRewardRef,
  commonClothingActivityTaskRef,
  tailorGiftRef,
  tailorRewardRef,
  tailorTaskRef,
} from './tables';

/** The two outfit events with points, which differ only in activity type, item, tables and messages. */
export const POINT_EVENT_KINDS = {
  common: {
    type: CmdEnumActivityType.commonClothingActivity,
    itemId: KOI_LAMP,
    tables: {
      rewards: commonClothingActivityRewardRef,
      quests: commonClothingActivityTaskRef,
      packs: commonClothingActivityGiftRef,
    },
    info: CmdCode.CommonClothingActivityInfo,
    takeReward: CmdCode.CommonClothingActivityTakeReward,
    takeTaskReward: CmdCode.CommonClothingActivityTakeTaskReward,
    takeGiftReward: CmdCode.CommonClothingActivityTakeGiftReward,
    pointsChanged: CmdCode.CommonClothingActivityPointUpdateBc,
    tasksChanged: CmdCode.CommonClothingActivityTaskUpdateBc,
  },
  moonCloud: {
    type: CmdEnumActivityType.tailor,
    itemId: MOON_DEW,
    tables: { rewards: tailorRewardRef, quests: tailorTaskRef, packs: tailorGiftRef },
    info: CmdCode.TailorInfo,
    takeReward: CmdCode.TailorTakeReward,
    takeTaskReward: CmdCode.TailorTakeTaskReward,
    takeGiftReward: CmdCode.TailorTakeGiftReward,
    pointsChanged: CmdCode.TailorPointUpdateBc,
    tasksChanged: CmdCode.TailorTaskUpdateBc,
  },
} as const;

/** Base class for the progress in an outfit event. The player uses items to get points, which unlock clothes. */
export abstract class PointEventProxy extends RecordsProxy {
  constructor(
    name: string,
    private readonly kind: (typeof POINT_EVENT_KINDS)[keyof typeof POINT_EVENT_KINDS],
  ) {
    super(name);
  }

  readonly records = createActivityRecords({
    type: this.kind.type,
    tables: { ...this.kind.tables, words: commonClothingActivityDescRef },
    known: () => ({
      point: 0,
      /** Ids of the pieces that the player has claimed. */
      rewardRefId: [] as readonly number[],
      taskInfo: new ActivityTasks(),
      giftInfo: new CountsById('refId', 'buyCountDaily'),
    }),
    ask: (activityId) => this.sendInfo(activityId),
  });

  /** Id of the item that the player uses to get points. */
  get itemId(): number {
    return this.kind.itemId;
  }

  override onRegister(): void {
    this.records.hear(this.kind.pointsChanged);
    this.records.hear(this.kind.tasksChanged, ({ taskInfo }, { taskInfos }) => taskInfo.patch(taskInfos));
  }

  sendInfo = (activityId: string): Promise<unknown> => this.records.fetch(this.kind.info, { activityId });

  sendTakeReward = (activityId: string, refId: number) =>
    this.records.send(this.kind.takeReward, { activityId, refId }, (record, { rewardRefId }) => {
      record.rewardRefId = [...new Set([...record.rewardRefId, ...rewardRefId])];
    });

  sendTakeTaskReward = (activityId: string, taskId: number) =>
    this.records.send(this.kind.takeTaskReward, { activityId, taskId });

  sendTakeGiftReward = (activityId: string, giftRefId: number, count = 1) =>
    this.records.send(this.kind.takeGiftReward, { activityId, giftRefId, count });
}

export type PointEventRecord = RecordOf<PointEventProxy['records']>;

/** Whether the player has enough points to unlock all pieces of the outfit. */
export const hasPointsForOutfit = ({ point, rewards }: PointEventRecord): boolean =>
  rewards.every(({ value }) => value <= point);

/** Item that the player no longer needs, because the points suffice for the whole outfit. Undefined before that. */
export const uselessPointItem = (event: PointEventRecord, itemId: number): UselessItem | undefined =>
  hasPointsForOutfit(event)
    ? { itemId, why: StringUtil.format(Language.enoughPoints, event.words[0]?.desc || Language.outfitPoints) }
    : undefined;
