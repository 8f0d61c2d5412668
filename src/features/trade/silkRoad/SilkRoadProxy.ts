import { CommonProxy } from '#data/player/CommonProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { PagedList } from '#framework/util/PagedList';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type {
  CmdMyRankDataInfo,
  CmdRankDataInfo,
  CmdSilkRoadCityInfo,
  CmdSilkRoadDealEventReqMsg,
  CmdSilkRoadDealResult,
  CmdSilkRoadEvent,
  CmdSilkRoadItem,
  CmdSilkRoadPriceInfo,
  CmdSilkRoadRankTip,
} from '#protocol/net';
import { SilkRoadRefMgr } from './SilkRoadRefMgr';
import { findFreeCargoSlot } from './TradeRules';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Raised when the caravan leaves for another town. */
    [CmdCode.SilkRoadStart]: readonly [from: number, to: number];
    /** Raised when another page of a weekly ranking has been loaded. */
    [CmdCode.SilkRoadProfitRank]: undefined;
  }
}

/**
 * Weekly ranking of the players' profits. `pages` contains the rows loaded so far, `total` is the number of all rows.
 */
interface WeeklyRanking {
  readonly pages: PagedList<CmdRankDataInfo>;
  total: number;
  own: CmdMyRankDataInfo | null;
}

interface Caravan {
  /** Goods that the caravan carries, sorted by cargo slot. */
  items: readonly CmdSilkRoadItem[];
  city: number;
  events: readonly CmdSilkRoadEvent[];
  isClosed: boolean;
  tips: readonly CmdSilkRoadRankTip[];
  cities: readonly CmdSilkRoadCityInfo[];
  readonly prices: Map<number, CmdSilkRoadPriceInfo>;
  results: readonly CmdSilkRoadDealResult[];
  readonly thisWeek: WeeklyRanking;
  readonly lastWeek: WeeklyRanking;
}

const PAGE_SIZE = 20;
const FOR_SALE = 1;
const SEEN_EVENTS_KEY = 'SilkRoadEvent';
const MAX_SEEN_EVENTS = 200;

/** Stores the player's trading caravan and sends its requests: cargo, prices, events on the road, and rankings. */
export class SilkRoadProxy extends StateProxy<Caravan> {
  static override readonly NAME: string = 'SilkRoadProxy';
  declare static readonly re: SilkRoadProxy;

  protected fresh(): Caravan {
    return {
      items: [],
      city: 0,
      events: [],
      isClosed: false,
      tips: [],
      cities: [],
      prices: new Map(),
      results: [],
      thisWeek: this.freshWeek(false),
      lastWeek: this.freshWeek(true),
    };
  }

  private freshWeek(lastWeek: boolean): WeeklyRanking {
    const ask = async (index: number): Promise<readonly CmdRankDataInfo[]> => {
      const body = { lastWeek, index, pageSize: PAGE_SIZE };
      const { rankInfos, myRank, totalSize } = await SocketMgr.it.send(CmdCode.SilkRoadProfitRank, body);
      Object.assign(week, { own: myRank ?? null, total: totalSize });
      return rankInfos;
    };
    const changed = () => AppFacade.it.tell(CmdCode.SilkRoadProfitRank);
    const week: WeeklyRanking = { pages: new PagedList(PAGE_SIZE, ask, changed), total: 0, own: null };
    return week;
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.SilkRoadEventBc, this, ({ events }) => {
      this.state.events = events;
    });
    handleBroadcast(CmdCode.SilkRoadLastRankTipsBc, this, ({ lastRankTips }) => {
      this.state.tips = lastRankTips;
    });
    AppFacade.it.listen(this, {
      [CmdCode.HourRefreshBc]: () => {
        if (this.state.city > 0) void this.sendSilkRoadCityInfo();
      },
    });
  }

  // Requests to the server

  sendSilkRoadInfo = () =>
    request(CmdCode.SilkRoadInfo, null, ({ items, curCity: city, event, closeDeal: isClosed, lastRankTips: tips }) => {
      Object.assign(this.state, { items, city, events: event, isClosed, tips });
    });

  async sendSilkRoadStart(cityRefId: number): Promise<void> {
    const { curCity } = await SocketMgr.it.send(CmdCode.SilkRoadStart, { cityRefId });
    const from = this.state.city;
    this.state.city = curCity;
    AppFacade.it.eventAll(CmdCode.SilkRoadStart, [from, curCity]);
  }

  /** Buys one piece of a good, and puts it into the first free cargo slot. */
  sendSilkRoadBuy(itemRefId: number, price: number) {
    const buyItem = { itemRefId, price, count: 1, index: findFreeCargoSlot(this.state.items) };
    return request(CmdCode.SilkRoadBuy, { buyItem }, ({ items, itemRepertory }) => {
      this.state.items = items;
      const here = this.getCityInfo(this.state.city);
      if (here) here.itemRepertory = itemRepertory;
    });
  }

  sendSilkRoadSale = (saleItems: readonly MessageBody<CmdSilkRoadItem>[]) =>
    request(CmdCode.SilkRoadSale, { saleItems: [...saleItems] }, ({ items }) => {
      this.state.items = items;
    });

  sendSilkRoadEvent = () =>
    request(CmdCode.SilkRoadEvent, null, ({ event }) => {
      this.state.events = event;
    });

  /**
   * Completes an event on the road, or gives it up. `deal` contains the player's choice: an option, a partner or a bet,
   * depending on the kind of event.
   */
  sendSilkRoadDealEvent = (
    eventUniqueId: string,
    deal: Pick<MessageBody<CmdSilkRoadDealEventReqMsg>, 'index' | 'talentRefId' | 'moreAndLess' | 'giveUp'> = {},
  ) =>
    request(CmdCode.SilkRoadDealEvent, { eventUniqueId, index: 0, giveUp: false, ...deal }, ({ event }) => {
      this.state.events = event;
    });

  /** Loads the prices and the stock of a town. If `cityRefId` is 0, loads those of all towns. */
  sendSilkRoadCityInfo = (cityRefId = 0) =>
    request(CmdCode.SilkRoadCityInfo, { cityRefId }, ({ cityInfo }) => {
      this.state.cities = cityInfo;
    });

  /**
   * Loads the next page of a weekly ranking, if there is one. With `reset`, loads the ranking again from the first
   * page.
   */
  sendSilkRoadProfitRank(lastWeek: boolean, reset = false): Promise<void> {
    const { pages, total } = this.week(lastWeek);
    if (reset) return pages.restart();
    return total > 0 && pages.rows.length >= total ? Promise.resolve() : pages.more();
  }

  sendSilkRoadPriceInfo = (itemId: number) =>
    request(CmdCode.SilkRoadPriceInfo, { itemId }, ({ priceInfo }) => {
      if (priceInfo) this.state.prices.set(itemId, priceInfo);
    });

  sendSilkRoadCloseDeal = () =>
    request(CmdCode.SilkRoadCloseDeal, null, ({ closeDeal }) => {
      this.state.isClosed = closeDeal;
    });

  /**
   * Runs one step of automatic trading. With `localDeal`, the caravan trades in its current town; otherwise, it first
   * travels to the next town.
   */
  sendSilkRoadOneKeyDeal = (localDeal: boolean) =>
    request(CmdCode.SilkRoadOneKeyDeal, { localDeal }, ({ curCity: city, items, results }) => {
      Object.assign(this.state, { city, items, results });
    });

  private isForSale = ({ itemRefId }: CmdSilkRoadItem): boolean =>
    SilkRoadRefMgr.it.getItemRef(itemRefId)?.type === FOR_SALE;

  getItems = (goodsOnly = false): CmdSilkRoadItem[] =>
    goodsOnly ? this.state.items.filter(this.isForSale) : [...this.state.items];
  getItem = (good: number): CmdSilkRoadItem | null =>
    this.state.items.find(({ itemRefId }) => itemRefId === good) ?? null;
  /** Number of pieces of a good that the caravan carries. */
  countOf = (good: number): number =>
    this.state.items.reduce((sum, { itemRefId, count }) => sum + (itemRefId === good ? count : 0), 0);
  getItemCount = (): number => this.getItems(true).reduce((sum, { count }) => sum + count, 0);
  getCurCity = (): number => this.state.city;
  getEvents = (): readonly CmdSilkRoadEvent[] => this.state.events;
  getClose = (): boolean => this.state.isClosed;
  getResults = (): readonly CmdSilkRoadDealResult[] => this.state.results;
  getCityInfo = (city: number): CmdSilkRoadCityInfo | null =>
    this.state.cities.find(({ cityRefId }) => cityRefId === city) ?? null;
  getLastRankTips = (): CmdSilkRoadRankTip[] => [...this.state.tips].sort((a, b) => a.rank - b.rank);
  getPrice = (good: number): CmdSilkRoadPriceInfo | null => this.state.prices.get(good) ?? null;

  private week = (lastWeek: boolean): WeeklyRanking => (lastWeek ? this.state.lastWeek : this.state.thisWeek);
  getRankInfos = (lastWeek: boolean): readonly CmdRankDataInfo[] => this.week(lastWeek).pages.rows;
  getMyRank = (lastWeek: boolean): CmdMyRankDataInfo | null => this.week(lastWeek).own;

  // Events that the player has opened

  private get seen(): readonly string[] {
    return CommonProxy.re.getJson<string[]>(SEEN_EVENTS_KEY, []);
  }

  isSeen = ({ eventUniqueId }: CmdSilkRoadEvent): boolean => this.seen.includes(eventUniqueId);

  async see({ eventUniqueId: id }: CmdSilkRoadEvent): Promise<void> {
    if (this.seen.includes(id)) return;
    await CommonProxy.re.sendPlayerAppendInfoSave(
      SEEN_EVENTS_KEY,
      JSON.stringify([...this.seen, id].slice(-MAX_SEEN_EVENTS)),
      true,
    );
    AppFacade.it.tell(NotifyName.RPSilkRoadEvent);
  }
}
