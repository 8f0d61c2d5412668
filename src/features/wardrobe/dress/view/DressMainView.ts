import { RPMgr } from '#data/redpoint/RPMgr';
import { getConstantRefValue } from '#data/ref/constants';
import type { PointerEvent } from '#engine/Stage';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { EFnId } from '#framework/enums/EFnId';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { eShopId } from '#framework/enums/shops';
import { eBackgroundMusic } from '#framework/enums/views';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { trackTap } from '#kit/dialog/trackTap';
import { MusicManager } from '#kit/sound/MusicManager';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdCustomizeInfo } from '#protocol/net';
import { DressMainViewUI } from '#ui/dress/DressMainView';
import { dressCtrl } from '../badges';
import { DressHelper } from '../DressHelper';
import type { DressModelBox } from '../DressModelBox';
import { DressProxy } from '../DressProxy';
import { ClothingTypeRefMgr, type Piece, type Suit } from '../DressRefs';
import { BOTTOM, missingTypes, putOnPieces, TOP } from '../DressRules';
import { DressType, DressUtil, type PanelSlide } from '../DressUtil';
import { dressHooks } from '../hooks';
import type { DressClothTypeItem } from './item/DressClothTypeItem';

type Confirm = ((clothes: number[], from: string) => unknown) | null;
type Args = readonly [type: DressType, stage?: number, confirm?: Confirm, from?: string, extra?: unknown];

type Types = readonly DressType[];

const { Normal, Level, BuildingStarLevel, Fc, Noctivagant, BuildingStarTheatre, Observatory, BuildingNewStar } =
  DressType;
/** Contests that the player gives up by closing the dressing room. Closing it therefore needs a confirmation. */
const CONTESTS: Types = [Level, BuildingStarLevel];
const WITH_AUTO_DRESS: Types = [Level, BuildingStarLevel, Noctivagant];
/** Contests that hide the buttons for the wardrobe and the suits. */
const WITHOUT_WARDROBE: Types = [Level, BuildingStarLevel, Fc, Noctivagant];
const WITH_BANNER: Types = [Fc, Noctivagant];
/**
 * First outfit of the figure in a contest: the player's entry in the fashion competition (`WITH_ENTRY`), or an outfit
 * that the caller passes (`WITH_OUTFIT`).
 */
const WITH_ENTRY: Types = [Level, Fc, Noctivagant];
const WITH_OUTFIT: Types = [BuildingStarTheatre, Observatory, BuildingNewStar];
const VISIBLE_TYPES = 6;
const typeOf = (piece: number) => ClothingTypeRefMgr.it.typeOf(piece);
const backdrop = (): string => PathUtil.getDressBackgroundPath(DressProxy.re.getBackgroundId());
const isSame = (a: readonly number[], b: readonly number[]): boolean =>
  a.length === b.length && a.every((piece) => b.includes(piece));

/** Dressing room, for the player's own outfit plans and for contests. */
export class DressMainView extends view(DressMainViewUI)<Args> {
  /**
   * Reopening the dressing room keeps the selected clothes. To open it for another contest, callers must close it
   * first.
   */
  override readonly goesOn = true;
  /** Worn pieces, in the order in which they were put on. */
  private modelClothes: readonly number[] = [];
  private initialClothes: readonly number[] = [];
  private model: DressModelBox | null = null;
  private isPreview = false;
  private slides: readonly PanelSlide[] = [];

  constructor(name: string) {
    super(name);
    // Send events when the view opens and closes: `runContest` waits until it has closed.
    this._isEventSwitch = true;
  }

  protected override listens(): EventHandlers {
    const { ClickNewClothing, ClothingSuitActiveBc, ClothingInfo, ClothingCustomizeInfoList } = CmdCode;
    const { DRESS_MAIN_VIEW_UPDATE_LIST, DRESS_CLICK_CLOTH_ITEM, DRESS_CLOTH_NEW_UPDATE } = NotifyName;
    return {
      ...onAny([ClickNewClothing, ClothingSuitActiveBc], this.showTypes),
      ...onAny([DRESS_MAIN_VIEW_UPDATE_LIST, DRESS_CLICK_CLOTH_ITEM, DRESS_CLOTH_NEW_UPDATE], this.showTypes),
      [ClothingInfo]: this.buildFigure,
      [ClothingCustomizeInfoList]: this.showPlans,
      [CmdCode.ClothingChangeBmg]: this.showBackground,
      [CmdCode.NewClothingBc]: () => {
        if (this.stage) DressProxy.re.calcBest(this.stage);
        this.showTypes();
      },
      [CmdCode.OtherPlayerClothingList]: (answer) => {
        if (answer.infos.length === 0) UIHelper.showTips(Language.y195);
        else pushView(null, 'DressSaveListDialog', [answer, this.modelClothes]);
      },
      [NotifyName.DRESS_PUT_ON_CLOTHES]: (pieces) => this.onClothesSelected(pieces),
      [NotifyName.DRESS_SELECT_OTHER_PLAYER]: (pieces) => this.onClothesSelected(pieces, true),
      [NotifyName.DRESS_MAIN_VIEW_CLICK_CLOTH_TYPE]: ([type, showsBest]) => {
        this.ui.viewSearchResult.hide();
        this.ui.viewClothes.showType(type, showsBest);
      },
      [NotifyName.DRESS_MAIN_VIEW_CLICK_CLOTH_SUIT]: () => {
        this.ui.viewSearchResult.hide();
        this.ui.viewClothes.showSuits();
      },
      [NotifyName.DRESS_MAIN_VIEW_CLOSE]: () => this.destroy(),
    };
  }

  private get type(): DressType {
    return this.args[0];
  }
  private get stage(): number {
    return this.args[1] ?? 0;
  }
  private get from(): string {
    return this.args[3] ?? '';
  }

  protected override onInitUI(): void {
    const { ui, type } = this;
    if (this.stage) DressProxy.re.calcBest(this.stage);
    ui.btnShop.visible = !gameHooks.hideRecharge();
    ui.btnTips.visible = this.stage > 0;
    ui.btnAuto.visible = WITH_AUTO_DRESS.includes(type) && OpenMgr.checkOpenId(eOpenRefId.AutoClothes);
    ui.btnWardrobe.visible = !WITHOUT_WARDROBE.includes(type);
    ui.btnSuit.visible = !WITHOUT_WARDROBE.includes(type);
    ui.btnShare.visible = type === Normal && OpenMgr.checkOpenId(eOpenRefId.dressShare);
    ui.boxBottom.visible = type !== Observatory;
    ui.viewPlan.visible = type === Normal;
    const { contestReady, useOutfit } = Language.languageDress;
    if (type !== Normal) ui.btnSave.label = WITH_OUTFIT.includes(type) ? useOutfit : contestReady;
    this.showTarget();
    this.bindButtons();
    this.slides = [
      DressUtil.leftEffect(ui.boxLeftTop),
      DressUtil.leftEffect(ui.boxBottom),
      DressUtil.rightEffect(ui.boxRight),
      DressUtil.topEffect(ui.boxLeftBottom),
      DressUtil.bottomEffect(ui.boxSheet),
    ];
    MusicManager.ins().playMusicById(eBackgroundMusic.dress);
    void DressProxy.re.requestClothingInfo();
    void DressProxy.re.requestClothingCustomizeInfoList();
    if (CONTESTS.includes(type) && dressHooks.playsContestItself()) this.autoClose();
  }

  override onReopen(): void {}

  /** Shows the contest's requirements, or a banner with the theme of the fashion competition or guild patrol. */
  private showTarget(): void {
    const { viewTarget, fcViewTarget } = this.ui;
    const { type, stage } = this;
    const wishes = type === BuildingNewStar ? dressHooks.newStarWishes() : null;
    viewTarget.visible = wishes !== null || (stage > 0 && CONTESTS.includes(type));
    if (wishes) {
      viewTarget.setSelectData(wishes.suggestStyleRefIds, wishes.suggestLabelRefIds, wishes.suggestClothingRefIds);
    } else if (viewTarget.visible) viewTarget.setData(stage);
    if (WITH_BANNER.includes(type)) dressHooks.showBanner(fcViewTarget, type, stage, this.args[4]);
  }

  private bindButtons(): void {
    const { ui } = this;
    const taps = [
      [ui.btnWardrobe, () => pushView(ui.btnWardrobe, 'DressWardrobeView')],
      [ui.btnSuit, () => GetWayMgr.it.pushMediatorOfIdWithoutArgs(EFnId.Dress_Suit)],
      [ui.btnShop, () => ShopProxy.re.openShopViewById(eShopId.ClothesShop, ui.btnShop)],
      [ui.btnSaveList, () => submit(ui.btnSaveList, () => DressProxy.re.sendOtherPlayerClothingList())],
      [ui.btnPlan, () => pushView(ui.btnPlan, 'DressPlanView', (plan) => this.wearPlan(plan))],
      [ui.btnShare, () => pushView(ui.btnShare, 'DressShareView', [backdrop(), this.modelClothes])],
      [ui.btnSearch, () => this.search()],
      [ui.btnReset, () => this.dress(this.initialClothes)],
      [ui.btnTips, () => DressUtil.openDressCollocationTipsView(this.stage, true)],
      [ui.btnAuto, () => this.wearBest()],
      [ui.btnPreview, () => this.preview(true)],
      [ui.boxSubject, () => this.onGroundTapped()],
      [ui.viewClothes, () => {}],
      [ui.viewSearchResult, () => {}],
    ] as const;
    for (const [control, act] of taps) {
      control.on('click', this, (tap: PointerEvent) => {
        tap.stopPropagation();
        void act();
      });
    }
    ui.btnSave.clickHandler = () => this.save();
    ui.btnClose.clickHandler = () => this.leave();
    RPMgr.setNode(ui.btnSuit, dressCtrl.getDressSuitBasePath());
    RPMgr.setNode(ui.btnWardrobe, dressCtrl.getDressBoxPath());
    ui.viewPlan.setSelectHandler((plan) => this.wearPlan(plan));
    ui.viewClothes.selected = (pieces) => this.onClothesSelected(pieces);
    ui.viewClothes.looked = (type) => {
      if (type === undefined) DressHelper.zoomOut(this.model);
      else DressHelper.focusAboveTray(this.model, type);
    };
    ui.listType.renderHandler = (cell: DressClothTypeItem, index: number) =>
      cell.setData(ui.listType.getItem(index), this.stage > 0);
  }

  override collectGuideNode(): void {
    const { ui } = this;
    const { listClothes } = ui.viewClothes;
    const { uid3, uid4, uid5, uid6, uid7, uid8, uid9, uid10, uid11, uid42, uid130 } = CGuideUid;
    this.setGuideUI(uid3, () => ui.listType.getCell(0));
    this.setGuideUI(uid4, () => ui.listType.getCell(2));
    this.setGuideUI(uid5, () => ui.listType.getCell(3));
    this.setGuideUI(uid6, ui.btnSave);
    this.setGuideUI(uid7, ui.btnClose);
    this.setGuideUI(uid8, ui.boxAvatar);
    this.setGuideUI(uid9, () => listClothes.getCell(2));
    this.setGuideUI(uid10, () => listClothes.getCell(1));
    this.setGuideUI(uid11, () => listClothes.getCell(0));
    this.setGuideUI(uid42, ui.btnAuto);
    this.setGuideUI(uid130, ui.viewTarget);
  }

  private buildFigure(): void {
    if (this.model) return;
    const { type, args } = this;
    if (type === Normal) this.initialClothes = DressProxy.re.getDressClothes();
    else if (WITH_ENTRY.includes(type)) this.initialClothes = dressHooks.competitionEntry();
    else if (WITH_OUTFIT.includes(type)) this.initialClothes = (args[4] as readonly number[] | undefined) ?? [];
    // Keep pieces that the player put on before the outfit was loaded.
    this.modelClothes = putOnPieces(this.initialClothes, this.modelClothes, typeOf);
    DressHelper.putModelCallback(this.ui.boxAvatar, (model) => {
      this.model = model;
      this.dress(this.modelClothes);
    });
    this.showTypes();
    this.isGuideReady = true;
  }

  private dress(clothes: readonly number[]): void {
    this.modelClothes = clothes;
    DressProxy.re.figure = clothes;
    DressHelper.setModelClothes(this.model, clothes);
    this.ui.viewClothes.clothes = clothes;
    this.showBackground();
  }

  /** Puts the pieces on, or takes off a single piece that is already worn. `replace` removes all other clothes. */
  private onClothesSelected(pieces: readonly number[], replace = false): void {
    const { modelClothes: worn } = this;
    if (pieces.length === 0) return;
    const [piece = 0] = pieces;
    if (replace) this.dress(putOnPieces([], pieces, typeOf));
    else if (pieces.length === 1 && worn.includes(piece)) this.dress(worn.filter((other) => other !== piece));
    else this.dress(putOnPieces(worn, pieces, typeOf));
  }

  private wearPlan({ look }: CmdCustomizeInfo): void {
    this.onClothesSelected(look?.clothingRefId ?? [], true);
  }

  private wearBest(): void {
    const [best] = DressProxy.re.getBestList();
    if (best.length === 0) UIHelper.showTips(Language.languageDress.nothingFits);
    this.onClothesSelected(
      best.map(({ refId }) => refId),
      true,
    );
  }

  private showBackground(): void {
    this.ui.imgBG.skin = backdrop();
    this.setFemaleBg(this.modelClothes);
  }

  private showTypes(): void {
    const { listType } = this.ui;
    const types = DressProxy.re.getTypeListAll();
    // If not all types fit, add a gap that cuts off the last visible one, so that players see that the list scrolls.
    listType.spaceX = types.length > VISIBLE_TYPES ? 8 : 0;
    listType.array = types;
  }

  /** Selects the saved outfit that the player wears, unless another one is already selected. */
  private showPlans(): void {
    const { viewPlan } = this.ui;
    if (this.type !== Normal) viewPlan.resetChooseIndex();
    else if (viewPlan.getChooseIndex() < 0) viewPlan.updateChooseIndex();
  }

  private onGroundTapped(): void {
    if (this.isPreview) this.preview(false);
    else if (this.ui.viewSearchResult.visible) this.endSearch();
    else this.ui.viewClothes.close();
  }

  /** Searches the player's clothes and suits, and lists the results below the figure. */
  private search(): void {
    const { viewClothes, viewSearchResult } = this.ui;
    const pieces = DressProxy.re.getMyClothes();
    const suits = DressProxy.re.getMySuit();
    trackTap(this.ui.btnSearch, 'DressSearchView');
    DressUtil.openDressSearchView(
      (labels, results, isSuits) => {
        const rows: readonly (Piece | Suit)[] = isSuits ? suits : pieces;
        const found = new Set(results.map(({ refId }) => refId));
        viewClothes.showFound(
          rows.filter(({ refId }) => found.has(refId)),
          this.stage > 0,
        );
        viewSearchResult.setData(labels.join(' '), () => this.endSearch());
      },
      pieces,
      true,
      suits,
    );
  }

  private endSearch(): void {
    this.ui.viewSearchResult.hide();
    this.ui.viewClothes.close();
  }

  private preview(on: boolean): void {
    const { ui, slides, model } = this;
    this.isPreview = on;
    this.endSearch();
    ui.boxUI.visible = !on;
    for (const slide of slides) on ? slide.out() : slide.back();
    if (on) DressHelper.zoomIn(model);
    else DressHelper.zoomOut(model);
  }

  private isHasBaseClothes(): boolean {
    const { dressNoBaseClothes, dressNoBaseUpClothes, dressNoBaseDownClothes } = Language.languageDress;
    const types = Object.keys(DressUtil.getSubTypeByClothes(DressUtil.getClothesRefById(this.modelClothes))).map(
      Number,
    );
    const missing = missingTypes(types, getConstantRefValue('CLOTHING_BASE_TYPE_ID'));
    if (missing.length === 0) return true;
    const [noTop, noBottom] = [missing.includes(TOP), missing.includes(BOTTOM)];
    if (noTop === noBottom) UIHelper.showTips(dressNoBaseClothes);
    else UIHelper.showTips(noTop ? dressNoBaseUpClothes : dressNoBaseDownClothes);
    return false;
  }

  private get isUnchanged(): boolean {
    return isSame(this.modelClothes, DressProxy.re.getDressClothes());
  }

  private save(): void {
    if (!this.isHasBaseClothes()) return;
    if (this.type === Fc) this.enterCompetition();
    else if (this.type !== Normal) void this.submitOutfit();
    else if (this.isUnchanged) UIHelper.showTips(Language.languageDress.dressNoChange);
    else void this.savePlan();
  }

  /** Saves the clothes on the figure to the selected outfit plan. Returns false if the server refused. */
  private async savePlan(): Promise<boolean> {
    const clothes = [...this.modelClothes];
    const plan = Math.max(1, this.ui.viewPlan.getChooseIndex());
    const isSaved = await submit(this.ui.btnSave, async () => {
      await DressProxy.re.requestClothingSaveCustomizeInfo(plan, clothes);
      return true;
    });
    if (!isSaved) return false;
    UIHelper.showTips(Language.p326);
    this.args[2]?.(clothes, this.from);
    return true;
  }

  /** Enters the outfit in the fashion competition. Asks before it replaces an earlier entry. */
  private enterCompetition(): void {
    const entry = dressHooks.competitionEntry();
    const enter = () => void this.submitOutfit();
    const { fc13, fc14, fc15 } = Language;
    if (entry.length === 0) enter();
    else if (isSame(this.modelClothes, entry)) UIHelper.showTips(Language.languageDress.dressNoChange);
    else UIHelper.showGameTipsDialog({ content: fc13, confirm: enter, confirmTitle: fc14, cancelTitle: fc15 });
  }

  /** Passes the outfit to the caller. The save button is disabled until the caller has finished. */
  private async submitOutfit(): Promise<void> {
    const { btnSave } = this.ui;
    const clothes = [...this.modelClothes];
    if (this.type === Level) DressProxy.re.storyClothes = clothes;
    btnSave.disabled = true;
    try {
      await submit(btnSave, async () => this.args[2]?.([...clothes], this.from));
    } finally {
      if (!btnSave.destroyed) btnSave.disabled = false;
    }
  }

  private leave(): void {
    const { type } = this;
    if (type === Normal && !this.isUnchanged) {
      UIHelper.showGameTipsDialog({
        content: `${Language.p325}?`,
        confirm: () => void this.saveAndLeave(),
        confirmTitle: Language.p327,
        cancel: () => this.destroy(),
        cancelTitle: Language.p328,
      });
    } else if (CONTESTS.includes(type)) UIHelper.showConfirmView(`${Language.p329}？`, () => this.destroy());
    else this.destroy();
  }

  private async saveAndLeave(): Promise<void> {
    if (this.isHasBaseClothes() && (await this.savePlan())) this.destroy();
  }

  protected override onClose(): void {
    DressProxy.re.figure = null;
  }
}
