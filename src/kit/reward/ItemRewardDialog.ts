import type { ItemVO } from '#data/item/ItemVO';
import { type Callback, call } from '#engine/Handler';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { BaseMediator } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Layout } from '#framework/view/view';
import { ItemRewardNewDialogUI } from '#ui/kit/reward/ItemRewardNewDialog';
import type { ItemBox } from '../item/ItemBox';
import { sortItemVO } from '../item/itemOrder';
import { celebrate, celebrationLevel } from './celebrate';
import { flyToCounters } from './flyToCounters';
import { popIn, showRewardGrid } from './rewardGrid';

/** Source of a reward. Decides whether the reward popup closes automatically and which items it marks as a bonus. */
export interface RewardOrigin {
  readonly name?: string;
  /** Ids of the items that the player received as a bonus. The list marks them. */
  readonly give?: readonly number[];
}

export type ItemRewardArgs = readonly [
  items: ItemVO[],
  closed?: Callback | null,
  origin?: RewardOrigin | null,
  sort?: boolean,
  text?: string,
];

const OPENING_MS = 150;
const BONUS = 'ui/reward/bonus.png';

/** Popup with the items that the player has just received. */
export class ItemRewardDialog<
  U extends ItemRewardNewDialogUI = ItemRewardNewDialogUI,
  A extends readonly unknown[] = ItemRewardArgs,
> extends BaseMediator<U, A> {
  static override readonly NAME: string = 'ItemRewardDialog';
  static override readonly fnId: number = eOpenRefId.itemRewardDialog;
  static override readonly layout: Layout = ItemRewardNewDialogUI;
  override readonly goesOn = true;

  /** Items in the list. Rewards that arrive while the popup is open are added. */
  protected items: readonly ItemVO[] = [];
  private readonly closed: (Callback | null | undefined)[] = [];

  private get rewardArgs(): ItemRewardArgs {
    return this.args as unknown as ItemRewardArgs;
  }

  protected override onInitUI(): void {
    const { ui } = this;
    // Enable taps on this picture: in the tutorial, the player guide asks the player to tap there.
    ui.imgGuideClose.mouseEnabled = true;
    ui.listItem.renderHandler = (box: ItemBox, index: number) => this.showCell(box, index);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid14, this.ui.imgGuideClose);
  }

  override onReopen(): void {
    // If a full-screen view covers the popup, the player has already seen the earlier items: list only the new ones.
    if (ViewMgr.it.isCovered(this.mediatorName)) this.items = [];
    super.onReopen();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [items, closed, origin, sort, text] = this.rewardArgs;
    this.items = [...this.items, ...items];
    this.closed.push(closed);
    this.sortItem(sort);
    // Hide an empty popup: red packets and gift codes aren't listed, because they have dialogs of their own.
    ui.imgBG.visible = this.items.length > 0;
    ui.box.visible = ui.imgBG.visible;
    ui.lbExtraReward.visible = !!text;
    ui.lbExtraReward.text = text ?? '';
    celebrate(ui, celebrationLevel(this.items));
    EventCenter.event(NotifyName.MAIN_TASK_SHOW_TIPS);
    if (origin?.name === 'MainlineProxy') this.autoClose();
  }

  /** Fills the popup's list with the received items, sorted by rarity if `sort` is set. */
  protected sortItem(sort = false): void {
    showRewardGrid(this.ui.listItem, sort ? sortItemVO([...this.items]) : this.items);
  }

  private showCell(box: ItemBox, index: number): void {
    if (this.rewardArgs[2]?.give?.includes(box.vo!.itemRefId)) box.showTag(BONUS);
    if (!this.isTweenComplete) popIn(box, index, OPENING_MS);
  }

  protected override onClose(): void {
    flyToCounters(this.ui.listItem.cells);
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, ItemRewardDialog.NAME);
    for (const closed of this.closed) call(closed);
  }
}
