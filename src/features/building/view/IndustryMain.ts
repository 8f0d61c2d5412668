import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { eBUILDING_WORKER_NUM, eUP_AND_DOWN } from '#framework/enums/buildings';
import { EFnId } from '#framework/enums/EFnId';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { CGuideUid } from '#framework/enums/guide';
import { type Listens, on } from '#framework/facade/Bodies';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { CommonLabelEffectScript } from '#kit/script/CommonLabelEffectScript';
import { showFacts } from '#kit/view/subject';
import { ask, open } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { IndustryMainUI } from '#ui/building/IndustryMain';
import { FightUtil } from '../../fight/FightUtil';
import { sources } from '../../fight/sources';
import { BuildingProxy } from '../BuildingProxy';
import { IndustryLevelRefMgr, WorkerPriceRefMgr } from '../BuildingRefs';
import { affordableWorkers, hiringCost } from '../BuildingRules';
import type { IndustryInfoVO, PositionVO } from '../IndustryInfoVO';
import { holdRepeat } from './holdRepeat';

export type IndustryArgs = readonly [building: number, source?: string, origin?: string];

const { DOLLAR, RENOWN } = eCURRENCY_INITIAL_TYPE;
/** "No more workers at this level." */
const NO_ROOM = 1005;

/** An open shop: who works there, what it earns, and how it grows. */
export class IndustryMain extends view(IndustryMainUI, EFnId.industry)<IndustryArgs> {
  protected override listens(): Listens {
    return {
      ...on([NotifyName.FIGHT_ATTR_CHANGE, CmdCode.WorkerTenCount], this.updateUI),
      ...on([CmdCode.ItemBc, NotifyName.ITEM_FREQUENTLY_CHANGED], this.showPrice),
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
    ui.btnExtend.on('click', this, () => open(ui.btnExtend, 'BuildingExtensionDialog', [this.building]));
    ui.btnProfit.on('click', this, () => open(ui.btnProfit, 'BuildingProfitDetailsDialog', [this.building]));
    ui.imgTen.on('click', this, this.switchTen);
    holdRepeat(ui.btnExtension, () => this.hire());
    ui.listTalent.renderHandler = showSeat;
    ui.listTalent.mouseHandler = ({ type }: PointerEvent, index: number) => {
      if (type === 'click') this.changeSeat(index);
    };
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    const { btnExtension, btnClose, imgTen, btnExtend } = this.ui;
    this.setGuideUI(CGuideUid.uid26, btnExtension);
    this.setGuideUI(CGuideUid.uid27, btnClose);
    this.setGuideUI(CGuideUid.uid35, imgTen);
    this.setGuideUI(CGuideUid.uid49, btnExtend);
  }

  override onReopen(): void {
    this.ui.labNumber.getScript(CommonLabelEffectScript)?.forget();
    super.onReopen();
  }

  protected override updateUI(): void {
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

  /** Calls the idle partner who brings most, or sends home who sits there. */
  private changeSeat(index: number): void {
    const { shop, building, ui } = this;
    const { refId, unlock, notUnlockString } = shop.talentInfo[index]!;
    const { up, down } = eUP_AND_DOWN;
    const best = refId > 0 ? refId : bestForShop(building);
    if (!unlock) gameHooks.showTips(notUnlockString);
    else if (!best) gameHooks.showTips(Language.noIdlePartner);
    else {
      const position = { index, refId: best };
      ask(ui.listTalent, () => BuildingProxy.re.sendIndustryTalentOpera(building, position, refId > 0 ? down : up));
    }
  }

  private switchTen(): void {
    ask(this.ui.imgTen, () => BuildingProxy.re.sendWorkerTenCount(this.wanted > 1 ? 0 : 1));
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
    const count = Math.min(affordable, maxWorkers - workerNum);
    ask(this.ui.btnExtension, () => BuildingProxy.re.sendIndustryRecruitment(building, count));
    return true;
  }
}

function bestForShop(building: number): number | undefined {
  const profit = (talent: number): number => FightUtil.getTalentDollarProfit(building, talent);
  return [...sources.partners.idle()].sort((a, b) => profit(b) - profit(a))[0];
}

interface Seat {
  readonly imgSeat: Image;
  readonly imgHead: Image;
  readonly imgLock: Node;
  readonly lbState: Label;
  readonly dataSource: PositionVO;
}

function showSeat({ imgSeat, imgHead, imgLock, lbState, dataSource }: Seat): void {
  const { unlock, notUnlockString, refId } = dataSource;
  const partner = refId > 0 ? new ItemVO(refId, 1) : null;
  imgSeat.gray = !unlock;
  imgSeat.skin = partner ? PathUtil.getItemQualityBg(partner.order) : 'ui/kit/itemEmpty.png';
  imgHead.skin = partner?.getItemIcon() ?? '';
  imgLock.visible = !unlock;
  lbState.text = partner?.itemName ?? (unlock ? Language.freeSeat : notUnlockString);
}
