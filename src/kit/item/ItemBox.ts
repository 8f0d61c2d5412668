import { colour } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ItemComposeRefMgr } from '#data/ref/tables/ItemRefs';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { eITEM_SHOW_COUNT_TYPE, eITEM_TYPE } from '#framework/enums/items';
import { BeVoF4Type } from '#framework/enums/views';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { GlobalRes } from '#kit/assets/GlobalRes';
import { CmdItemType } from '#protocol/net';
import { ItemBoxUI } from '#ui/kit/item/ItemBox';
import { kitHooks } from '../hooks';

const FRAGMENTS: readonly number[] = [eITEM_TYPE.talentFragment, eITEM_TYPE.vehicleFragment, eITEM_TYPE.petFragment];
/** Item types that show stars: suits and clothes by quality (`order`), vehicles and their fragments by `star`. */
const STARS_BY_ORDER: readonly number[] = [eITEM_TYPE.suit, eITEM_TYPE.clothes];
const WITH_OWN_STARS: readonly number[] = [eITEM_TYPE.vehicle, eITEM_TYPE.vehicleFragment];

/** Glow effects around the frames of rare items, by quality. */
const GLOWS: Readonly<Record<number, readonly string[]>> = {
  4: ['zi_1'],
  5: ['huang_2', 'huang_1'],
  6: ['hong_2', 'hong_1'],
};

const ENOUGH = '#00a11b';
const SHORT = '#eb2f2f';

/** Frame with an item's icon, count, stars and badges. Without an item, the frame is empty. */
export class ItemBox extends ItemBoxUI {
  /** Whether a tap opens the item's details. */
  showTipsEnable = true;
  /** Whether the item's details offer to use the item. */
  showOperation = false;
  /** Whether the item's details show where to get more of the item. */
  showObtainChannel = true;
  private item: ItemVO | null = null;
  private countType = eITEM_SHOW_COUNT_TYPE.direct;
  private customCount = '';
  private showsZero = false;

  constructor() {
    super();
    this.on('click', this, this.onTap);
  }

  get vo(): ItemVO | null {
    return this.item;
  }

  get dataSource(): ItemVO | null {
    return this.item;
  }

  set dataSource(item: ItemVO | null | undefined) {
    this.setData(item);
  }

  setData(item: ItemVO | null | undefined): void {
    this.item = item && item.itemRefId !== -1 ? item : null;
    const { item: shown } = this;
    this.imgAddBg.visible = !shown;
    this.imgItemQuality.visible = !!shown;
    this.imgItem.skin = shown?.getItemIcon() ?? '';
    this.imgFragment.visible = !!shown && FRAGMENTS.includes(shown.type);
    this.imgTag.skin = shown?.privilege ? 'ui/privilege/tq_img_04.png' : '';
    this.$f4 = shown ? BeVoF4Type.ITEM + shown.itemRefId : undefined;
    if (shown) this.setOrder(shown.order);
    else this.check.visible = false;
    this.showGlow(GLOWS[shown?.order ?? 0] ?? []);
    this.showStars();
    this.showCount();
  }

  private showGlow(animations: readonly string[]): void {
    const glows = this.boxEffect.children as readonly Skeleton[];
    for (let i = 0; i < Math.max(glows.length, animations.length); i++) {
      const glow =
        glows[i] ?? this.boxEffect.addChild(new Skeleton().pos(64, 64).load(GlobalRes.it.path('itemAni'), null, false));
      const animation = animations[i];
      glow.visible = !!animation;
      if (animation) glow.play(animation, true);
      else glow.stop();
    }
  }

  setOrder(order: number): void {
    this.imgItemQuality.skin = PathUtil.getItemQualityBg(order);
  }

  private showStars(): void {
    const row = this.item && this.item.type >= 0 ? this.item.getItemConfig() : null;
    const type = row?.type ?? -1;
    const stars = STARS_BY_ORDER.includes(type) ? row!.order : WITH_OWN_STARS.includes(type) ? row!.star : 0;
    this.imgStar.visible = stars > 0;
    if (stars > 0) this.imgStar.skin = `ui/common/newStar_v_0${stars}.png`;
  }

  set showCountType(type: eITEM_SHOW_COUNT_TYPE) {
    this.countType = type;
    this.showCount();
  }

  setCustomCountStr(text: string): void {
    this.countType = eITEM_SHOW_COUNT_TYPE.custom;
    this.customCount = text;
    this.showCount();
  }

  /** Sets whether the count is also shown if it is 0. */
  setShowCount(on: boolean): void {
    this.showsZero = on;
    this.showCount();
  }

  setLabNum(text: string): void {
    this.labNum.text = text;
  }

  setLabNumColor(enough: boolean): void {
    this.labNum.color = enough ? ENOUGH : SHORT;
    // Green and red need a light outline to be readable.
    this.labNum.strokeColor = colour.paper;
  }

  setLabNumFontSize(size: number): void {
    this.labNum.fontSize = size;
  }

  private showCount(): void {
    const { item } = this;
    if (!item?.itemRefId) {
      this.labNum.text = '';
      return;
    }
    const owned = item.getBagCount();
    const need = MathUtil.brief(item.count);
    this.labNum.text = {
      [eITEM_SHOW_COUNT_TYPE.direct]: item.count !== 0 || this.showsZero ? need : '',
      [eITEM_SHOW_COUNT_TYPE.bagNum]: MathUtil.brief(owned),
      [eITEM_SHOW_COUNT_TYPE.consume]: `${MathUtil.brief(owned)}/${need}`,
      [eITEM_SHOW_COUNT_TYPE.custom]: this.customCount,
    }[this.countType];
    if (this.countType === eITEM_SHOW_COUNT_TYPE.consume) this.setLabNumColor(owned >= item.count);
  }

  set isCheck(on: boolean) {
    this.check.visible = on;
  }

  get isSelect(): boolean {
    return this.check.selected;
  }

  /** Marks the item as already received, or removes this mark. */
  showGive(on: boolean): this {
    this.imgGive.visible = on;
    return this;
  }

  showTag(skin: string): void {
    this.imgTag.skin = skin;
  }

  /** Shows a badge if the item is new, or if the player should use it or combine it into another item. */
  showRedPointView(): void {
    this.redPointShow(!!this.item && callsForAttention(this.item));
  }

  redPointShow(on = true): void {
    // Place the badge inside the frame, because a list cuts off badges that stick out of the list.
    const callback = (icon: Node): void => {
      icon.right = 0;
      icon.top = 0;
    };
    RPMgr.setIcon(on, this, undefined, { callback });
  }

  /** Whether the box shrinks when pressed: only if a tap opens details or the caller has added a 'click' listener. */
  override get givesWay(): boolean {
    return super.givesWay && (this.detailItem !== null || this.listeners('click').length > 1);
  }

  /** Item whose details open on a tap, or null. */
  private get detailItem(): ItemVO | null {
    return this.showTipsEnable && this.item && this.item.itemRefId > 0 ? this.item : null;
  }

  private onTap(event: PointerEvent): void {
    const { detailItem: item, showOperation: operation, showObtainChannel: ways } = this;
    if (!item) return;
    event.stopPropagation();
    // Don't show the details of a gift code: in the bag, the tap opens the gift code's own dialog.
    if (item.itemType === CmdItemType.cdkeyGift) return;
    ItemUtils.showCustomItemDetail(item, { operation, ways, fromPage: item.fromPage, tap: event });
  }
}

function callsForAttention(item: ItemVO): boolean {
  if (item.cdkShowRp() || kitHooks.newItems.get(item.itemRefId)?.isNew()) return true;
  const enough = ItemComposeRefMgr.it.composeCountByItemRefId.get(item.itemRefId);
  if (enough !== null && item.count >= enough) return true;
  return item.type >= 0 && item.getItemConfig()?.redDot === 1;
}
