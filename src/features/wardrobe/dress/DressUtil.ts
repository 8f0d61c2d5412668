import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { firstItemOfGoods, type ShopItemRef } from '#features/goods/shop/ShopRefs';
import { eITEM_TYPE } from '#framework/enums/items';
import { eShopId } from '#framework/enums/shops';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { pushView } from '#kit/view/tap';
import { DressProxy } from './DressProxy';
import {
  ClothingBackgroundRefMgr,
  type ClothingLabel,
  ClothingLabelRefMgr,
  ClothingParentTypeRefMgr,
  ClothingRefMgr,
  ClothingStageRatedRefMgr,
  ClothingStageRefMgr,
  type ClothingStyle,
  ClothingStyleRefMgr,
  ClothingSuitRefMgr,
  ClothingValueEvaluationRefMgr,
  type ContestStage,
  type Piece,
  type Suit,
} from './DressRefs';
import { bestOutfit, parseIds, pieceQuality, scorePiece, styleValue } from './DressRules';
import type { DressStarItem } from './view/item/DressStarItem';

/** Purpose for which the dressing room is open, not a type of clothes. `Normal`: the player's own outfit. */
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

/** Reason for opening a piece's detail view. All except `Normal` present a piece that the player has just received. */
export enum DressViewType {
  Normal = 1,
  GetSuit,
  WishTree,
  LimitLottery,
}

/** Id of a plain hairstyle, for figures that would otherwise have no hair. */
const PLAIN_HAIR = 501012;
const SUIT_ITEMS = 500000;
const SLIDE_MS = 260;

/** Default icons of styles, labels and types of clothes, used if the design tables name no icon. */
const STYLES = ['heart', 'candy', 'fan', 'leaf', 'crown', 'shield', 'feather', 'star', 'sun', 'moon', 'bell', 'ribbon'];
const LABELS = ['home', 'lantern', 'book', 'tea', 'ring', 'flower'];
const KINDS = ['hairpin', 'dress', 'necklace', 'shoes', 'fan'];

type Signed = { readonly refId: number; readonly icon: string } | null;

const iconPath = (row: Signed, signs: readonly string[]): string =>
  row ? PathUtil.getSystemIcon(row.icon || signs[(row.refId - 1) % signs.length]!) : '';

/** Minimum style values for the words "ordinary", "outstanding" and "stunning", if their table rows have none. */
const DEFAULT_MIN_VALUES = [0, 20, 65];

/** Pictures of the quality ranks of clothes, from the best rank to the lowest. */
const RANKS = [
  'ui/dress/img_score_01.png',
  'ui/dress/img_score_02.png',
  'ui/dress/img_score_03.png',
  'ui/dress/img_score_04.png',
] as const;

const withoutMissing = <T>(rows: readonly (T | null | undefined)[]): T[] => rows.filter((row): row is T => !!row);

/** Entry that the search dialog for clothes can find: a piece, or shop goods that contain a piece. */
export interface SearchableClothes {
  readonly refId: number;
  readonly suitRefId?: number;
}

/** Receives the results of a search for clothes. `labels` describe the search, such as the selected styles. */
export type ClothesSearchHandler = (
  labels: readonly string[],
  results: readonly SearchableClothes[],
  isSuits: boolean,
) => void;

/** Animations that slide a panel out of the view and back in. */
export interface PanelSlide {
  out(): void;
  back(): void;
}

const slide =
  (away: { readonly x?: number; readonly y?: number }) =>
  ({ sway }: Node): PanelSlide => ({
    out: () => sway.to(away, SLIDE_MS, ease.quadIn),
    back: () => sway.to({ x: 0, y: 0 }, SLIDE_MS),
  });

/** Helpers for clothes: contest scores, views, icons, conversions and search. For figures, see `DressHelper`. */
export class DressUtil {
  // Scores of clothes in contests, and the best clothes to wear or buy

  static getScore(piece: Piece | null | undefined, stage: ContestStage): number {
    return scorePiece(piece, stage);
  }

  /** Returns the best owned pieces for a contest, and pieces in the clothes shop that score higher. */
  static getBestList(
    stageId: number,
    mine: readonly Piece[] = DressProxy.re.getMyClothes(),
  ): [owned: Piece[], sold: Piece[]] {
    const stage = ClothingStageRefMgr.it.getClothingStageRefById(stageId);
    const score = (piece: Piece): number => DressUtil.getScore(piece, stage);
    // Sort the goods by score: of all goods that beat the owned piece, `bestOutfit` returns the last one.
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

  /**
   * Affordable piece in the clothes shop that would improve the player's outfit for a contest most. Undefined if no
   * piece would.
   */
  static getBestBuy(stageId: number): Piece | undefined {
    const stage = ClothingStageRefMgr.it.getClothingStageRefById(stageId);
    const mine = DressProxy.re.getMyClothes();
    const worth = (clothes: readonly Piece[]): number =>
      DressUtil.getBestList(stageId, clothes)[0].reduce((sum, piece) => sum + scorePiece(piece, stage), 0);
    const payable = DressUtil.wares.filter((row) => ItemUtils.isCostEnough(ShopProxy.re.getCost(row)));
    const offers = DressUtil.newTo(payable).map((piece) => ({ piece, worth: worth([...mine, piece]) }));
    const [best] = offers.sort((a, b) => b.worth - a.worth);
    return best && best.worth > worth(mine) ? best.piece : undefined;
  }

  /** Goods of the clothes shop that the player has unlocked. */
  private static get wares(): ShopItemRef[] {
    return ShopProxy.re.getShopItems(eShopId.ClothesShop).filter((row) => ShopProxy.re.isItemUnlock(row));
  }

  /** Pieces of clothing among these shop goods that the player doesn't own yet. */
  private static newTo(goods: readonly ShopItemRef[]): Piece[] {
    const pieces = withoutMissing(goods.map((row) => ClothingRefMgr.it.rowOf(firstItemOfGoods(row)?.itemRefId ?? 0)));
    return pieces.filter(({ refId }) => ItemProxy.re.getCount(refId) === 0);
  }

  // Opening the dressing room and the detail views of pieces and suits

  /** Opens the dressing room for the player's own outfit. For contests, call `runContest` instead. */
  static openDressMainView(from: string): void {
    if (ViewMgr.it.getMediator('DressMainView')?.args[0] !== DressType.Normal) ViewMgr.it.popByName('DressMainView');
    ViewMgr.it.push('DressMainView', [DressType.Normal, 0, null, from]);
  }

  /** Opens the detail view of a piece. `tapped`: the node that the player tapped, to log the tap for analytics. */
  static openDressDetailView(piece: number, tapped?: Node | null): void {
    pushView(tapped, 'DressDetailView', [piece, DressViewType.Normal]);
  }

  /**
   * Presents a piece that the player has just received, then calls `done`. `onlyNew`: calls `done` immediately if the
   * player already had the piece. `others`: items of the same reward that are presented afterwards.
   */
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

  /** Opens the detail view of a suit. `closeX`: x position of the close button in pixels. */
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

  /** Whether the shop sells only clothes. */
  static isDressShop(shopId: number): boolean {
    const goods = ShopProxy.re.getShopItems(shopId);
    return goods.length > 0 && goods.every((row) => firstItemOfGoods(row)?.type === eITEM_TYPE.clothes);
  }

  // Stars, styles, labels and quality ranks of clothes

  static setStar(view: DressStarItem, { refId }: { readonly refId: number }, isHorizontal = true): void {
    view.setData({ refId }, isHorizontal);
  }

  static setStarByCount(view: DressStarItem, count: number, isHorizontal = true): void {
    view.showStars(count, isHorizontal);
  }

  static getStyleRefById(ids: string | readonly number[]): ClothingStyle[] {
    return withoutMissing(parseIds(ids).map((id) => ClothingStyleRefMgr.it.getClothingStyleRefById(id)));
  }

  static getLabelRefById(ids: string | number | readonly number[]): ClothingLabel[] {
    return withoutMissing(parseIds(ids).map((id) => ClothingLabelRefMgr.it.getClothingLabelRefById(id)));
  }

  static getLabelList({ labelRefId }: Piece): ClothingLabel[] {
    return DressUtil.getLabelRefById(labelRefId);
  }

  /**
   * Lists a piece's value in each style as "style_value_mainStyles", such as "4_20_4,7" if 4 and 7 are the main styles.
   * The main styles come first, then the styles with the highest values.
   */
  static getSortedStyleRatedList(piece: Piece): string[] {
    const main = parseIds(piece.mainStyleRefId);
    return ClothingStyleRefMgr.it
      .getAllRefs()
      .map(({ refId }) => ({ refId, value: styleValue(piece, refId), isMain: main.includes(refId) }))
      .sort((a, b) => Number(b.isMain) - Number(a.isMain) || b.value - a.value)
      .map(({ refId, value }) => `${refId}_${value}_${piece.mainStyleRefId}`);
  }

  static getClothesEvaluationRef(value: number) {
    const rows = ClothingValueEvaluationRefMgr.it.getAllRefs();
    return rows.findLast((row) => value >= (row.value || (DEFAULT_MIN_VALUES[row.refId - 1] ?? 0))) ?? rows[0]!;
  }

  static getStyleSkin(style: number): string {
    return iconPath(ClothingStyleRefMgr.it.getClothingStyleRefById(style), STYLES);
  }

  static getStyleColor(style: number): string {
    return ClothingStyleRefMgr.it.getClothingStyleRefById(style)?.color ?? '';
  }

  static getLabelSkin(label: number): string {
    return iconPath(ClothingLabelRefMgr.it.getClothingLabelRefById(label), LABELS);
  }

  static getLabelColor(label: number): string {
    return ClothingLabelRefMgr.it.getClothingLabelRefById(label)?.color ?? '';
  }

  static getClothTypeSkin(parentType: number): string {
    return iconPath(ClothingParentTypeRefMgr.it.getClothingParentTypeRefById(parentType), KINDS);
  }

  /** Quality rank of a piece, as shown to the player. 1 is the best. */
  static getClothesRank({ refId }: { readonly refId: number }): number {
    return Math.min(RANKS.length, Math.max(1, RANKS.length + 2 - pieceQuality(refId)));
  }

  static getRankImageSkin(rank: number): string {
    return RANKS[rank - 1] ?? '';
  }

  static getLevelRatedWord(star: number): string {
    return ClothingStageRatedRefMgr.it.getClothingStageRatedRefById(star)?.name ?? '';
  }

  // Lookups between pieces, suits and items

  static countOwned = (pieces: readonly number[]): number =>
    pieces.filter((piece) => ItemProxy.re.getCount(piece) > 0).length;

  /** Returns the id of the suit that an item belongs to. Accepts the item of a whole suit, or a single piece. */
  static getSuitIdByItemId(itemId: number): number {
    const piece = ClothingRefMgr.it.rowOf(itemId);
    return piece ? piece.suitRefId : Number(ItemRefMgr.it.getItemRef(itemId)?.effectValue) || 0;
  }

  static getClothesRefById(pieces: readonly number[]): Piece[] {
    return withoutMissing(pieces.map((piece) => ClothingRefMgr.it.rowOf(piece)));
  }

  static getSubTypeByClothes(pieces: readonly Piece[]): Record<number, Piece[]> {
    const groups: Record<number, Piece[]> = {};
    for (const piece of pieces) (groups[piece.typeRefId] ??= []).push(piece);
    return groups;
  }

  /** Id of the item that represents a suit. */
  static suitItem(suit: number): number {
    return SUIT_ITEMS + suit;
  }

  /** Clothes of a figure that presents a single piece: the piece and a plain hairstyle. */
  static previewOutfit(piece: number): number[] {
    return [PLAIN_HAIR, piece];
  }

  // Data from other players. For safety, accept only backgrounds and clothes that are in the design tables, never paths
  // from a message.

  static receivedBackdrop(bg: string | null | undefined): string {
    const [first = '', ...others] = ClothingBackgroundRefMgr.it
      .getAllRefs()
      .map(({ refId }) => PathUtil.getDressBackgroundPath(refId));
    return others.find((known) => known === bg) ?? first;
  }

  static receivedClothes(pieces: readonly number[]): number[] {
    return DressUtil.getClothesRefById(pieces).map(({ refId }) => refId);
  }

  // Search for clothes and suits by name, style and label

  /** Opens the search dialog for clothes. Calls `found` once, as soon as a search has results. */
  static openDressSearchView(
    found: ClothesSearchHandler,
    items: readonly SearchableClothes[],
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

  /** Finds pieces that have all these styles among their main styles. */
  static searchClothByStyles(
    styles: readonly ClothingStyle[],
    items: readonly DressSearchableInfo[],
  ): DressSearchableInfo[] {
    return items.filter(({ id }) => {
      const main = parseIds(ClothingRefMgr.it.rowOf(id)?.mainStyleRefId);
      return styles.every(({ refId }) => main.includes(refId));
    });
  }

  /** Finds pieces with at least one of these labels. A label is an occasion, such as a tea party. */
  static searchClothByLabels(
    labels: readonly ClothingLabel[],
    items: readonly DressSearchableInfo[],
  ): DressSearchableInfo[] {
    return items.filter(({ id }) => labels.some(({ refId }) => refId === ClothingRefMgr.it.rowOf(id)?.labelRefId));
  }

  // Animations that slide a panel out of the dressing room, named after the side where the panel leaves

  static readonly leftEffect = slide({ x: -320 });
  static readonly rightEffect = slide({ x: 320 });
  static readonly topEffect = slide({ y: -420 });
  static readonly bottomEffect = slide({ y: 420 });
}

interface Searched {
  readonly refId?: number;
  readonly itemRefId?: number;
}

/** Piece of clothing that can be searched for. `info` is the item or the shop goods with this piece, if any. */
export class DressSearchableInfo {
  private constructor(
    readonly id: number,
    readonly info?: object,
  ) {}

  /** Creates search entries for items, shop goods or clothing rows; by default, for the clothes in the bag. */
  static parse(list: readonly Searched[] = ItemProxy.re.getTypeItemVOs(eITEM_TYPE.clothes)): DressSearchableInfo[] {
    return list.map((one) =>
      one.itemRefId === undefined
        ? new DressSearchableInfo(one.refId ?? 0)
        : new DressSearchableInfo(one.itemRefId, one),
    );
  }
}
