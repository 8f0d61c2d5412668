import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { firstItem, type ShopItemRef } from '#features/goods/shop/ShopRefs';
import { eITEM_TYPE } from '#framework/enums/items';
import { eShopId } from '#framework/enums/shops';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { pushView } from '#kit/view/tap';
import { DressProxy } from './DressProxy';
import {
  ClothingBackgroundRefMgr,
  ClothingLabelRefMgr,
  ClothingParentTypeRefMgr,
  ClothingRefMgr,
  ClothingStageRatedRefMgr,
  ClothingStageRefMgr,
  ClothingStyleRefMgr,
  ClothingSuitRefMgr,
  ClothingValueEvaluationRefMgr,
  type Label,
  type Piece,
  type Stage,
  type Style,
  type Suit,
} from './DressRefs';
import { bestOutfit, idsOf, orderOf, scoreOf, styleValue } from './DressRules';
import type { DressStarItem } from './view/item/DressStarItem';

/** Why the dressing room is open. */
export enum DressType {
  Normal = 1,
  Level,
  BuildingStarLevel,
  Fc,
  Noctivagant,
  BuildingStarTheatre,
  Observatory,
  BuildingNewStar,
}

/** How a piece is shown. */
export enum DressViewType {
  Normal = 1,
  GetSuit,
  WishTree,
  LimitLottery,
}

/** The plain hairstyle, for whoever would stand there without any. */
const PLAIN_HAIR = 501012;
const SUIT_ITEMS = 500000;
const SLIDE_MS = 260;

/** What tells styles, labels and kinds of clothes apart whose tables name no pictures: by their ids. */
const STYLES = ['heart', 'candy', 'fan', 'leaf', 'crown', 'charm', 'feather', 'star', 'sun', 'moon', 'bell', 'ribbon'];
const LABELS = ['home', 'lantern', 'book', 'tea', 'ring', 'flower'];
const KINDS = ['hairpin', 'dress', 'necklace', 'shoes', 'fan'];

type Signed = { readonly refId: number; readonly icon: string } | null;

const signOf = (row: Signed, signs: readonly string[]): string =>
  row ? PathUtil.getSystemIcon(row.icon || signs[(row.refId - 1) % signs.length]!) : '';

/** From which value on the words of an evaluation fit, where the table of the words doesn't say so. */
const RATED = [0, 20, 65];

/** The letters of ranks, from the best on. */
const RANKS = [
  'ui/dress/img_score_01.png',
  'ui/dress/img_score_02.png',
  'ui/dress/img_score_03.png',
  'ui/dress/img_score_04.png',
] as const;

const known = <T>(rows: readonly (T | null | undefined)[]): T[] => rows.filter((row): row is T => !!row);

/** What can be searched: pieces, and goods that offer one. */
export interface Searchable {
  readonly refId: number;
  readonly suitRefId?: number;
}

/** Hears what describes the search, what it found, and whether that is suits. */
export type SearchHandler = (labels: readonly string[], results: readonly Searchable[], isSuits: boolean) => void;

/** A panel that makes room and comes back. */
export interface Slide {
  out(): void;
  back(): void;
}

const slide =
  (away: { readonly x?: number; readonly y?: number }) =>
  ({ sway }: Node): Slide => ({
    out: () => sway.to(away, SLIDE_MS, ease.quadIn),
    back: () => sway.to({ x: 0, y: 0 }, SLIDE_MS),
  });

/** What every screen asks about clothes: how well they fit, how they are shown, and where to see more. */
export class DressUtil {
  // Scores

  static getScore(piece: Piece | null | undefined, stage: Stage): number {
    return scoreOf(piece, stage);
  }

  /** The best pieces for a stage that she owns, and those of the clothes shop that would beat them. */
  static getBestList(
    stageId: number,
    mine: readonly Piece[] = DressProxy.re.getMyClothes(),
  ): [owned: Piece[], sold: Piece[]] {
    const stage = ClothingStageRefMgr.it.getClothingStageRefById(stageId);
    const score = (piece: Piece): number => DressUtil.getScore(piece, stage);
    // The last one that beats hers is proposed.
    const goods = DressUtil.newTo(DressUtil.wares).sort((a, b) => score(a) - score(b));
    const ofType =
      (pieces: readonly Piece[]) =>
      (type: number): Piece[] =>
        pieces.filter(({ typeRefId }) => typeRefId === type);
    return bestOutfit({
      types: DressProxy.re
        .getTypeList()
        .flatMap(({ refId }) => DressProxy.re.getSubTypeList(refId).map((type) => type.refId)),
      owned: ofType(mine),
      sold: ofType(goods),
      score,
    });
  }

  /** What would help her most at a stage, of all that the clothes shop sells her and she can pay. */
  static getBestBuy(stageId: number): Piece | undefined {
    const stage = ClothingStageRefMgr.it.getClothingStageRefById(stageId);
    const mine = DressProxy.re.getMyClothes();
    const worth = (clothes: readonly Piece[]): number =>
      DressUtil.getBestList(stageId, clothes)[0].reduce((sum, piece) => sum + scoreOf(piece, stage), 0);
    const payable = DressUtil.wares.filter((row) => ItemUtils.isCostEnough(ShopProxy.re.getCost(row)));
    const offers = DressUtil.newTo(payable).map((piece) => ({ piece, worth: worth([...mine, piece]) }));
    const [best] = offers.sort((a, b) => b.worth - a.worth);
    return best && best.worth > worth(mine) ? best.piece : undefined;
  }

  /** What the clothes shop sells her by now. */
  private static get wares(): ShopItemRef[] {
    return ShopProxy.re.getShopItems(eShopId.ClothesShop).filter((row) => ShopProxy.re.isItemUnlock(row));
  }

  /** The pieces among some goods that she doesn't own. */
  private static newTo(goods: readonly ShopItemRef[]): Piece[] {
    const pieces = known(goods.map((row) => ClothingRefMgr.it.rowOf(firstItem(row)?.itemRefId ?? 0)));
    return pieces.filter(({ refId }) => ItemProxy.re.getCount(refId) === 0);
  }

  // Ways in

  /** For her own clothes; whoever needs an outfit calls `contest`. */
  static openDressMainView(from: string): void {
    if (ViewMgr.it.getMediator('DressMainView')?.args[0] !== DressType.Normal) ViewMgr.it.popByName('DressMainView');
    ViewMgr.it.push('DressMainView', [DressType.Normal, 0, null, from]);
  }

  /** `tapped`: what she tapped for it, if she did. */
  static openDressDetailView(piece: number, tapped?: Node | null): void {
    pushView(tapped, 'DressDetailView', [piece, DressViewType.Normal]);
  }

  /** `others` are shown after it. */
  static openDressClothesNewGetView(
    piece: number,
    done: () => void,
    onlyNew = true,
    others: readonly { readonly itemRefId: number }[] = [],
  ): void {
    const isNew = ItemProxy.re.getCount(piece) <= 1;
    if (!ClothingRefMgr.it.rowOf(piece) || (onlyNew && !isNew)) done();
    else ViewMgr.it.push('DressDetailView', [piece, DressViewType.GetSuit, done, [], others]);
  }

  /** `closeX`: where its way back stands. */
  static openDressSuitDetailView(suit: number, from: string, closeX?: number): void {
    const row = ClothingSuitRefMgr.it.getClothingSuitRefById(suit);
    if (row) ViewMgr.it.push('DressSuitUpgradeView', [[row], 0, false, from, closeX]);
  }

  static openDressSuitDetailViewByItemId(item: number, from: string): void {
    DressUtil.openDressSuitDetailView(DressUtil.getSuitIdByItemId(item), from);
  }

  static openDressCollocationTipsView(
    stage: number | undefined,
    inContest: boolean,
    styles?: string,
    labels?: string,
    clothes?: string,
  ): void {
    ViewMgr.it.push('DressCollocationTipsVIew', [stage, inContest, styles, labels, clothes]);
  }

  /** Whether a shop sells clothes. */
  static isDressShop(shopId: number): boolean {
    const goods = ShopProxy.re.getShopItems(shopId);
    return goods.length > 0 && goods.every((row) => firstItem(row)?.type === eITEM_TYPE.clothes);
  }

  // What is written and drawn

  static setStar(view: DressStarItem, { refId }: { readonly refId: number }, isHorizontal = true): void {
    view.setData({ refId }, isHorizontal);
  }

  static setStarByCount(view: DressStarItem, count: number, isHorizontal = true): void {
    view.showStars(count, isHorizontal);
  }

  static getStyleRefById(ids: string | readonly number[]): Style[] {
    return known(idsOf(ids).map((id) => ClothingStyleRefMgr.it.getClothingStyleRefById(id)));
  }

  static getLabelRefById(ids: string | number | readonly number[]): Label[] {
    return known(idsOf(ids).map((id) => ClothingLabelRefMgr.it.getClothingLabelRefById(id)));
  }

  static getLabelList({ labelRefId }: Piece): Label[] {
    return DressUtil.getLabelRefById(labelRefId);
  }

  /** "style_value_main styles", main styles first, then by value. */
  static getSortedStyleRatedList(piece: Piece): string[] {
    const main = idsOf(piece.mainStyleRefId);
    return ClothingStyleRefMgr.it
      .getAllRefs()
      .map(({ refId }) => ({ refId, value: styleValue(piece, refId), isMain: main.includes(refId) }))
      .sort((a, b) => Number(b.isMain) - Number(a.isMain) || b.value - a.value)
      .map(({ refId, value }) => `${refId}_${value}_${piece.mainStyleRefId}`);
  }

  static getClothesEvaluationRef(value: number) {
    const rows = ClothingValueEvaluationRefMgr.it.getAllRefs();
    return rows.findLast((row) => value >= (row.value || (RATED[row.refId - 1] ?? 0))) ?? rows[0]!;
  }

  static getStyleSkin(style: number): string {
    return signOf(ClothingStyleRefMgr.it.getClothingStyleRefById(style), STYLES);
  }

  static getStyleColor(style: number): string {
    return ClothingStyleRefMgr.it.getClothingStyleRefById(style)?.color ?? '';
  }

  static getLabelSkin(label: number): string {
    return signOf(ClothingLabelRefMgr.it.getClothingLabelRefById(label), LABELS);
  }

  static getLabelColor(label: number): string {
    return ClothingLabelRefMgr.it.getClothingLabelRefById(label)?.color ?? '';
  }

  static getClothTypeSkin(parentType: number): string {
    return signOf(ClothingParentTypeRefMgr.it.getClothingParentTypeRefById(parentType), KINDS);
  }

  /** 1 is the best. */
  static getClothesRank({ refId }: { readonly refId: number }): number {
    return Math.min(RANKS.length, Math.max(1, RANKS.length + 2 - orderOf(refId)));
  }

  static getRankImageSkin(rank: number): string {
    return RANKS[rank - 1] ?? '';
  }

  static getLevelRatedWord(star: number): string {
    return ClothingStageRatedRefMgr.it.getClothingStageRatedRefById(star)?.name ?? '';
  }

  // From one to the other

  /** How many of these pieces she has. */
  static countOwned = (pieces: readonly number[]): number =>
    pieces.filter((piece) => ItemProxy.re.getCount(piece) > 0).length;

  /** Of a suit's own item, or of a piece that belongs to one. */
  static getSuitIdByItemId(itemId: number): number {
    const piece = ClothingRefMgr.it.rowOf(itemId);
    return piece ? piece.suitRefId : Number(ItemRefMgr.it.getItemRef(itemId)?.effectValue) || 0;
  }

  static getClothesRefById(pieces: readonly number[]): Piece[] {
    return known(pieces.map((piece) => ClothingRefMgr.it.rowOf(piece)));
  }

  static getSubTypeByClothes(pieces: readonly Piece[]): Record<number, Piece[]> {
    const groups: Record<number, Piece[]> = {};
    for (const piece of pieces) (groups[piece.typeRefId] ??= []).push(piece);
    return groups;
  }

  /** The item that stands for a suit. */
  static suitItem(suit: number): number {
    return SUIT_ITEMS + suit;
  }

  /** What a piece looks like on somebody. */
  static previewOutfit(piece: number): number[] {
    return [PLAIN_HAIR, piece];
  }

  // What other players sent names neither pictures nor folders: only what the tables know is shown

  static receivedBackdrop(bg: string | null | undefined): string {
    const [first = '', ...others] = ClothingBackgroundRefMgr.it
      .getAllRefs()
      .map(({ refId }) => PathUtil.getDressBackgroundPath(refId));
    return others.find((known) => known === bg) ?? first;
  }

  static receivedClothes(pieces: readonly number[]): number[] {
    return DressUtil.getClothesRefById(pieces).map(({ refId }) => refId);
  }

  // Search

  /** The handler runs once, when something was found. */
  static openDressSearchView(
    found: SearchHandler,
    items: readonly Searchable[],
    withSuits = false,
    suits: readonly Suit[] = [],
  ): void {
    ViewMgr.it.push('DressSearchView', [items, found, withSuits, suits]);
  }

  static openDressDecomposeView(tapped?: Node | null): void {
    pushView(tapped, 'DressDecomposeView');
  }

  static searchClothByKey(key: string, items: readonly DressSearchableInfo[]): DressSearchableInfo[] {
    return items.filter(({ id }) => ClothingRefMgr.it.rowOf(id)?.name.includes(key));
  }

  static searchSuitClothByKey(key: string, suits: readonly Suit[]): Suit[] {
    return suits.filter(({ name }) => name.includes(key));
  }

  /** All of the styles must be main styles. */
  static searchClothByStyles(styles: readonly Style[], items: readonly DressSearchableInfo[]): DressSearchableInfo[] {
    return items.filter(({ id }) => {
      const main = idsOf(ClothingRefMgr.it.rowOf(id)?.mainStyleRefId);
      return styles.every(({ refId }) => main.includes(refId));
    });
  }

  /** One of the labels is enough. */
  static searchClothByLabels(labels: readonly Label[], items: readonly DressSearchableInfo[]): DressSearchableInfo[] {
    return items.filter(({ id }) => labels.some(({ refId }) => refId === ClothingRefMgr.it.rowOf(id)?.labelRefId));
  }

  // The dressing room makes room for her

  static readonly leftEffect = slide({ x: -320 });
  static readonly rightEffect = slide({ x: 320 });
  static readonly topEffect = slide({ y: -420 });
  static readonly bottomEffect = slide({ y: 420 });
}

interface Searched {
  readonly refId?: number;
  readonly itemRefId?: number;
}

/** One thing that the search looks at, and where it came from. */
export class DressSearchableInfo {
  private constructor(
    readonly id: number,
    readonly info?: object,
  ) {}

  /** Items, goods and rows of the clothing table; without any, the clothes in her bag. */
  static parse(list: readonly Searched[] = ItemProxy.re.getTypeItemVOs(eITEM_TYPE.clothes)): DressSearchableInfo[] {
    return list.map((one) =>
      one.itemRefId === undefined
        ? new DressSearchableInfo(one.refId ?? 0)
        : new DressSearchableInfo(one.itemRefId, one),
    );
  }
}
