import { ItemUtils } from '#data/item/ItemUtils';
import { getConstantRefNumber } from '#data/ref/constants';
import { ActivityCopyPriceRefMgr } from '#data/ref/tables/CommonRefs';
import { type PointerEvent, stage } from '#engine/Stage';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { InputMgr } from '#framework/util/InputMgr';
import { StringUtil } from '#framework/util/StringUtil';
import { flashCounter } from '#kit/counter/TitleResInfoItem';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit, submitText } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdCustomizeInfo } from '#protocol/net';
import { DressCollocationPlanViewUI } from '#ui/dress/DressCollocationPlanView';
import { DressProxy } from '../DressProxy';
import type { DressCollocationPlanItem } from './item/DressCollocationPlanItem';

/** Type of the rows in `ActivityCopyPriceRef` that contain the prices of outfit plans (saved outfits). */
const PLAN_PRICES = 1;
const [TOP, LINE, BOTTOM] = [66, 55, 22] as const;

/** Drop-down list of outfit plans (saved outfits). The player can select, rename and buy plans. */
export class DressCollocationPlanView extends DressCollocationPlanViewUI {
  private chosen = -1;
  private isOpen = false;
  /** Current name of the selected plan. Restored if the player enters characters that names can't contain. */
  private shownName = '';
  private handler: ((plan: CmdCustomizeInfo) => void) | null = null;

  constructor() {
    super();
    this.boxArrow.on('click', this, (tap: PointerEvent) => {
      tap.stopPropagation();
      this.toggle(!this.isOpen);
    });
    stage.on('click', this, () => this.toggle(false));
    this.list.renderHandler = (cell: DressCollocationPlanItem, index: number) => this.showCell(cell, index);
    this.list.tapHandler = (_item, _cell, index) => this.choose(index);
    this.txtName.on('blur', this, this.rename);
    AppFacade.it.listen(
      this,
      onAny([CmdCode.ClothingUnlockIndex, CmdCode.ClothingChangeCustomizeName], () => this.refresh()),
    );
    this.toggle(false);
  }

  setSelectHandler(handler: (plan: CmdCustomizeInfo) => void): void {
    this.handler = handler;
  }

  /** Position of the selected outfit plan, starting at 1. -1 if no plan is selected. */
  getChooseIndex(): number {
    return this.plans[this.chosen]?.index ?? -1;
  }

  updateChooseIndex(): void {
    this.chosen = DressProxy.re.getCollocationPlanIndex() - 1;
    this.refresh();
  }

  resetChooseIndex(): void {
    this.chosen = -1;
    this.refresh();
  }

  private get plans(): readonly CmdCustomizeInfo[] {
    return DressProxy.re.getCollocationPlan();
  }

  private refresh(): void {
    const { plans } = this;
    const isFull = plans.length >= getConstantRefNumber('CLOTHING_INDEX_COUNT_LIMIT');
    this.list.array = isFull ? [...plans] : [...plans, null];
    this.boxList.height = TOP + Math.min(LINE * this.list.length, this.list.maxHeight) + BOTTOM;
    this.shownName = plans[this.chosen]?.name ?? '';
    this.txtName.text = this.shownName;
  }

  private showCell({ txtName, btnAdd, imgSelect }: DressCollocationPlanItem, index: number): void {
    const plan = this.plans[index];
    txtName.text = plan?.name ?? '';
    btnAdd.visible = !plan;
    imgSelect.visible = !!plan && index === this.chosen;
  }

  private toggle(on: boolean): void {
    this.isOpen = on;
    this.boxList.visible = on;
    this.imgArrow.rotation = on ? 180 : 0;
  }

  private choose(index: number): void {
    const plan = this.plans[index];
    if (plan && DressProxy.re.isCollocationPlanOpen(index)) {
      this.chosen = index;
      this.handler?.(plan);
    } else this.buy();
    this.toggle(false);
    this.refresh();
  }

  private buy(): void {
    const nth = this.plans.length - getConstantRefNumber('CLOTHING_INDEX_DEFAULT_UNLOCKED') + 1;
    const row = ActivityCopyPriceRefMgr.it
      .getActivityCopyPriceRefList()
      .find(({ type, time }) => type === PLAN_PRICES && time === nth);
    const price = ItemUtils.design2itemList(row?.cost)[0]?.count;
    if (price === undefined) return;
    pushView(this.list, 'DressConfirmBuyPlanView', [
      price,
      () => {
        if (ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.DIAMONDS) < price) {
          ItemUtils.showDiamondNotEnoughTips();
          flashCounter(eCURRENCY_INITIAL_TYPE.DIAMONDS);
        } else void submit(this.list, () => DressProxy.re.requestClothingUnlockIndex());
      },
    ]);
  }

  private rename(): void {
    const typed = this.txtName.text;
    const name = StringUtil.trim(typed);
    const index = this.chosen + 1;
    const length = StringUtil.getUtf8len(name);
    const most = getConstantRefNumber('CLOTHING_NAME_MAX_LEN');
    if (typed === this.shownName) return;
    if (StringUtil.isSpecialChar(name)) this.refuse(Language.y167);
    else if (InputMgr.isHaveEmoji(name)) this.refuse(Language.p965);
    else if (length < getConstantRefNumber('CLOTHING_NAME_MIN_LEN') || length > most) {
      UIHelper.showTips(Language.p111 + most + Language.p112);
    } else
      void submitText(this.txtName, [name], (_checked) =>
        DressProxy.re.requestClothingChangeCustomizeName(index, typed),
      );
  }

  protected override onDestroy(): void {
    stage.offAllCaller(this);
    super.onDestroy();
  }

  private refuse(reason: string): void {
    UIHelper.showTips(reason);
    this.txtName.text = this.shownName;
  }
}
