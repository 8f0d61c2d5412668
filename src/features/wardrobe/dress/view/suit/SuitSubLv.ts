import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { CommonProxy } from '#data/player/CommonProxy';
import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import { eAttributeType } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { FactCard, type IconAttribute } from '#kit/cell/FactCard';
import { runProgress } from '#kit/effect/runProgress';
import type { ItemBox } from '#kit/item/ItemBox';
import { EmptyTip } from '#kit/list/EmptyTip';
import { submit } from '#kit/view/tap';
import { SuitSubLvUI } from '#ui/dress/suit/SuitSubLv';
import { ClothingSuitRefMgr, type Suit } from '../../DressRefs';
import { type AttributeListing, DressSuitUtil, SUIT_EXP_ITEMS } from '../../DressSuitUtil';
import { SuitProxy, suitExpFromItem } from '../../SuitProxy';
import { chooseLevelUpItems } from '../../SuitRules';
import { createUpgradeDetector, playUpgradeEffect } from './playUpgradeEffect';
import { SuitPropRow } from './SuitPropRow';

const EXP_WIDTH = 500;
const EFFECT_POSITION = { x: 50, y: -40 };
/** Key of a setting that is saved on the server: whether a tap adds ten levels instead of one. */
const TEN_LEVELS = 'suitLv';
const TEN = 10;

type FoodCell = Node & { readonly item: ItemBox; readonly lblExp: Label };

/** Tab that levels up a suit with items. The suit's stage limits its level. */
export class SuitSubLv extends SuitSubLvUI {
  private suit: Suit | null = null;
  private readonly hasGrown = createUpgradeDetector();

  constructor() {
    super();
    this.btn.clickHandler = () => this.levelUp();
    this.boxTen.bind({
      get: () => this.takesTen,
      set: (on) => CommonProxy.re.sendPlayerAppendInfoSave(TEN_LEVELS, JSON.stringify(on), true),
    });
    this.listItem.renderHandler = (cell: FoodCell, index: number) => {
      const food = SUIT_EXP_ITEMS[index]!;
      cell.item.showTipsEnable = false;
      cell.item.setData(new ItemVO(food, ItemUtils.getResItemNum(food)));
      cell.lblExp.text = `${Language.p442}+${suitExpFromItem(food)}`;
    };
    this.listItem.tapHandler = (_item, _cell, index) => this.feedOne(SUIT_EXP_ITEMS[index]!);
  }

  private get takesTen(): boolean {
    return CommonProxy.re.getJson<boolean>(TEN_LEVELS, false);
  }

  update(suit: Suit): void {
    const { refId, expLevelRefId: group } = suit;
    const { it } = ClothingSuitRefMgr;
    const { level, stage, curExp } = SuitProxy.re.getInfo(refId);
    const cap = it.getLvMax(group, stage);
    const last = it.getLvRefs(group).at(-1)?.expLevel ?? 0;
    const isLast = level >= last;
    const expAt = (at: number): number => (at < last ? (it.getLvRef(group, at)?.exp ?? 0) : 0);
    const canLevel = it.canLevel(suit);
    this.suit = suit;
    this.boxGrowth.visible = canLevel;
    EmptyTip.checkTip(!canLevel, Language.languageDress.needsNoRaising, this);
    this.lblStage.text = stage + Language.p908;
    runProgress(this.imgExp, refId, { level, current: curExp }, expAt, ({ level: at, current }, exp) => {
      this.lblLevel.text = `${at}/${cap}`;
      this.imgExp.width = EXP_WIDTH * (exp ? Math.min(1, current / exp) : 1);
      this.lblExp.text = exp ? `${current}/${exp}` : '';
    });
    this.showProps(DressSuitUtil.getLvProp(refId, level, !isLast));
    this.boxUp.visible = level < cap;
    this.lblTip.visible = level >= cap;
    this.lblTip.text = isLast
      ? Language.w222
      : StringUtil.format(Language.w210, it.getLvRef(group, cap + 1)?.expStage ?? 0);
    this.boxTen.refresh();
    if (this.hasGrown(refId, level)) playUpgradeEffect(EFFECT_POSITION, this.listProp);
  }

  /** Shows attributes as cards with icons, or as plain rows if there are more than two. */
  private showProps(listing: AttributeListing): void {
    const facts = attributeCards(listing);
    const hasRoom = facts.length <= 2;
    this.listProp.itemRender = hasRoom ? FactCard : SuitPropRow;
    this.listProp.array = hasRoom ? facts : DressSuitUtil.getPropDesc(listing);
  }

  show(): void {
    if (!this.suit) return;
    const { refId } = this.suit;
    this.viewSuit.update(refId, SuitProxy.re.getInfo(refId).stage, false);
    this.showFood();
  }

  showFood(): void {
    this.listItem.array = SUIT_EXP_ITEMS;
  }

  private levelUp(): void {
    if (!this.suit) return;
    const { refId, expLevelRefId } = this.suit;
    const foods = SUIT_EXP_ITEMS.map((itemId) => ({
      itemId,
      exp: suitExpFromItem(itemId),
      owned: ItemUtils.getResItemNum(itemId),
    }));
    const rows = ClothingSuitRefMgr.it.getLvRefs(expLevelRefId);
    const meal = chooseLevelUpItems(SuitProxy.re.getInfo(refId), rows, this.takesTen ? TEN : 1, foods);
    if (meal.some(({ count }) => count > 0)) void submit(this.btn, () => SuitProxy.re.sendSuitLevelUp(refId, meal));
    else ItemUtils.showCustomItemDetail(new ItemVO(SUIT_EXP_ITEMS[0]));
  }

  private feedOne(itemId: number): void {
    const { suit } = this;
    if (!suit) return;
    if (ItemUtils.getResItemNum(itemId) === 0) ItemUtils.showCustomItemDetail(new ItemVO(itemId));
    else void submit(this.listItem, () => SuitProxy.re.sendSuitLevelUp(suit.refId, [{ itemId, count: 1 }]));
  }
}

const { operate, minAtk, minHp, crit, def } = eAttributeType;
const ICONS: Readonly<Record<number, string>> = {
  [operate]: 'chart',
  [minAtk]: 'chat',
  [minHp]: 'tea',
  [crit]: 'brush',
  [def]: 'shield',
};

function attributeCards([types, sets]: AttributeListing): IconAttribute[] {
  return types.flatMap((type) => {
    const [row] = DressSuitUtil.getPropDesc([[type], sets]);
    if (!row) return [];
    const [name, value, gain] = row;
    return { name, value, gain: gain.slice(1), icon: `ui/kit/icon/${ICONS[type] ?? 'power'}.png` };
  });
}
