import { dataHooks } from '#data/hooks';
import { ItemProxy } from '#data/item/ItemProxy';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { ItemConstant, type ItemRef } from '#data/ref/tables/ItemRefs';
import type { PointerEvent } from '#engine/Stage';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eEFFECT_TYPE, eITEM_SHOW_SALE_TYPE, eUSE_DECOMPOSE, eUSE_TYPE } from '#framework/enums/items';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { MathUtil } from '#framework/util/MathUtil';
import { BaseMediator, type Listens } from '#framework/view/BaseMediator';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import { ItemInfoDialogUI } from '#ui/item/ItemInfoDialog';
import { OpenMgr } from '../../funcOpen/OpenMgr';
import { ItemChooseGiftDialog } from './ItemChooseGiftDialog';
import { ItemCloseBranchDialog } from './ItemCloseBranchDialog';
import { ItemComposeDialog } from './ItemComposeDialog';
import { ItemUseDialog } from './ItemUseDialog';
import type { GetWayItem } from './item/GetWayItem';
import { openFrom } from './tap';

export type ItemInfoArgs = readonly [item: ItemVO, operation?: boolean, ways?: boolean, fromPage?: unknown];

const { hourMake, treasure, IndustryRecruitment, guildExp, optionalTreasure, chuyouquan, training } = eEFFECT_TYPE;
/** Used several at once. */
const COUNTED: readonly number[] = [hourMake, treasure, IndustryRecruitment, guildExp];
const MINUTES: Readonly<Record<number, number>> = {
  [eCURRENCY_INITIAL_TYPE.SILVER_SURFACE]: ItemConstant.ITEM_RATIO_200011,
  [eCURRENCY_INITIAL_TYPE.GOLD_SURFACE]: ItemConstant.ITEM_RATIO_200012,
};

/** What an item is, where to get it, and what to do with it. */
export class ItemInfoDialog extends BaseMediator<ItemInfoDialogUI, ItemInfoArgs> {
  static override readonly NAME: string = 'ItemInfoDialog';

  override init(): void {
    this.toDialog();
    this.setViewComponent(new ItemInfoDialogUI());
  }

  protected override listens(): Listens {
    return {
      [CmdCode.ItemBc]: () => {
        if (this.item.getBagCount() > 0) this.updateUI();
        else this.destroy();
      },
    };
  }

  private get item(): ItemVO {
    return this.args[0];
  }

  private get row(): ItemRef | null {
    return this.item.getItemConfig();
  }

  protected override onInitUI(): void {
    const { uiItem, uiCount, btnUse, btnDecompose, btnCompose, listChannel } = this.ui;
    uiItem.showTipsEnable = false;
    uiCount.on('change', this, this.showMoney);
    listChannel.renderHandler = (cell: GetWayItem) => {
      cell.itemId = this.item.itemRefId;
    };
    btnUse.clickHandler = (tap: PointerEvent) => this.use(tap);
    btnDecompose.clickHandler = () => this.decompose();
    btnCompose.clickHandler = () => this.compose();
    this.updateUI();
  }

  override onReopen(): void {
    this.updateUI();
  }

  private updateUI(): void {
    const { item, row, ui } = this;
    const [, operation = false, ways = true] = this.args;
    ui.uiItem.setData(item);
    ui.uiItem.setLabNum('');
    ui.lblName.text = item.itemName;
    ui.lblName.color = item.orderColor;
    ui.lblNum.text = `${Language.p492}: ${item.getBriefBagCount()}`;
    ui.lblDesc.text = item.itemDesc;

    ui.boxCount.visible = COUNTED.includes(row?.effectType ?? 0);
    ui.uiCount.max = item.getBagCount();
    this.showMoney();

    const channels = ways && !gameHooks.hideRecharge() ? (row?.obtainMethod ?? []) : [];
    ui.boxChannel.visible = channels.length > 0;
    ui.listChannel.array = channels;

    const isOffered = operation && ways && row !== null;
    const { notUse, itemSynthesisUse } = eUSE_TYPE;
    ui.btnUse.visible = isOffered && row.useType !== notUse && row.useType !== itemSynthesisUse;
    ui.btnDecompose.visible = isOffered && row.saleType !== eITEM_SHOW_SALE_TYPE.notSell;
    ui.btnDecompose.label = row?.saleType === eITEM_SHOW_SALE_TYPE.direct ? Language.p493 : Language.p494;
    ui.btnCompose.visible = isOffered && ItemProxy.re.isItemCanCompose(row);
    ui.boxBtn.visible = [ui.btnUse, ui.btnDecompose, ui.btnCompose].some((button) => button.visible);
  }

  private showMoney(): void {
    const { boxItemMoney, labMoneyNum, uiCount, boxCount } = this.ui;
    const minutes = MINUTES[this.item.itemRefId];
    boxItemMoney.visible = minutes !== undefined;
    boxCount.height = minutes === undefined ? 112 : 156;
    if (minutes) labMoneyNum.text = `+${MathUtil.brief(dataHooks.totalProfit() * minutes * uiCount.count)}`;
  }

  private use(tap: PointerEvent): void {
    const { row, ui } = this;
    if (!row) return;
    const { useType, effectType } = row;
    if (useType !== eUSE_TYPE.directUse && useType !== eUSE_TYPE.getItemUse) return;
    if (COUNTED.includes(effectType)) {
      if (effectType === guildExp && GlobalData.player.guildId <= 0) gameHooks.showTips(Language.p496);
      else this.send(ui.uiCount.count);
    } else if (effectType === optionalTreasure) {
      openFrom(ui.btnUse, ItemChooseGiftDialog, [row.refId]);
      this.destroy();
    } else if (effectType === chuyouquan) {
      this.send(1);
      this.destroy();
    } else if (effectType === training) gameHooks.showTips(Language.notBuiltYet);
    else if (row.effect) GetWayMgr.it.pushMediatorOfId(row.effect, ItemInfoDialog.NAME, tap);
    else gameHooks.showTips(Language.p498);
  }

  private send(count: number): void {
    const { btnUse } = this.ui;
    BeMgr.it.bindCode(btnUse, CmdCode.ItemUse);
    void sendOnce(btnUse, () => ItemProxy.re.sendItemUse(this.item.itemRefId, count));
  }

  private decompose(): void {
    const { btnDecompose } = this.ui;
    if (this.row?.saleType === eITEM_SHOW_SALE_TYPE.direct) {
      openFrom(btnDecompose, ItemUseDialog, [this.item, eUSE_DECOMPOSE.decompose]);
    } else if (OpenMgr.checkTipsOpen(eOpenRefId.bagFormationDecompose)) {
      openFrom(btnDecompose, ItemCloseBranchDialog, [this.item]);
    }
  }

  private compose(): void {
    const recipe = this.row && ItemProxy.re.getItemComposeRef(this.row);
    if (recipe && OpenMgr.checkTipsOpen(eOpenRefId.bagFormationDecompose))
      openFrom(this.ui.btnCompose, ItemComposeDialog, [recipe]);
  }
}
