import { ItemProxy } from '#data/item/ItemProxy';
import { getConstantRefValue } from '#data/ref/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import {
  ChatChannel,
  type CmdClothingLevelInfo,
  type CmdCustomizeInfo,
  type CmdPlayerMansionInfoRspMsg,
  type CmdSuitInfo,
} from '#protocol/net';
import {
  type ClothingParentType,
  ClothingParentTypeRefMgr,
  ClothingRefMgr,
  ClothingSuitRefMgr,
  ClothingTypeRefMgr,
  type Piece,
  type SubType,
  type Suit,
} from './DressRefs';
import { DressUtil } from './DressUtil';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent when the player has gained or upgraded a piece of clothing. */
    [NotifyName.CLOTH_LEVEL]: undefined;
    /** Sent when the "new" marks of clothes have changed. */
    [NotifyName.DRESS_CLOTH_NEW_UPDATE]: undefined;
  }
}

/** Id of the tab that lists whole suits instead of single pieces. */
export const SUITS_TAB = 999;
const FIRST_BACKGROUND = 600001;

interface Wardrobe {
  /** Ids of the clothes that the player wears, without unsaved changes in the dressing room. */
  dressClothIds: readonly number[];
  /** Saved outfits. The outfit with the number n is at index n - 1. */
  collocationPlan: CmdCustomizeInfo[];
  /** Number of the saved outfit that the player wears. 0 until the server has answered. */
  curCollocationPlanIndex: number;
  suitInfo: Map<number, CmdSuitInfo>;
  newClothIds: Set<number>;
  clothingLevelInfo: Map<number, CmdClothingLevelInfo>;
  bestList: [owned: Piece[], sold: Piece[]];
  curBackgroundId: number;
  /** Clothes from the last contest in the story. The player wears them in the story scene after the contest. */
  storyClothes: readonly number[];
  /** Ids of the clothes that the figure in the dressing room wears. Null while the dressing room is closed. */
  figure: readonly number[] | null;
  viewType: string;
  shareTime: number;
  shareBg: string;
  shareClothes: readonly number[];
}

/** The player's wardrobe: owned pieces and suits, worn clothes and saved outfits. */
export class DressProxy extends StateProxy<Wardrobe> {
  static override readonly NAME: string = 'DressProxy';
  declare static readonly re: DressProxy;

  protected fresh(): Wardrobe {
    return {
      dressClothIds: [],
      collocationPlan: [],
      curCollocationPlanIndex: 0,
      suitInfo: new Map(),
      newClothIds: new Set(),
      clothingLevelInfo: new Map(),
      bestList: [[], []],
      curBackgroundId: FIRST_BACKGROUND,
      storyClothes: [],
      figure: null,
      viewType: '',
      shareTime: 0,
      shareBg: '',
      shareClothes: [],
    };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.NewClothingBc, this, ({ clothing }) => {
      for (const piece of clothing) this.state.newClothIds.add(piece);
      this.own(clothing);
      AppFacade.it.tell(NotifyName.CLOTH_LEVEL);
    });
    handleBroadcast(CmdCode.ClothingSuitActiveBc, this, ({ info }) => this.keepSuits(info));
  }

  requestClothingInfo = () =>
    request(CmdCode.ClothingInfo, null, ({ clothing, bmgRefId }) => {
      this.own(clothing);
      this.state.curBackgroundId = bmgRefId || FIRST_BACKGROUND;
    });

  requestClothingCustomizeInfoList = () =>
    request(CmdCode.ClothingCustomizeInfoList, null, ({ customizeInfo, favoriteIndex }) => {
      this.state.collocationPlan = customizeInfo.sort((a, b) => a.index - b.index);
      this.state.curCollocationPlanIndex = favoriteIndex;
      this.wearPlan(favoriteIndex);
    });

  requestNewClothing = () =>
    request(CmdCode.NewClothing, null, ({ clothing }) => {
      this.state.newClothIds = new Set(clothing);
    });

  sendClothingLevelInfo = () =>
    request(CmdCode.ClothingLevelInfo, null, ({ levelInfo }) => {
      this.state.clothingLevelInfo = new Map(levelInfo.map((info) => [info.clothingRefId, info]));
    });

  requestClothingSuitInfoList = () =>
    request(CmdCode.ClothingSuitInfoList, null, ({ info }) => {
      this.state.suitInfo.clear();
      this.keepSuits(info);
    });

  /** Saves the outfit with this number. From then on, the player wears this outfit. */
  async requestClothingSaveCustomizeInfo(index: number, clothingRefId: readonly number[]): Promise<void> {
    const answer = await request(
      CmdCode.ClothingSaveCustomizeInfo,
      { index, clothingRefId: [...clothingRefId] },
      ({ index, look }) => {
        const plan = this.planOf(index);
        if (plan) plan.look = look;
        this.wearPlan(this.state.curCollocationPlanIndex);
      },
    );
    await this.requestClothingChooseFavorite(answer.index);
    this.tellClothes();
  }

  async requestClothingChooseFavorite(index: number): Promise<void> {
    if (index === this.state.curCollocationPlanIndex) return;
    await request(CmdCode.ClothingChooseFavorite, { index }, (answer) => {
      this.state.curCollocationPlanIndex = answer.index;
      this.wearPlan(answer.index);
    });
    this.tellClothes();
  }

  async requestClothingChangeCustomizeName(index: number, name: string): Promise<void> {
    const known = this.planOf(index);
    if (!known || known.name === name) return;
    await request(CmdCode.ClothingChangeCustomizeName, { index, name }, (answer) => {
      const plan = this.planOf(answer.index);
      if (plan) plan.name = answer.name;
    });
  }

  requestClothingUnlockIndex = () =>
    request(CmdCode.ClothingUnlockIndex, null, ({ customizeInfo }) => {
      if (customizeInfo) this.state.collocationPlan.push(customizeInfo);
    });

  requestClothingSuitReward = (refId: number) =>
    request(CmdCode.ClothingSuitReward, { refId }, ({ info }) => this.keepSuits(info ? [info] : []));

  requestClothingShare = (
    channel: number = ChatChannel.World,
    friendId = -1,
    clothingRefIds: readonly number[] = this.state.shareClothes,
    bg: string = this.state.shareBg,
  ) =>
    request(
      CmdCode.ClothingShare,
      { clothingRefIds: [...clothingRefIds], channel, bg, ...(friendId > 0 && { friendId }) },
      () => {
        const pause = Number(getConstantRefValue('SHARE_SOULMATE_AND_CLOTHING_CD'));
        this.state.shareTime = pause ? TimerUtils.serverTime + (pause + 1) * TimerUtils.seconds : 0;
      },
    );

  sendOtherPlayerClothingSave = (playerId: number, clothingRefIds: readonly number[]) =>
    request(CmdCode.OtherPlayerClothingSave, { playerId, clothingRefIds: [...clothingRefIds] });

  sendOtherPlayerClothingDelete = (uniqueId: number | bigint) =>
    request(CmdCode.OtherPlayerClothingDelete, { uniqueId });

  sendOtherPlayerClothingList = () => request(CmdCode.OtherPlayerClothingList);

  /** Removes the "new" marks of these pieces, and tells the server that the player has seen them. */
  private removeNewMarks(pieces: readonly number[]): void {
    const seen = pieces.filter((piece) => this.state.newClothIds.delete(piece));
    if (seen.length > 0) void request(CmdCode.ClickNewClothing, { clothing: seen });
  }

  postPlayerMansionInfo({ clothingInfo }: CmdPlayerMansionInfoRspMsg): void {
    if (!this.planOf(this.state.curCollocationPlanIndex)) {
      this.state.dressClothIds = clothingInfo?.look?.clothingRefId ?? [];
    }
  }

  // Worn clothes and current background

  /**
   * Whether the player wears the piece. While the dressing room is open, this refers to the clothes that the player is
   * trying on.
   */
  isDressClothes(piece: number): boolean {
    return (this.state.figure ?? this.state.dressClothIds).includes(piece);
  }

  getDressClothes(): readonly number[] {
    return this.state.dressClothIds;
  }

  /** Clothes that the player wears in story scenes: the clothes from the last contest, or else the usual outfit. */
  get storyClothes(): readonly number[] {
    const { storyClothes, dressClothIds } = this.state;
    return storyClothes.length > 0 ? storyClothes : dressClothIds;
  }
  set storyClothes(clothes: readonly number[]) {
    this.state.storyClothes = clothes;
  }

  set figure(clothes: readonly number[] | null) {
    this.state.figure = clothes;
  }

  getBackgroundId(): number {
    return this.state.curBackgroundId;
  }

  // Owned clothes with their levels, and the types of clothes

  getClothAttrInfo(piece: number): CmdClothingLevelInfo | undefined {
    return this.state.clothingLevelInfo.get(piece);
  }

  getAllClothAttrInfo(): CmdClothingLevelInfo[] {
    return [...this.state.clothingLevelInfo.values()];
  }

  getOwnedClothesNum(): number {
    return this.state.clothingLevelInfo.size;
  }

  getMyClothes(pieces: readonly Piece[] = ClothingRefMgr.it.getAllRefs()): Piece[] {
    return pieces.filter(({ refId }) => ItemProxy.re.getCount(refId) > 0);
  }

  getMyClothesByType(parentType: number): Piece[] {
    return this.getSubTypeList(parentType).flatMap(({ refId }) => this.getMyClothesBySubType(refId));
  }

  getMyClothesBySubType(type: number): Piece[] {
    return this.getMyClothes().filter(({ typeRefId }) => typeRefId === type);
  }

  getTypeList(): ClothingParentType[] {
    return ClothingParentTypeRefMgr.it.getAllRefs();
  }

  getTypeListAll(): ClothingParentType[] {
    return [...this.getTypeList(), { refId: SUITS_TAB, name: '', icon: '' }];
  }

  getSubTypeList(parentType: number): SubType[] {
    return ClothingTypeRefMgr.it.getAllRefs().filter(({ parentTypeRefId }) => parentTypeRefId === parentType);
  }

  getTypeBySubType(type: number): ClothingParentType | null {
    const row = ClothingTypeRefMgr.it.getClothingTypeRefById(type);
    return row && ClothingParentTypeRefMgr.it.getClothingParentTypeRefById(row.parentTypeRefId);
  }

  // Marks on new clothes that the player hasn't viewed yet

  checkHasNewClothes(): boolean {
    return this.state.newClothIds.size > 0;
  }

  checkTypeHasNewClothes(parentType: number): boolean {
    return [...this.state.newClothIds].some(
      (piece) => ClothingTypeRefMgr.it.typeOf(piece)?.parentTypeRefId === parentType,
    );
  }

  checkIsNewClothes(piece: number): boolean {
    return this.state.newClothIds.has(piece);
  }

  setClothesChecked(piece: number): void {
    this.removeNewMarks([piece]);
  }

  setSubTypeClothesChecked(type: number): void {
    this.removeNewMarks(
      [...this.state.newClothIds].filter((piece) => ClothingTypeRefMgr.it.typeOf(piece)?.refId === type),
    );
  }

  /** Removes the "new" marks of all pieces of a suit. */
  setSuitChecked(suit: number): void {
    this.removeNewMarks(ClothingSuitRefMgr.it.getClothingSuitRefById(suit)?.clothingRefIds ?? []);
  }

  // Suits that the player owns

  getSuitInfo(suit: number): CmdSuitInfo | undefined {
    return this.state.suitInfo.get(suit);
  }

  isGetSuit(suit: number): boolean {
    return this.state.suitInfo.has(suit);
  }

  getMySuit(): Suit[] {
    return ClothingSuitRefMgr.it.getAllRefs().filter(({ refId }) => this.isGetSuit(refId));
  }

  getAllSuitNum(): number {
    return ClothingSuitRefMgr.it.getAllRefs().length;
  }

  getAllOwnedSuitNum(): number {
    return this.state.suitInfo.size;
  }

  // Saved outfits, called "collocation plans" in names

  getCollocationPlan(): readonly CmdCustomizeInfo[] {
    return this.state.collocationPlan;
  }

  getCollocationPlanIndex(): number {
    return this.state.curCollocationPlanIndex;
  }

  isCollocationPlanOpen(position: number): boolean {
    return position in this.state.collocationPlan;
  }

  // Best clothes for a contest: `calcBest` stores them, `getBestList` returns them

  calcBest(stage: number): void {
    this.state.bestList = DressUtil.getBestList(stage);
  }

  getBestList(): readonly [owned: readonly Piece[], sold: readonly Piece[]] {
    return this.state.bestList;
  }

  // Outfit to share, and the open view that lists clothes (`viewType`): the wardrobe, a shop, or none

  setShareClothes(bg: string, clothes: readonly number[]): void {
    this.state.shareBg = bg;
    this.state.shareClothes = clothes;
  }

  get shareTime(): number {
    return this.state.shareTime;
  }

  get viewType(): string {
    return this.state.viewType;
  }
  set viewType(name: string) {
    this.state.viewType = name;
  }

  private planOf(index: number): CmdCustomizeInfo | undefined {
    return this.state.collocationPlan.find((plan) => plan.index === index);
  }

  private wearPlan(index: number): void {
    const plan = this.planOf(index);
    if (plan) this.state.dressClothIds = plan.look?.clothingRefId ?? [];
  }

  private own(pieces: readonly number[]): void {
    const { clothingLevelInfo: known } = this.state;
    for (const clothingRefId of pieces) {
      if (!known.has(clothingRefId)) known.set(clothingRefId, { clothingRefId, level: 0 });
    }
  }

  private keepSuits(records: readonly CmdSuitInfo[]): void {
    for (const record of records) {
      if (ClothingSuitRefMgr.it.getClothingSuitRefById(record.refId)) this.state.suitInfo.set(record.refId, record);
    }
  }

  private tellClothes(): void {
    AppFacade.it.sendNotification(NotifyName.DRESS_CLOTHES_CHANGED, this.state.dressClothIds);
  }
}
