import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { ease } from '#engine/ease';
import type { PointerEvent } from '#engine/Stage';
import { type Tween, tween } from '#engine/Tween';
import { eCURRENCY_INITIAL_TYPE as id } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eUSE_TYPE } from '#framework/enums/items';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { TitleResInfoItemUI } from '#ui/kit/counter/TitleResInfoItem';
import { trackTap } from '../dialog/trackTap';
import { kitHooks } from '../hooks';
import { CommonLabelEffectScript } from '../script/CommonLabelEffectScript';
import { countText } from './countText';

/** Height of the areas above and below the counter that also react to taps, in pixels. */
const REACH = 14;
const ROLL_MS = 700;
const PARTNER_DIALOG = 'TalentBattleInfoDialog';

/** Base class of `TitleResInfoItem`. Shows how many units of an item the player owns. A tap shows where to get more. */
export class TitleResInfoItem1 extends TitleResInfoItemUI {
  override $varName = 'TitleResInfoItem1';
  private item = new ItemVO();
  private readonly rolling = { count: 0 };
  private roll: Tween | null = null;

  constructor() {
    super();
    this.visible = false;
    const contains = (x: number, y: number) => x >= 0 && x < this.width && y >= -REACH && y < this.height + REACH;
    this.hitArea = { contains };
    this.on('click', this, this.onTap);
  }

  get refId(): number {
    return this.item.itemRefId;
  }

  get dataSource(): number {
    return this.refId;
  }

  /** Item id; 0 hides the counter. */
  set dataSource(itemId: number) {
    const isNew = itemId !== this.refId;
    this.item = new ItemVO(itemId, ItemUtils.getResItemNum(itemId));
    this.visible = itemId > 0 && !(itemId === id.DIAMONDS && gameHooks.hideRecharge());
    if (!itemId) return;
    const { item, lbCount, imgItem } = this;
    this.rollTo(item.count, isNew);
    imgItem.skin = item.getItemIcon();
    const effect = lbCount.addScript(CommonLabelEffectScript);
    if (isNew) effect.forget();
    effect.updateNumber(item.count);
  }

  /** Updates the displayed amount, but not the icon. Used for amounts that also grow between server messages. */
  follow(): void {
    const count = ItemUtils.getResItemNum(this.refId);
    if (count === this.item.count) return;
    this.item = new ItemVO(this.refId, count);
    this.rollTo(count, false);
  }

  private rollTo(count: number, atOnce: boolean): void {
    this.roll?.stop();
    const step = (): void => this.write();
    if (atOnce) this.rolling.count = count;
    else this.roll = tween(this.rolling, { count }, ROLL_MS, { ease: ease.quadOut, step });
    step();
  }

  /** Writes the animated number, with the item's limit if there is one. */
  protected write(): void {
    if (!this.destroyed) this.lbCount.text = countText(new ItemVO(this.refId, Math.round(this.rolling.count)));
  }

  private onTap(tap: PointerEvent): void {
    tap.stopPropagation();
    this.open(tap);
    EventCenter.eventAll(NotifyName.BUILDING_DETAILS_CLEAR_SHAKE);
  }

  private open(tap: PointerEvent): void {
    const { item, refId } = this;
    const open = kitHooks.counterTaps.get(refId);
    if (open) open(item, tap);
    else if (refId === id.AUDITION_NUM) return;
    else if (refId !== id.WISH_CARD && item.getItemConfig()?.useType === eUSE_TYPE.itemSynthesisUse) {
      kitHooks.compose(item);
    } else {
      trackTap(tap.currentTarget, 'ItemInfoDialog');
      ItemUtils.showCommonItemDetail(item, { fromPage: this.viewToClose });
    }
  }

  /** Name of the dialog that closes when the player goes to a source of the item. Empty if no dialog has to close. */
  private get viewToClose(): string {
    for (let node = this.parent; node; node = node.parent) if (node.name === PARTNER_DIALOG) return PARTNER_DIALOG;
    return '';
  }
}
