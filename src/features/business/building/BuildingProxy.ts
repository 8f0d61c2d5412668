/*
 * Keeps the player's shops by id, sends the requests about them and applies answers and broadcasts
 * to the stored state. Level-ups, new worker numbers and partner moves run inside
 * `FightUtil.changeProfit`, so the income before and after the change can be compared. The
 * `openBuilding...` methods each choose a shop by their own criterion and pass it to `show`, which
 * sends the notification that opens it.
 */
import { GlobalData } from '#data/player/GlobalData';
import { LuckyCatProxy } from '#features/business/luckyCat/LuckyCatProxy';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eBUILDING_INDUSTRY_STATE, eBUILDING_TUPE, eUP_AND_DOWN } from '#framework/enums/buildings';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { handleBroadcast, request } from '#framework/net/request';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdIndustryInfoCanUnlockBC, CmdIndustryRecruitmentBC, CmdIndustryVO, CmdPositionVO } from '#protocol/net';
import { WorkerPriceRefMgr } from './BuildingRefs';
import { BuildBaseInfoVO, IndustryInfoVO } from './IndustryInfoVO';
import { IndustryProxy } from './IndustryProxy';
import { RandomEventProxy } from './RandomEventProxy';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Id of the shop to open, optionally with the source of the navigation. */
    [NotifyName.BUILDING_SHOW_BUILDING_DETAIL]: number | readonly [id: number, source: string | number];
  }
}

/** Navigation target that shows all shops. Used if a search, such as for a shop below level 5, finds none. */
const MAIN_SHOP = 101;
/** Views in which a dialog about a new shop for sale may open. */
const CALM_VIEWS: readonly (string | undefined)[] = ['MainCityView', 'MainlineChapterView'];
/**
 * Logged when an answer names a shop that isn't stored.
 */
const BROKEN_ANSWER = '接受数据错误,请检查';

/** The player's shops and the requests about them. */
export class BuildingProxy extends RandomEventProxy {
  static override readonly NAME: string = 'BuildingProxy';
  declare static readonly re: BuildingProxy;

  private readonly shops = new Map<number, IndustryInfoVO>();
  /**
   * A shop's income per minute before its latest level-up. `BuildingExtensionSucDialog` compares it with the new
   * income.
   */
  profitBefore = 0;

  override onRegister(): void {
    super.onRegister();
    handleBroadcast(CmdCode.IndustryInfoBc, this, ({ industry }) =>
      FightUtil.changeProfit(() => this.setIndustryVO(industry)),
    );
    handleBroadcast(CmdCode.IndustryInfoCanUnlockBc, this, this.onForSale);
    handleBroadcast(CmdCode.IndustryRecruitmentBc, this, this.onWorkers);
  }

  override clear(): void {
    super.clear();
    this.shops.clear();
    this.profitBefore = 0;
  }

  get industryInfoVOs(): IndustryInfoVO[] {
    return [...this.shops.values()];
  }

  getIndustryInfoVO(building: number): IndustryInfoVO | null {
    return this.shops.get(building) ?? null;
  }

  get totalStaffNum(): number {
    return this.industryInfoVOs.reduce((sum, { workerNum }) => sum + workerNum, 0);
  }

  /**
   * Replaces the shops in `records` and keeps all others, so a partial list is enough.
   */
  setIndustryVO(records: readonly MessageBody<CmdIndustryVO>[]): void {
    for (const record of records) this.setOneIndustryVO(record);
  }

  /**
   * Stores a new object each time, so a reference to the shop's earlier object no longer gets
   * updates.
   */
  setOneIndustryVO(record: MessageBody<CmdIndustryVO>): IndustryInfoVO {
    const shop = new IndustryInfoVO().setIndustryInfoVO(record);
    this.shops.set(shop.industryRefId, shop);
    return shop;
  }

  /**
   * Runs outside `changeProfit`, so loading the shops isn't reported as a rise in income.
   */
  sendBuildingInfoList = () =>
    request(CmdCode.BuildingInfoList, null, ({ industry, furniture, flower, catInfo }) => {
      this.setIndustryVO(industry);
      IndustryProxy.re.setInfo(furniture);
      IndustryProxy.re.setFlowerInfo(flower);
      LuckyCatProxy.re.setLuckyCatInfos(catInfo);
    });

  sendBuildingLevelUp = (buildingRefId: number) =>
    request(CmdCode.BuildingLevelUp, { buildingRefId }, (answer) => {
      const info = new BuildBaseInfoVO().setBuildBaseInfoVO(answer.info ?? {});
      const shop = this.getIndustryInfoVO(info.refId);
      if (!shop || info.ref?.type !== eBUILDING_TUPE.shop) return;
      // Must be read before the new level is stored, or the old income is lost.
      this.profitBefore = FightUtil.getBuildingDollarProfit(info.refId);
      FightUtil.changeProfit(() => {
        shop.buildBaseInfoVO = info;
        // A new level can open a partner position, so this has to follow the assignment above.
        shop.setTalentInfoUnlock();
      });
    });

  sendIndustryRecruitment = (building: number, count: number) =>
    request(CmdCode.IndustryRecruitment, { buildingRefId: building, count }, ({ buildingRefId, workerNum }) => {
      const shop = this.getIndustryInfoVO(buildingRefId);
      if (shop) setWorkers(shop, workerNum);
      else GameLog.error(BROKEN_ANSWER);
    });

  async sendIndustryTalentOpera(
    building: number,
    position: MessageBody<CmdPositionVO>,
    type: eUP_AND_DOWN,
  ): Promise<void> {
    const { index = -1, refId = 0 } = position;
    // An absent index or partner id takes a default that fails this check, so no request goes out
    // for an incomplete position.
    if (building <= 0 || index! < 0 || refId! <= 0) return;
    await request(CmdCode.IndustryTalentOpera, { buildingRefId: building, talentInfo: position, type }, (answer) => {
      const shop = this.getIndustryInfoVO(answer.buildingRefId);
      if (!shop) {
        GameLog.error(BROKEN_ANSWER);
        return;
      }
      FightUtil.changeProfit(() => {
        // Empties the old positions of every partner in the answer, in all shops, before the new
        // ones are set. If partner 7 moves from shop 2 to shop 5, the position in shop 2 becomes
        // -1 first. In the reverse order this loop would also erase the new position.
        for (const other of this.shops.values()) {
          for (const { refId: partner } of answer.talentInfo) {
            const left = other.talentInfo[other.getTalentIndexInfo(partner)];
            if (left) left.refId = -1;
          }
        }
        shop.setTalentInfo(answer.talentInfo);
      });
      // Assigning a partner to a shop ends the partner's job in another city.
      const seated = type === eUP_AND_DOWN.up && TalentProxy.re.getTalentInfoVO(refId!);
      if (seated) seated.oldCityIndex = 0;
    });
  }

  sendUnlockIndustry = (buildingRefId: number) =>
    request(CmdCode.UnlockIndustry, { buildingRefId }, ({ industry }) =>
      FightUtil.changeProfit(() => this.setOneIndustryVO(industry ?? {})),
    );

  /** Dismisses all workers of a shop. Doesn't show the income change, since it's always a loss. */
  sendResetIndustry = (buildingRefId: number) =>
    request(CmdCode.ResetIndustry, { buildingRefId }, ({ industry }) => {
      if (industry) this.setOneIndustryVO(industry);
      AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE);
    });

  sendStartActivity = () => request(CmdCode.StartActivity, null);

  sendWorkerTenCount = (wanted: number) =>
    request(CmdCode.WorkerTenCount, { tenCount: wanted }, ({ tenCount }) => {
      GlobalData.player.buildingTenCount = tenCount;
    });

  private onWorkers({ buildingRefId, workerNum }: CmdIndustryRecruitmentBC): void {
    const shop = this.getIndustryInfoVO(buildingRefId);
    if (!shop) return;
    // Needs the old number, so it comes before `setWorkers`. Going from 10 to 7 workers gives -3,
    // shown as "-" and 3.
    const change = workerNum - shop.workerNum;
    const name = shop.buildBaseInfoVO.ref?.name;
    if (change && name) {
      gameHooks.showTips(StringUtil.format(Language.w93, name, change > 0 ? '+' : '-', Math.abs(change)));
    }
    setWorkers(shop, workerNum);
  }

  private onForSale({ buildingRefId }: CmdIndustryInfoCanUnlockBC): void {
    const shop = this.getIndustryInfoVO(buildingRefId);
    // Only marks the shop as for sale; ids that aren't stored are ignored.
    if (shop) shop.state = eBUILDING_INDUSTRY_STATE.canUnlock;
  }

  get isShowIndustryInfoCanUnlock(): boolean {
    // Without a top view the name is undefined, which isn't in the list, so the result is false.
    return CALM_VIEWS.includes(ViewMgr.it.getTop()?.mediatorName);
  }

  openBuildingDetailByLevel(level: number, source = ''): void {
    // Takes the lowest id below the limit: levels 7 and 3 with a limit of 5 give shop 2.
    const shop = this.byId().find(({ buildBaseInfoVO }) => buildBaseInfoVO.level < level);
    this.show(shop, source);
  }

  openBuildingDetailByLessWorker(): void {
    const [first, ...others] = this.byId();
    // A later shop wins only with a level above 0 and strictly fewer workers, so a tie keeps the
    // lower id.
    const fewest = others.reduce(
      (best, shop) => (shop.buildBaseInfoVO.level > 0 && best && shop.workerNum < best.workerNum ? shop : best),
      first,
    );
    this.show(fewest);
  }

  openBuildingSend(): void {
    const [first] = this.byId();
    // A position counts as empty if it's unlocked and holds 0 or -1.
    const hasPlace = (shop: IndustryInfoVO): boolean =>
      shop.isOpen && shop.talentInfo.some(({ unlock, refId }) => unlock && refId <= 0);
    // Searches from the highest id down, and falls back to the first shop if no position is empty.
    this.show(this.byId().findLast(hasPlace) ?? first);
  }

  openBuildingRecruit(): void {
    // Both the player's level and the shop's own price table limit the workers. Without level data
    // the limit is 0, so no shop has room and the first one opens.
    const most = GlobalData.player.playerLevelRef?.maxWorkerNum ?? 0;
    const hasRoom = ({ isOpen, workerNum, industryRefId }: IndustryInfoVO): boolean =>
      isOpen && workerNum < most && !WorkerPriceRefMgr.it.workNumIsMax(industryRefId, workerNum);
    const shops = this.byId();
    this.show(shops.find(hasRoom) ?? shops[0]);
  }

  /** Opens the player's shop with the lowest level, since its next level is the cheapest. */
  openBuildingExtension(): void {
    const shops = this.byId();
    // The sort is stable, so among equal levels the lowest id stays first.
    const [smallest] = shops
      .filter(({ isOpen }) => isOpen)
      .sort((a, b) => a.buildBaseInfoVO.level - b.buildBaseInfoVO.level);
    this.show(smallest ?? shops[0]);
  }

  private byId(): IndustryInfoVO[] {
    // The getter returns a new array each time, so sorting it in place doesn't reorder the map.
    return this.industryInfoVOs.sort((a, b) => a.industryRefId - b.industryRefId);
  }

  private show(shop: IndustryInfoVO | undefined, source?: string): void {
    if (!shop) {
      GetWayMgr.it.pushMediatorOfIdWithoutArgs(MAIN_SHOP);
      return;
    }
    const id = shop.industryRefId;
    // Only `undefined` counts as no source; an empty string still produces a pair such as `[2,
    // '']`.
    AppFacade.it.sendNotification(NotifyName.BUILDING_SHOW_BUILDING_DETAIL, source === undefined ? id : [id, source]);
  }
}

/**
 * Shared by the recruitment answer and the broadcast, so both treat the new number as a change of
 * income.
 */
function setWorkers(shop: IndustryInfoVO, workers: number): void {
  FightUtil.changeProfit(() => {
    shop.workerNum = workers;
  });
}
