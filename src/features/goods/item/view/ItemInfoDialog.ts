import { dataHooks } from '#data/hooks';
import { ItemProxy } from '#data/item/ItemProxy';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { ItemConstant, type ItemRef } from '#data/ref/tables/ItemRefs';
import type { PointerEvent } from '#engine/Stage';
import { buildersToday } from '#features/guilds/guild/building';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { eEFFECT_TYPE, eITEM_SHOW_SALE_TYPE, eUSE_DECOMPOSE, eUSE_TYPE } from '#framework/enums/items';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ItemInfoDialogUI } from '#ui/item/ItemInfoDialog';
import type { GetWayItem } from './item/GetWayItem';

/**
 * Arguments of `ItemInfoDialog`. `operation` shows buttons such as "use" and "sell", `ways` the item's sources. The
 * view named `fromPage` closes when the player goes to one of these sources.
 */
export type ItemInfoArgs = readonly [item: ItemVO, operation?: boolean, ways?: boolean, fromPage?: unknown];

const { hourMake, treasure, IndustryRecruitment, guildExp, optionalTreasure, chuyouquan, training } = eEFFECT_TYPE;
/** Effect types of items of which the player can use several at once. */
const BATCH_EFFECTS: readonly number[] = [hourMake, treasure, IndustryRecruitment, guildExp];
const INCOME_MINUTES: Readonly<Record<number, number>> = {
  [eCURRENCY_INITIAL_TYPE.SILVER_SURFACE]: ItemConstant.ITEM_RATIO_200011,
  [eCURRENCY_INITIAL_TYPE.GOLD_SURFACE]: ItemConstant.ITEM_RATIO_200012,
};

/** Details of an item, with its sources and buttons to use, sell, split or compose it. */
export class ItemInfoDialog extends view(ItemInfoDialogUI)<ItemInfoArgs> {
  /** Owned count at the last update. The dialog closes when the item is used up, but not if the player never had it. */
  private owned = 0;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.ItemBc]: () => {
        const isUsedUp = this.owned > 0 && this.item.getBagCount() <= 0;
        if (isUsedUp) this.destroy();
        else this.updateUI();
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
    listChannel.renderHandler = (cell: GetWayItem, index: number) => {
      cell.itemId = this.item.itemRefId;
      cell.setData(listChannel.getItem(index)!, String(this.args[3] ?? ''));
    };
    btnUse.clickHandler = (tap: PointerEvent) => this.use(tap);
    btnDecompose.clickHandler = () => this.decompose();
    btnCompose.clickHandler = () => this.compose();
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid201, this.ui.btnUse);
  }

  protected override updateUI(): void {
    const { item, row, ui } = this;
    const [, operation = false, ways = true] = this.args;
    ui.uiItem.setData(item);
    ui.uiItem.setLabNum('');
    ui.lblName.text = item.itemName;
    ui.lblName.color = item.orderColor;
    this.owned = item.getBagCount();
    ui.lblNum.text = `${Language.p492}: ${item.getBriefBagCount()}`;
    ui.lblDesc.text = item.itemDesc;

    const channels = ways && !gameHooks.hideRecharge() ? (row?.obtainMethod ?? []) : [];
    ui.boxChannel.visible = channels.length > 0;
    ui.listChannel.array = channels;

    const isOffered = operation && ways && row !== null;
    const { notUse, itemSynthesisUse } = eUSE_TYPE;
    ui.btnUse.visible = isOffered && this.owned > 0 && row.useType !== notUse && row.useType !== itemSynthesisUse;
    ui.btnDecompose.visible = isOffered && row.saleType !== eITEM_SHOW_SALE_TYPE.notSell;
    ui.btnDecompose.label = row?.saleType === eITEM_SHOW_SALE_TYPE.direct ? Language.p493 : Language.p494;
    ui.btnCompose.visible = isOffered && ItemProxy.re.isItemCanCompose(row);
    ui.boxCount.visible = ui.btnUse.visible && BATCH_EFFECTS.includes(row?.effectType ?? 0);
    ui.uiCount.max = this.owned;
    this.showMoney();
    ui.boxBtn.visible = [ui.btnUse, ui.btnDecompose, ui.btnCompose].some((button) => button.visible);
  }

  private showMoney(): void {
    const { boxItemMoney, labMoneyNum, uiCount, boxCount } = this.ui;
    const minutes = INCOME_MINUTES[this.item.itemRefId];
    boxItemMoney.visible = minutes !== undefined;
    boxCount.height = minutes === undefined ? 112 : 156;
    if (minutes) labMoneyNum.text = `+${MathUtil.brief(dataHooks.totalProfit() * minutes * uiCount.count)}`;
  }

  private use(tap: PointerEvent): void {
    const { row, ui } = this;
    if (!row) return;
    const { useType, effectType } = row;
    if (useType !== eUSE_TYPE.directUse && useType !== eUSE_TYPE.getItemUse) return;
    if (BATCH_EFFECTS.includes(effectType)) {
      const refusal = effectType === guildExp ? constructionRefusal() : '';
      if (refusal) gameHooks.showTips(refusal);
      else this.send(ui.uiCount.count);
    } else if (effectType === optionalTreasure) {
      pushView(ui.btnUse, 'ItemChooseGiftDialog', [row.refId]);
      this.destroy();
    } else if (effectType === chuyouquan) {
      this.send(1);
      this.destroy();
    } else if (effectType === training) pushView(ui.btnUse, 'TalentTrainingUseItemDialog', [row.refId]);
    else if (row.effect) GetWayMgr.it.pushMediatorOfId(row.effect, ItemInfoDialog.NAME, tap);
    else gameHooks.showTips(Language.p498);
  }

  private send(count: number): void {
    const { btnUse } = this.ui;
    void submit(btnUse, () => ItemProxy.re.sendItemUse(this.item.itemRefId, count));
  }

  private decompose(): void {
    const { btnDecompose } = this.ui;
    if (this.row?.saleType === eITEM_SHOW_SALE_TYPE.direct) {
      pushView(btnDecompose, 'ItemUseDialog', [this.item, eUSE_DECOMPOSE.decompose]);
    } else if (OpenMgr.checkTipsOpen(eOpenRefId.bagFormationDecompose)) {
      pushView(btnDecompose, 'ItemCloseBranchDialog', [this.item]);
    }
  }

  private compose(): void {
    const recipe = this.row && ItemProxy.re.getItemComposeRef(this.row);
    if (recipe && OpenMgr.checkTipsOpen(eOpenRefId.bagFormationDecompose))
      pushView(this.ui.btnCompose, 'ItemComposeDialog', [recipe]);
  }
}

/** Reason why the player can't use construction materials for the guild now, or an empty text. */
function constructionRefusal(): string {
  if (GlobalData.player.guildId <= 0) return Language.p496;
  return buildersToday().isFull ? Language.p497 : '';
}
