/*
 * Holds the shops by id, sends the requests that change them, and takes in the server's broadcasts
 * about them. An answer first updates the stored shop, mostly inside `FightUtil.changeProfit`, and
 * only then goes out as a notification, so listeners already find the new state. News of a shop
 * for sale is kept in `forSale` until a calm view is on top, and is tried again whenever a view
 * closes. The `openBuilding...` methods each pick a shop by their own rule and leave the opening
 * to `show`.
 */
import { dataHooks } from '#data/hooks';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { eBUILDING_INDUSTRY_STATE, eBUILDING_TUPE, type eUP_AND_DOWN } from '#framework/enums/buildings';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { AppFacade } from '#framework/facade/AppFacade';
import { proxyOf } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { SocketMgr } from '#framework/net/SocketMgr';
import { StringUtil } from '#framework/util/StringUtil';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { BeTransVO } from '#platform/behaviour/BeTransVO';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import type {
  CmdIndustryInfoBC,
  CmdIndustryInfoCanUnlockBC,
  CmdIndustryRecruitmentBC,
  CmdIndustryVO,
  CmdPositionVO,
} from '#protocol/net';
import { FightUtil } from '../fight/FightUtil';
import { WorkerPriceRefMgr } from './BuildingRefs';
import { BuildBaseInfoVO, IndustryInfoVO } from './IndustryInfoVO';
import { IndustryProxy } from './IndustryProxy';
import { RandomEventProxy } from './RandomEventProxy';
import { BuildingBuySucDialog } from './view/BuildingBuySucDialog';
import { BuildingExtensionSucDialog } from './view/BuildingExtensionSucDialog';
import { IndustryUnlockTips } from './view/IndustryUnlockTips';

/** The obtain way of the street itself. */
const MAIN_SHOP = 101;
/** Where the news of a shop for sale doesn't disturb. */
const CALM_VIEWS: readonly (string | undefined)[] = ['MainCityView', 'MainlineChapterView'];
/**
 * Logged when an answer names a shop that isn't in `shops`.
 */
const BROKEN_ANSWER = '接受数据错误,请检查';

/** The player's shops, and all that is asked of the server about them. */
export class BuildingProxy extends RandomEventProxy {
  static override readonly NAME: string = 'BuildingProxy';

  static get re(): BuildingProxy {
    return proxyOf(this);
  }

  private readonly shops = new Map<number, IndustryInfoVO>();
  /** A shop for sale that the player has not been told of. */
  private forSale = 0;

  override onRegister(): void {
    super.onRegister();
    SocketMgr.it.on(CmdCode.IndustryInfoBc, this, this.onShops);
    SocketMgr.it.on(CmdCode.IndustryInfoCanUnlockBc, this, this.onForSale);
    SocketMgr.it.on(CmdCode.IndustryRecruitmentBc, this, this.onWorkers);
    // A shop for sale that couldn't be announced at once gets another chance with every view that
    // closes.
    EventCenter.ED.on(NotifyName.CloseView, this, this.announceForSale);
  }

  override clear(): void {
    super.clear();
    this.shops.clear();
    this.forSale = 0;
  }

  // The shops

  /** In the order of the street. */
  get industryInfoVOs(): IndustryInfoVO[] {
    // A fresh array, so `byId` and `openBuildingExtension` can sort it in place without touching
    // the map.
    return [...this.shops.values()];
  }

  getIndustryInfoVO(building: number): IndustryInfoVO | null {
    return this.shops.get(building) ?? null;
  }

  setIndustryVO(records: readonly Body<CmdIndustryVO>[]): void {
    for (const record of records) this.setOneIndustryVO(record);
  }

  /**
   * Puts a new object in place of the old one, so a shop kept from before no longer follows the
   * server. Look it up again by its id. A known shop keeps its place in the map's order.
   */
  setOneIndustryVO(record: Body<CmdIndustryVO>): IndustryInfoVO {
    const shop = new IndustryInfoVO().setIndustryInfoVO(record);
    this.shops.set(shop.industryRefId, shop);
    return shop;
  }

  // Requests

  async sendBuildingInfoList(): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.BuildingInfoList);
    this.setIndustryVO(answer.industry);
    IndustryProxy.re.setInfo(answer.furniture);
    IndustryProxy.re.setFlowerInfo(answer.flower);
    AppFacade.it.sendNotification(CmdCode.BuildingInfoList, answer);
  }

  async sendBuildingLevelUp(buildingRefId: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.BuildingLevelUp, { buildingRefId });
    const info = new BuildBaseInfoVO().setBuildBaseInfoVO(answer.info ?? {});
    const shop = this.getIndustryInfoVO(info.refId);
    if (shop && info.ref?.type === eBUILDING_TUPE.shop) {
      // Has to be read before `shop` takes on the new `info`; afterwards the former profit can't
      // be worked out any more.
      const before = FightUtil.getBuildingDollarProfit(info.refId);
      FightUtil.changeProfit(() => {
        shop.buildBaseInfoVO = info;
        shop.setTalentInfoUnlock();
      });
      // The dialog gets the level before this one: a shop that has just reached 8 passes 7,
      // together with the profit from before.
      DialogViewManager.ins().push(BuildingExtensionSucDialog, [info.refId, info.level - 1, before]);
    }
    const reward = ItemUtils.server2itemList(answer.reward);
    // Renown is taken out of the list and shown as a tip. A reward of nothing but renown therefore
    // opens no reward window.
    const renown = reward.findIndex(({ itemRefId }) => itemRefId === eCURRENCY_INITIAL_TYPE.RENOWN);
    if (renown >= 0) {
      const [{ itemName, count }] = reward.splice(renown, 1) as [(typeof reward)[number]];
      gameHooks.showTips(`${itemName}+${count}`);
    }
    if (reward.length > 0) dataHooks.showReward(reward);
    AppFacade.it.sendNotification(CmdCode.BuildingLevelUp, answer);
  }

  async sendIndustryRecruitment(buildingRefId: number, count: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.IndustryRecruitment, { buildingRefId, count });
    const shop = this.getIndustryInfoVO(answer.buildingRefId);
    if (shop) this.setWorkers(shop, answer.workerNum);
    else GameLog.error(BROKEN_ANSWER);
  }

  async sendIndustryTalentOpera(building: number, position: Body<CmdPositionVO>, type: eUP_AND_DOWN): Promise<void> {
    // A missing `index` becomes -1 and a missing `refId` 0, which the next line turns away, so an
    // incomplete position never reaches the server.
    const { index = -1, refId = 0 } = position;
    if (building <= 0 || index! < 0 || refId! <= 0) return;
    const request = { buildingRefId: building, talentInfo: position, type };
    const answer = await SocketMgr.it.send(CmdCode.IndustryTalentOpera, request);
    const shop = this.getIndustryInfoVO(answer.buildingRefId);
    if (!shop) {
      GameLog.error(BROKEN_ANSWER);
      return;
    }
    // The partners named in the answer are first taken out of every shop, and then the shop gets
    // its new places. The order matters: the loop runs over this shop too, and would empty the
    // places just filled if it came second.
    FightUtil.changeProfit(() => {
      for (const other of this.shops.values()) {
        for (const { refId: partner } of answer.talentInfo) {
          // A partner who doesn't work in `other` has no place there, and nothing is changed.
          const left = other.talentInfo[other.getTalentIndexInfo(partner)];
          // Any `refId` of 0 or less means an empty place, as `openBuildingSend` reads it.
          if (left) left.refId = -1;
        }
      }
      shop.setTalentInfo(answer.talentInfo);
    });
    AppFacade.it.sendNotification(CmdCode.IndustryTalentOpera, answer);
  }

  async sendUnlockIndustry(buildingRefId: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.UnlockIndustry, { buildingRefId });
    // Set inside the callback and read right after it, which works only because `changeProfit`
    // runs its callback at once. The id asked for is merely the starting value.
    let bought = buildingRefId;
    FightUtil.changeProfit(() => {
      bought = this.setOneIndustryVO(answer.industry ?? {}).industryRefId;
    });
    ViewMgr.it.popByName('BuildingBuildlDialog');
    if (answer.operationId) BeMgr.it.bindView(BuildingBuySucDialog.NAME, BeTransVO.createById(answer.operationId));
    ViewMgr.it.push(BuildingBuySucDialog, [bought, 'BuildingProxy']);
    AppFacade.it.sendNotification(CmdCode.UnlockIndustry, answer);
  }

  async sendWorkerTenCount(tenCount: number): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.WorkerTenCount, { tenCount });
    GlobalData.player.buildingTenCount = answer.tenCount;
    AppFacade.it.sendNotification(CmdCode.WorkerTenCount, answer);
  }

  // What the server tells

  private onShops({ industry }: CmdIndustryInfoBC): void {
    FightUtil.changeProfit(() => this.setIndustryVO(industry));
    AppFacade.it.sendNotification(CmdCode.IndustryInfoBc);
  }

  private onWorkers({ buildingRefId, workerNum }: CmdIndustryRecruitmentBC): void {
    const shop = this.getIndustryInfoVO(buildingRefId);
    if (!shop) return;
    // From 12 to 15 workers the tip gets '+' and 3, from 12 to 10 it gets '-' and 2. Without a
    // change there is no tip. It must be worked out before `setWorkers` overwrites the old number.
    const change = workerNum - shop.workerNum;
    const name = shop.buildBaseInfoVO.ref?.name;
    if (change && name) {
      gameHooks.showTips(StringUtil.format(Language.w93, name, change > 0 ? '+' : '-', Math.abs(change)));
    }
    this.setWorkers(shop, workerNum);
  }

  /**
   * Shared by the answer to a recruitment and by the broadcast, so listeners hear the same event
   * whichever of them brought the number.
   */
  private setWorkers(shop: IndustryInfoVO, workers: number): void {
    FightUtil.changeProfit(() => {
      shop.workerNum = workers;
    });
    AppFacade.it.eventAll(CmdCode.IndustryRecruitment);
  }

  private onForSale({ buildingRefId }: CmdIndustryInfoCanUnlockBC): void {
    const shop = this.getIndustryInfoVO(buildingRefId);
    if (!shop) return;
    shop.state = eBUILDING_INDUSTRY_STATE.canUnlock;
    // Room for one shop only: a later one takes the place of one not yet announced.
    this.forSale = buildingRefId;
    AppFacade.it.sendNotification(CmdCode.IndustryInfoCanUnlockBc);
    this.announceForSale();
  }

  /** Waits until the player is back where it doesn't disturb. */
  private announceForSale(): void {
    // 0 stands for nothing to announce. Away from the calm views `forSale` stays as it is and
    // waits for the next `CloseView`.
    if (!this.forSale || !this.isShowIndustryInfoCanUnlock) return;
    const building = this.forSale;
    // Emptied before the tips open, so that a view closing later doesn't announce the same shop
    // again.
    this.forSale = 0;
    ViewMgr.it.push(IndustryUnlockTips, building);
  }

  get isShowIndustryInfoCanUnlock(): boolean {
    // With no view on top the name is undefined, which isn't in the list, so that doesn't count as
    // calm.
    return CALM_VIEWS.includes(ViewMgr.it.getTop()?.mediatorName);
  }

  // Where other features send the player

  openBuildingDetailByLevel(level: number, source = ''): void {
    // The lowest id whose level is still below `level`. When all have reached it there is no such
    // shop, and `show` leads to the street.
    const shop = this.byId().find(({ buildBaseInfoVO }) => buildBaseInfoVO.level < level);
    this.show(shop, source);
  }

  openBuildingDetailByLessWorker(): void {
    const [first, ...others] = this.byId();
    // Only a smaller number replaces the best so far, so a tie goes to the lower id: 5, 3 and 3
    // workers give the second shop. Shops of level 0 can't replace it.
    const fewest = others.reduce(
      (best, shop) => (shop.buildBaseInfoVO.level > 0 && best && shop.workerNum < best.workerNum ? shop : best),
      first,
    );
    this.show(fewest);
  }

  openBuildingSend(): void {
    const [first] = this.byId();
    const hasPlace = (shop: IndustryInfoVO): boolean =>
      shop.isOpen && shop.talentInfo.some(({ unlock, refId }) => unlock && refId <= 0);
    // Takes the open shop with the highest id that has an unlocked, empty place, or else the first
    // shop.
    this.show(this.byId().findLast(hasPlace) ?? first);
  }

  openBuildingRecruit(): void {
    // Two limits apply: the one of the player's level and the length of the shop's price list.
    // Without a row for the level the first is 0, so no shop has room and the first one is shown.
    const most = GlobalData.player.playerLevelRef?.maxWorkerNum ?? 0;
    const hasRoom = ({ isOpen, workerNum, industryRefId }: IndustryInfoVO): boolean =>
      isOpen && workerNum < most && !WorkerPriceRefMgr.it.workNumIsMax(industryRefId, workerNum);
    const shops = this.byId();
    this.show(shops.find(hasRoom) ?? shops[0]);
  }

  openBuildingExtension(): void {
    // By state, then level, then id: of two shops in the same state, the one at level 4 with id 3
    // comes before the one at level 6 with id 1.
    const [first] = this.industryInfoVOs.sort(
      (a, b) =>
        a.state - b.state || a.buildBaseInfoVO.level - b.buildBaseInfoVO.level || a.industryRefId - b.industryRefId,
    );
    this.show(first);
  }

  private byId(): IndustryInfoVO[] {
    return this.industryInfoVOs.sort((a, b) => a.industryRefId - b.industryRefId);
  }

  /**
   * Without a shop, as when none are loaded, the player is sent to the street instead.
   */
  private show(shop: IndustryInfoVO | undefined, source?: string): void {
    if (!shop) {
      GetWayMgr.it.pushMediatorOfIdWithoutArgs(MAIN_SHOP);
      return;
    }
    const id = shop.industryRefId;
    // The body has two forms, a bare id or a pair with the source, and listeners have to cope with
    // both.
    AppFacade.it.sendNotification(NotifyName.BUILDING_SHOW_BUILDING_DETAIL, source === undefined ? id : [id, source]);
  }
}
