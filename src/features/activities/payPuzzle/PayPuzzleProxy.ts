import { CommonProxy } from '#data/player/CommonProxy';
import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayPuzzleTabInfo } from '#protocol/net';
import { PayPuzzleVO, type PuzzleTask } from './PayPuzzleVO';
import { payPuzzleTabRef, payPuzzleTaskRef } from './tables';

/** Key in `CommonProxy` for the last day on which the player opened the payment puzzle */
export const PUZZLE_SEEN_KEY = 'PayPuzzleDayRP';
const keyOf = (activityId: string): string => `PayPuzzle${activityId}`;

/** State of the payment puzzle. Each day with enough payments lets the player uncover a piece of a picture. */
export class PayPuzzleProxy extends RecordsProxy {
  static override readonly NAME: string = 'PayPuzzleProxy';
  declare static readonly re: PayPuzzleProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.PayPuzzle,
    tables: { tabs: payPuzzleTabRef, tasks: payPuzzleTaskRef },
    known: () => new PayPuzzleVO(),
    ask: (activityId) => this.sendPayPuzzleInfo(activityId),
  });
  /**
   * Ids of the removed puzzle pieces, by activity and tab. Needed because `CommonProxy` still returns the old ids while
   * the latest ones are being saved.
   */
  private readonly uncovered = new Map<string, number[][]>();

  override onRegister(): void {
    this.records.hear(CmdCode.PayPuzzleTaskChangeBc, keepTabs);
  }

  override clear(): void {
    this.uncovered.clear();
    super.clear();
  }

  sendPayPuzzleInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.PayPuzzleInfo, { activityId }, keepTabs);

  sendPayPuzzleTaskReward = (activityId: string, tab: number, taskRefId: number) =>
    this.records.send(CmdCode.PayPuzzleTaskReward, { activityId, tab, taskRefId }, (puzzle, { task }) => {
      if (task)
        changeTab(puzzle, tab, ({ tasks }) => ({
          tasks: tasks.map((one) => (one.taskId === task.taskId ? task : one)),
        }));
    });

  sendPayPuzzleBigReward = (activityId: string, tab: number) =>
    this.records.send(CmdCode.PayPuzzleBigReward, { activityId, tab }, (puzzle, { isBigReward }) =>
      changeTab(puzzle, tab, () => ({ isBigReward })),
    );

  private piecesOf({ activity: { activityId } }: PayPuzzleVO): number[][] {
    const pieces = this.uncovered.get(activityId) ?? CommonProxy.re.getJson(keyOf(activityId), [[], [], []]);
    this.uncovered.set(activityId, pieces);
    return pieces;
  }

  isUncovered = (puzzle: PayPuzzleVO, { refId, tab }: PuzzleTask): boolean =>
    this.piecesOf(puzzle)[tab - 1]?.includes(refId) ?? false;

  uncover(puzzle: PayPuzzleVO, task: PuzzleTask): void {
    const pieces = this.piecesOf(puzzle);
    if (this.isUncovered(puzzle, task)) return;
    pieces[task.tab - 1]?.push(task.refId);
    void CommonProxy.re.sendPlayerAppendInfoSave(keyOf(puzzle.activity.activityId), JSON.stringify(pieces), true);
  }
}

function keepTabs(puzzle: PayPuzzleVO, { info }: { readonly info: Pick<PayPuzzleVO, 'tabInfos'> | null }): void {
  puzzle.tabInfos = info?.tabInfos ?? [];
}

function changeTab(
  puzzle: PayPuzzleVO,
  tab: number,
  change: (info: CmdPayPuzzleTabInfo) => Partial<CmdPayPuzzleTabInfo>,
): void {
  puzzle.tabInfos = puzzle.tabInfos.map((info) =>
    info.tab === tab ? new CmdPayPuzzleTabInfo({ ...info, ...change(info) }) : info,
  );
}
