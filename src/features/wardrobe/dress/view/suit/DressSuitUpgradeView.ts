import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { LeftRightScrollHelper } from '#kit/input/LeftRightScrollHelper';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { DressSuitUpgradeViewUI } from '#ui/dress/suit/DressSuitUpgradeView';
import { dressCtrl } from '../../badges';
import { DressHelper } from '../../DressHelper';
import type { DressModelBox } from '../../DressModelBox';
import { DressProxy } from '../../DressProxy';
import { ClothingSuitRefMgr, ClothingSuitTypeRefMgr, type Suit } from '../../DressRefs';
import { DressSuitUtil } from '../../DressSuitUtil';
import { DressUtil } from '../../DressUtil';

type Args = readonly [suits: readonly Suit[], index?: number, open?: boolean, from?: string, closeX?: number];

/** Tabs of the lower panel. `Level` and `Stage` require a complete suit. `Stage` exists only for suits with stages. */
enum Page {
  Attributes,
  Pieces,
  Level,
  Stage,
}

/** Heights of the lower panel, in pixels. */
const [OPEN_HEIGHT, CLOSED_HEIGHT] = [580, 116] as const;
const SLIDE_MS = 260;
/** Shows suits one by one on the player's figure. The lower panel contains attributes, pieces and upgrades. */
export class DressSuitUpgradeView extends view(DressSuitUpgradeViewUI)<Args> {
  protected _putClothingRefIds: readonly number[] = [];
  protected model: DressModelBox | null = null;
  private index = 0;
  private page = Page.Attributes;
  private isOpen = false;

  protected override listens(): EventHandlers {
    const { SuitLevelUp, SuitStageUp, SuitLevelInfo, ClothingSuitReward, ClothingSuitActiveBc, ItemBc } = CmdCode;
    return onAny([SuitLevelUp, SuitStageUp, SuitLevelInfo, ClothingSuitReward, ClothingSuitActiveBc, ItemBc], () =>
      this.browse(0),
    );
  }

  private get suit(): Suit {
    return this.args[0][this.index]!;
  }
  private get isOwned(): boolean {
    return DressProxy.re.isGetSuit(this.suit.refId);
  }
  private get canStage(): boolean {
    return ClothingSuitRefMgr.it.canStage(this.suit.refId);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const [back, on] = [() => this.browse(-1), () => this.browse(1)];
    const closeX = this.args[4];
    if (closeX !== undefined) ui.btnClose.x = closeX;
    ui.btnPrev.clickHandler = back;
    ui.btnNext.clickHandler = on;
    new LeftRightScrollHelper(ui.boxSubject, back, on);
    ui.boxClick.on('click', this, () => this.slide(!this.isOpen));
    ui.img.on('click', this, () => this.takeReward());
    ui.list.selectHandler = (page: number) => this.select(page);
    ui.list.on('click', this, () => this.slide(true));
  }

  protected override updateUI(): void {
    const [, index = 0, isOpen = false] = this.args;
    this.index = index;
    this.slide(isOpen);
    this.browse(0);
    this.ui.list.selectedIndex = isOpen ? Page.Level : Page.Attributes;
  }

  private browse(step: number): void {
    const { ui } = this;
    const to = this.index + step;
    if (!this.args[0][to] || (step !== 0 && !ui.btnNext.mouseEnabled)) return;
    this.index = to;
    const { suit, isOwned, canStage } = this;
    const pieces = suit.clothingRefIds;
    const [reward] = ItemUtils.design2itemList(suit.reward);
    ui.lblType.text = ClothingSuitTypeRefMgr.it.getClothingSuitTypeRefById(suit.suitTypeRefId)?.name ?? '';
    ui.lblName.text = suit.name;
    ui.lblCount.text = `${DressUtil.countOwned(pieces)}/${pieces.length}`;
    ui.img.visible = !isOwned || DressSuitUtil.hasRP(suit);
    ui.imgReward.skin = reward?.getItemIcon() ?? '';
    ui.lblReward.text = `x${reward?.count ?? 0}`;
    DressUtil.setStarByCount(ui.listStar, suit.star);
    if (step !== 0 && this.page >= Page.Level && !(canStage && isOwned)) this.page = Page.Attributes;
    this.showTabs();
    this.fillPages();
    this.bindBadges();
    this.showArrows();
    this.putSuitClothing();
  }

  private showTabs(): void {
    const { list } = this.ui;
    const { w203, w204, w205, w206 } = Language;
    const labels = [w203, w204, w205, ...(this.canStage ? [w206] : [])].join(',');
    if (list.labels !== labels) list.labels = labels;
    list.selectedIndex = this.page;
    for (const [page, tab] of list.items.entries()) tab.gray = page >= Page.Level && !this.isOwned;
  }

  private showArrows(): void {
    const { btnPrev, btnNext } = this.ui;
    btnPrev.visible = this.index > 0;
    btnNext.visible = this.index < this.args[0].length - 1;
  }

  private bindBadges(): void {
    const { ui, suit, canStage } = this;
    const { suitTypeRefId: type, refId } = suit;
    const base = dressCtrl.getDressSuitBasePath();
    const [lv, stage] = ['lv', 'stage'].map((step) => RPPathMgr.p4(base, type, refId, step));
    RPMgr.setNode(ui.img, RPPathMgr.p4(base, 'Reward', type, refId));
    for (const control of [ui.viewLv.btn, ui.list.items[Page.Level]]) RPMgr.setNode(control, lv!);
    if (canStage) for (const control of [ui.viewStage.btn, ui.list.items[Page.Stage]]) RPMgr.setNode(control, stage!);
    RPMgr.setIcon(DressSuitUtil.hasRP1(suit), ui.boxClick);
  }

  /** Puts the suit on the figure, and disables the arrows to other suits until this is done. */
  protected putSuitClothing(): void {
    const { ui } = this;
    const { clothingRefIds: pieces } = this.suit;
    if (pieces === this._putClothingRefIds) return;
    this._putClothingRefIds = pieces;
    this.enableArrows(false);
    DressHelper.showDressed(this, ui.boxAvatar, pieces, (model) => {
      this.model = model;
      this.enableArrows(true);
      void AutoAssetMgr.it.clearExchanged();
    });
  }

  private enableArrows(on: boolean): void {
    for (const arrow of [this.ui.btnPrev, this.ui.btnNext]) arrow.mouseEnabled = on;
  }

  private takeReward(): void {
    const { suit, ui } = this;
    if (DressSuitUtil.hasRP(suit)) void submit(ui.img, () => DressProxy.re.requestClothingSuitReward(suit.refId));
    else UIHelper.showTips(Language.w218);
  }

  private select(page: Page): void {
    const { ui, page: last } = this;
    if (page < 0) return;
    if (page >= Page.Level && !this.isOwned) {
      UIHelper.showTips(Language.w219);
      ui.list.selectedIndex = last;
      return;
    }
    this.page = page;
    for (const [index, view] of [ui.viewAttr, ui.viewPart, ui.viewLv, ui.viewStage].entries()) {
      view.visible = index === page;
    }
  }

  private slide(open: boolean): void {
    const { imgBottom, imgArrow } = this.ui;
    const moved = (open ? OPEN_HEIGHT : CLOSED_HEIGHT) - imgBottom.height;
    this.isOpen = open;
    imgBottom.height = open ? OPEN_HEIGHT : CLOSED_HEIGHT;
    imgArrow.rotation = open ? -90 : 90;
    if (moved !== 0) imgBottom.sway.from({ y: moved }, SLIDE_MS);
    this.showLists();
  }

  private get pagesWithPictures() {
    const { viewPart, viewLv, viewStage } = this.ui;
    return [viewPart, viewLv, ...(this.canStage ? [viewStage] : [])];
  }

  private fillPages(): void {
    for (const page of [this.ui.viewAttr, ...this.pagesWithPictures]) page.update(this.suit);
    this.showLists();
  }

  /** Loads the pictures in the tabs only while the lower panel is open, to save loading time. */
  private showLists(): void {
    if (this.isOpen) for (const page of this.pagesWithPictures) page.show();
  }
}
