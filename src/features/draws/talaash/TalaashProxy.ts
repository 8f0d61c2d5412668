import { activityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { Counts } from '#features/activities/activity/Counts';
import type { Useless } from '#features/activities/activity/goodsRows';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { Language } from '#framework/Language';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdPetActivityReward, CmdPetActivityRewardType } from '#protocol/net';
import { CARDS, isColumnFull, isRowFull } from './TalaashRules';
import * as tables from './tables';

/** Twenty cards, behind which rewards hide; keys for them come from tasks and gifts. */
export class TalaashProxy extends RecordsProxy {
  static override readonly NAME: string = 'TalaashProxy';
  declare static readonly re: TalaashProxy;
  /** The key: one opens a card. */
  static readonly itemId = 200124;

  readonly records = activityRecords({
    type: CmdEnumActivityType.PetActivity,
    tables: {
      cards: tables.petActivityRewardRef,
      tasks: tables.petActivityTaskRewardRef,
      rows: tables.petActivityRowRewardRef,
      columns: tables.petActivityColRewardRef,
      gifts: tables.petActivityGiftRewardRef,
    },
    known: () => ({
      taskInfo: new ActivityTasks(),
      giftInfo: new Counts('refId', 'buyCountDaily'),
      /** What each open card gave. */
      rewardVO: [] as readonly CmdPetActivityReward[],
      rowRewardRefId: [] as readonly number[],
      colRewardRefId: [] as readonly number[],
      round: 1,
    }),
    ask: (activityId) => this.sendActivityInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.PetActivityTaskUpdateBc, ({ taskInfo }, { taskInfos }) => taskInfo.patch(taskInfos));
  }

  sendActivityInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.PetActivityInfo, { activityId });

  /** A card by its place, -1 for as many as there are keys for; or the bonus of a row or column by its number. */
  takeReward = (activityId: string, refId: number, type = CmdPetActivityRewardType.Common) =>
    this.records.send(CmdCode.PetActivityTakeReward, { activityId, refId, type });

  buyGift = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.PetActivityBuyGift, { activityId, refId, count }, ({ giftInfo }, { gifts }) =>
      giftInfo.patch(gifts),
    );

  sendTakeTaskReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.PetActivityTakeTaskReward, { activityId, refId }, ({ taskInfo }, { task }) =>
      taskInfo.patch(task),
    );
}

export type PetBoard = RecordOf<TalaashProxy['records']>;

// What calls for her

/** What the card at a place gave; nothing while it is closed. */
export const cardAt = ({ rewardVO, cards, round }: PetBoard, place: number) => {
  const refId = rewardVO.find(({ index }) => index === place)?.refId;
  return cards.find((row) => row.round === round && row.refId === refId);
};

/** All cards are open, and no further round begins. */
export const isEmptied = ({ cards, rewardVO, round }: PetBoard): boolean =>
  rewardVO.length >= CARDS && !cards.some((row) => row.round > round);

/** Then she needs no more keys. */
export const uselessKey = (board: PetBoard): Useless | undefined =>
  isEmptied(board) ? { itemId: TalaashProxy.itemId, why: Language.y123 } : undefined;

const isOpen =
  ({ rewardVO }: PetBoard) =>
  (place: number): boolean =>
    rewardVO.some(({ index, refId }) => index === place && refId !== 0);

export const hasRowRed = (board: PetBoard, row: number): boolean =>
  !board.rowRewardRefId.includes(row) && isRowFull(row, isOpen(board));
export const hasColRed = (board: PetBoard, column: number): boolean =>
  !board.colRewardRefId.includes(column) && isColumnFull(column, isOpen(board));
