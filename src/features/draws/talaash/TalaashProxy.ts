import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import type { UselessItem } from '#features/activities/activity/goodsRows';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { Language } from '#framework/Language';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdPetActivityReward, CmdPetActivityRewardType } from '#protocol/net';
import { BOARD_CARD_COUNT, isColumnFull, isRowFull } from './TalaashRules';
import * as tables from './tables';

/** Pet board, a card game: the player pays with keys to open twenty cards with hidden rewards. */
export class TalaashProxy extends RecordsProxy {
  static override readonly NAME: string = 'TalaashProxy';
  declare static readonly re: TalaashProxy;
  /** Item id of the keys. Each key opens one card. */
  static readonly itemId = 200124;

  readonly records = createActivityRecords({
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
      giftInfo: new CountsById('refId', 'buyCountDaily'),
      /** Rewards of the open cards, by card index. */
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

  /**
   * Opens cards or claims a bonus. `refId` is the index of the card; -1 opens as many cards as the player has keys.
   * With type `Row` or `Col`, `refId` is the number of the row or column with the bonus.
   */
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

/** Finds the table row with the reward of an open card. Undefined while the card at this index is closed. */
export const findOpenCardReward = ({ rewardVO, cards, round }: PetBoard, place: number) => {
  const refId = rewardVO.find(({ index }) => index === place)?.refId;
  return cards.find((row) => row.round === round && row.refId === refId);
};

/** Whether all cards of the last round are open. */
export const isBoardCleared = ({ cards, rewardVO, round }: PetBoard): boolean =>
  rewardVO.length >= BOARD_CARD_COUNT && !cards.some((row) => row.round > round);

/** Returns the key item once the last round's cards are open. Packs with only keys are then no longer sold. */
export const uselessKey = (board: PetBoard): UselessItem | undefined =>
  isBoardCleared(board) ? { itemId: TalaashProxy.itemId, why: Language.y123 } : undefined;

const isOpen =
  ({ rewardVO }: PetBoard) =>
  (place: number): boolean =>
    rewardVO.some(({ index, refId }) => index === place && refId !== 0);

/** Whether the reward for a full row can be claimed. Rows are numbered from 1. */
export const hasRowRed = (board: PetBoard, row: number): boolean =>
  !board.rowRewardRefId.includes(row) && isRowFull(row, isOpen(board));
/** Whether the reward for a full column can be claimed. Columns are numbered from 1. */
export const hasColRed = (board: PetBoard, column: number): boolean =>
  !board.colRewardRefId.includes(column) && isColumnFull(column, isOpen(board));
