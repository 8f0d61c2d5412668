import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import { eBUILDING_WORKER_NUM } from '#framework/enums/buildings';
import { EFnId } from '#framework/enums/EFnId';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { BaseMediator, type Listens } from '#framework/view/BaseMediator';
import { CommonLabelEffectScript } from '#kit/script/CommonLabelEffectScript';
import { showFacts } from '#kit/view/subject';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import { IndustryMainUI } from '#ui/building/IndustryMain';
import { FightUtil } from '../../fight/FightUtil';
import { openFrom } from '../../item/view/tap';
import { BuildingProxy } from '../BuildingProxy';
import { IndustryLevelRefMgr, WorkerPriceRefMgr } from '../BuildingRefs';
import { affordableWorkers, hiringCost } from '../BuildingRules';
import type { IndustryInfoVO, PositionVO } from '../IndustryInfoVO';
import { BuildingExtensionDialog } from './BuildingExtensionDialog';
import { BuildingProfitDetailsDialog } from './BuildingProfitDetailsDialog';
import { holdRepeat } from './holdRepeat';

export type IndustryArgs = readonly [building: number, source?: string, origin?: string];

const { DOLLAR, RENOWN } = eCURRENCY_INITIAL_TYPE;
/** "No more workers at this level." */
const NO_ROOM = 1005;

/** An open shop: who works there, what it earns, and how it grows. */
export class IndustryMain extends BaseMediator<IndustryMainUI, IndustryArgs> {
  static override readonly NAME: string = 'IndustryMain';
  static override readonly fnId: number = EFnId.industry;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new IndustryMainUI());
  }

  protected override listens(): Listens {
    return {
      ...super.listens(),
      [NotifyName.FIGHT_ATTR_CHANGE]: this.updateData,
      [CmdCode.ItemBc]: this.showPrice,
      [NotifyName.ITEM_FREQUENTLY_CHANGED]: this.showPrice,
    };
  }

  private get building(): number {
    return this.args[0];
  }
  private get shop(): IndustryInfoVO {
    return BuildingProxy.re.getIndustryInfoVO(this.building)!;
  }
  private get maxWorkers(): number {
    return GlobalData.player.playerLevelRef?.maxWorkerNum ?? 0;
  }
  private get wanted(): number {
    return GlobalData.player.buildingTenCount ? eBUILDING_WORKER_NUM.tween : eBUILDING_WORKER_NUM.one;
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.labNumber.addScript(CommonLabelEffectScript);
    ui.btnExtend.on('click', this, () => openFrom(ui.btnExtend, BuildingExtensionDialog, [this.building]));
    ui.btnProfit.on('click', this, () => openFrom(ui.btnProfit, BuildingProfitDetailsDialog, [this.building]));
    ui.imgTen.on('click', this, this.switchTen);
    holdRepeat(ui.btnExtension, () => this.hire());
    ui.listTalent.renderHandler = showSeat;
    this.updateData();
  }

  override onReopen(): void {
    this.ui.labNumber.getScript(CommonLabelEffectScript)?.forget();
    this.updateData();
  }

  private updateData(): void {
    const { ui, shop, maxWorkers } = this;
    const { ref, level, industryLevelRef } = shop.buildBaseInfoVO;
    ui.lblName.text = ref!.name;
    ui.imgBuilding.skin = PathUtil.getBuildingIcon(ref!.imgBuilding);
    ui.lbLevel.text = `Lv.${level}`;
    ui.lbDesc.text = ref!.desc;
    showFacts(ui.listFact, [
      [Language.perMinute, MathUtil.brief(FightUtil.getBuildingDollarProfit(this.building))],
      [Language.shopMultiple, `x${industryLevelRef?.buffMultiple ?? 1}${Language.p82}`],
    ]);
    ui.labNumber.text = `${shop.workerNum}/${maxWorkers}`;
    ui.labNumber.getScript(CommonLabelEffectScript)?.updateNumber(shop.workerNum);
    ui.barNumber.value = shop.workerNum / maxWorkers;
    ui.btnExtend.visible = IndustryLevelRefMgr.it.getIndustryLevelRefById(level + 1) !== null;
    ui.listTalent.array = [...shop.talentInfo];
    ui.imgCheck.selected = this.wanted > 1;
    this.showPrice();
  }

  /** With nobody left to hire, the last price stays. */
  private showPrice(): void {
    const prices = WorkerPriceRefMgr.it.pricesOf(this.building);
    const { workerNum } = this.shop;
    const price = hiringCost(prices, workerNum, this.wanted) || (prices.at(-1) ?? 0);
    this.ui.labWorketNum.text = MathUtil.brief(price);
  }

  private async switchTen(): Promise<void> {
    await sendOnce(this.ui.imgTen, () => BuildingProxy.re.sendWorkerTenCount(this.wanted > 1 ? 0 : 1));
    if (!this.ui.destroyed) this.updateData();
  }

  /** False when there is no point in trying again at once. */
  private hire(): boolean {
    const { building, shop, maxWorkers } = this;
    const { workerNum } = shop;
    if (workerNum >= maxWorkers) {
      gameHooks.showTips(NO_ROOM);
      ItemUtils.showItemGetWay(RENOWN);
      return false;
    }
    if (WorkerPriceRefMgr.it.workNumIsMax(building, workerNum)) {
      gameHooks.showTips(Language.p272);
      return false;
    }
    const money = ItemProxy.re.getCount(DOLLAR);
    const affordable = affordableWorkers(WorkerPriceRefMgr.it.pricesOf(building), workerNum, this.wanted, money);
    if (affordable === 0) {
      ItemUtils.moneyNotEnough();
      EventCenter.event(NotifyName.ITEM_NOT_ENOUGH, DOLLAR);
      return false;
    }
    const { btnExtension } = this.ui;
    BeMgr.it.bindCode(btnExtension, CmdCode.IndustryRecruitment);
    const count = Math.min(affordable, maxWorkers - workerNum);
    void sendOnce(btnExtension, () => BuildingProxy.re.sendIndustryRecruitment(building, count));
    return true;
  }
}

function showSeat(cell: { imgSeat: Node; imgLock: Node; lbState: Label; dataSource: PositionVO }): void {
  const { unlock, notUnlockString } = cell.dataSource;
  cell.imgSeat.gray = !unlock;
  cell.imgLock.visible = !unlock;
  cell.lbState.text = unlock ? Language.freeSeat : notUnlockString;
}
