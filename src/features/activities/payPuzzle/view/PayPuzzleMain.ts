import { ItemUtils } from '#data/item/ItemUtils';
import { CommonProxy } from '#data/player/CommonProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { sortRows } from '#data/ref/rows';
import { tween } from '#engine/Tween';
import { Image } from '#engine/ui/Image';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { SoulmateClothingRefMgr } from '#features/story/soulmate/SoulmateRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { UIHelper } from '#kit/UIHelper';
import { bindTabs } from '#kit/view/bindTabs';
import { pushView, submit } from '#kit/view/tap';
import { TaskState } from '#protocol/net';
import { PayPuzzleMainUI } from '#ui/payPuzzle/PayPuzzleMain';
import { RPPayPuzzleCtrl } from '../badges';
import { PayPuzzleProxy, PUZZLE_SEEN_KEY } from '../PayPuzzleProxy';
import type { PayPuzzleVO, PuzzleTab, PuzzleTask } from '../PayPuzzleVO';

const MAX_COLUMNS = 3;
const FADE_MS = 200;
/** Preview of a tab's reward, by `type`: `SOULMATE` shows a male companion in the outfit, `REWARDS` item details. */
const SOULMATE = 2;
const REWARDS = [1, 3, 4, 6];

/** Payment puzzle: pictures covered by puzzle pieces, and the tasks that unlock the pieces. */
export class PayPuzzleMain extends view(PayPuzzleMainUI, eOpenRefId.PayPuzzle, ActivityRecordPage) {
  protected readonly records = PayPuzzleProxy.re.records;
  private tab: PuzzleTab | undefined;

  protected override begin(puzzle: PayPuzzleVO): void {
    bindTabs(this.ui.tab, puzzle.tabs, {
      label: ({ desc }) => desc,
      badge: ({ refId }) => RPPayPuzzleCtrl.path(refId),
      select: (tab) => {
        this.tab = tab;
        this.updateUI();
      },
    });
    CommonProxy.re.markDay(PUZZLE_SEEN_KEY);
  }

  protected show(puzzle: PayPuzzleVO): void {
    const { tab } = this;
    if (!tab) return;
    this.ui.img.skin = PathUtil.getPayPuzzle(tab.rewardBuyShowItemId);
    this.showPieces(puzzle, tab);
    this.showBigReward(puzzle, tab);
    this.ui.listItem.array = puzzle.listed(tab.refId).map((task) => rowOf(puzzle, tab, task));
  }

  private showPieces(puzzle: PayPuzzleVO, { refId }: PuzzleTab): void {
    const { boxPieces } = this.ui;
    // Sort the tasks by id: the position of a puzzle piece depends on its task's id, but operators may list the tasks
    // in any order.
    const tasks = sortRows(puzzle.getTaskRefs(refId));
    const rows = Math.ceil(tasks.length / MAX_COLUMNS);
    const across = Math.ceil(tasks.length / rows);
    boxPieces.destroyChildren();
    for (const [index, task] of tasks.entries()) {
      if (PayPuzzleProxy.re.isUncovered(puzzle, task)) continue;
      const piece = boxPieces.addChild(new Image());
      const isLoose = puzzle.isDone(task);
      piece.name = `img${task.refId - 1}`;
      piece.skin = isLoose ? PathUtil.getLoosePuzzlePiece(task.refId) : PathUtil.getPuzzlePiece(task.refId);
      // The last row can have fewer pieces. They are stretched to the full width.
      const row = Math.floor(index / across);
      const wide = boxPieces.width / Math.min(across, tasks.length - row * across);
      const high = boxPieces.height / rows;
      piece.size(wide, high).pos((index % across) * wide, row * high);
      RPMgr.setIcon(isLoose, piece);
      piece.clickHandler = () => {
        if (!isLoose) UIHelper.showTips(Language.w197);
        else tween(piece, { alpha: 0 }, FADE_MS, { done: () => PayPuzzleProxy.re.uncover(puzzle, task) });
      };
    }
  }

  private showBigReward({ activity, getIsReward, isComplete }: PayPuzzleVO, tab: PuzzleTab): void {
    const { btn, imgReceive, imgSee, lblReward } = this.ui;
    const { bigReward, refId, rewardBuyShowItemId, type } = tab;
    const [prize] = ItemUtils.design2itemList(bigReward);
    const isReady = isComplete(refId);
    lblReward.text = StringUtil.format(Language.w194, prize ? `${prize.itemName}×${prize.count}` : '');
    imgReceive.visible = getIsReward(refId);
    btn.visible = !imgReceive.visible;
    btn.gray = !isReady;
    RPMgr.setIcon(isReady, btn);
    btn.clickHandler = () => {
      if (isReady) void submit(btn, () => PayPuzzleProxy.re.sendPayPuzzleBigReward(activity.activityId, refId));
      else UIHelper.showTips(Language.w198);
    };
    imgSee.visible = type === SOULMATE || REWARDS.includes(type);
    imgSee.clickHandler = () => {
      const clothing = Number(rewardBuyShowItemId);
      const soulmate = SoulmateClothingRefMgr.it.getSoulmateClothingRefById(clothing)?.soulmateRefId;
      if (type !== SOULMATE) ItemUtils.showCustomItemDetail(prize);
      else if (soulmate) pushView(imgSee, 'SoulmateDressTetryonDialog', [soulmate, clothing]);
    };
  }
}

function rowOf(puzzle: PayPuzzleVO, { payAmount, refId: tab }: PuzzleTab, task: PuzzleTask): NamedClaim {
  const info = puzzle.getTabInfo(tab, task.refId);
  const now = puzzle.progressOf(task);
  const isMet = info !== undefined && now >= payAmount;
  const words = StringUtil.format(Language.w196, now, payAmount);
  return {
    label: task.desc,
    now,
    goal: payAmount,
    rewards: ItemUtils.design2itemList(task.reward),
    progress: info && !isMet ? words : `${Math.min(puzzle.doneIn(tab), task.payDays)}/${task.payDays}`,
    state: info?.state === TaskState.Finished ? 'done' : isMet ? 'ready' : 'open',
    ...(info && { way: eGetWayType.RECHARGE_DIAMOND, openLabel: Language.p202 }),
    ...(!info && { button: { label: Language.t6, isPale: true, tap: () => UIHelper.showTips(Language.w199) } }),
    isOver: puzzle.activity.isOver,
    take: () => PayPuzzleProxy.re.sendPayPuzzleTaskReward(puzzle.activity.activityId, tab, task.refId),
  };
}
