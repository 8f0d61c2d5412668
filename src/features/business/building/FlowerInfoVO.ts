import { eBUILDING_INDUSTRY_STATE, eBUILDING_TUPE } from '#framework/enums/buildings';
import { ECommonState } from '#framework/enums/views';
import { KeyedList } from '#framework/util/KeyedList';
import { newestFirst } from '#framework/util/newestFirst';
import { TimerUtils } from '#framework/util/TimerUtils';
import type {
  CmdBuildingFlowerVO,
  CmdFlowerAddVO,
  CmdFlowerGiftVO,
  CmdFlowerItemVO,
  CmdFlowerSendRecordVO,
  CmdOtherIndustryVO,
} from '#protocol/net';
import { BuildingRefMgr } from './BuildingRefs';
import { bloomingEffects, replaceFlower, shopForFlower } from './FlowerRules';
import { IndustryRefMgr } from './IndustryRefs';

type ShopFlowers = CmdFlowerAddVO;

/** Flowers that the player has given and received. */
export class FlowerInfoVO {
  /** Flowers that the player gave today, by kind. `sendPlayers` contains the ids of the receivers. */
  send: CmdFlowerItemVO[] = [];
  sendPlayers = new Set<number>();
  /** Latest flower from each player who has given one to any of the shops. */
  private readonly records = new KeyedList<CmdFlowerGiftVO>(({ playerId }) => playerId);
  private readonly effects = new KeyedList<ShopFlowers>(({ buildingId }) => buildingId);
  /** Numbers of flowers given to each player (`allSend`) and received from each player (`allGet`), by kind. */
  private readonly allSend = new KeyedList<CmdFlowerSendRecordVO>(({ playerId }) => playerId);
  private readonly allGet = new KeyedList<CmdFlowerSendRecordVO>(({ playerId }) => playerId);

  setData({ send, sendPlayers, record, effectInfo, allSend, allGet }: CmdBuildingFlowerVO): void {
    this.send = send;
    this.sendPlayers = new Set(sendPlayers);
    this.records.fill(record);
    this.effects.fill(effectInfo);
    this.allSend.fill(allSend);
    this.allGet.fill(allGet);
  }

  /** Called at midnight. Resets the daily limits for giving flowers. */
  zeroClear(): void {
    this.send = [];
    this.sendPlayers = new Set();
  }

  get giveTimer(): number {
    return this.sendPlayers.size;
  }
  /** Number of free flowers that the player can still give today. Can be negative, since paid flowers count, too. */
  get getFreeTimer(): number {
    return (IndustryRefMgr.it.getFlowerRefs()[0]?.dailyFree ?? 0) - this.giveTimer;
  }
  isAlreadyGive(player: number): boolean {
    return this.sendPlayers.has(player);
  }
  isGiveState(player: number): ECommonState {
    if (this.isAlreadyGive(player)) return ECommonState.Already;
    const limit = IndustryRefMgr.it.getFlowerRefs()[0]?.sendLimit ?? 0;
    return limit === 0 || limit > this.giveTimer ? ECommonState.Can : ECommonState.No;
  }

  getAllSendTimer = (player: number): number => countOf(this.allSend.get(player)?.records);
  getAllGetTimer = (player: number): number => countOf(this.allGet.get(player)?.records);

  getEffectInfo(): KeyedList<ShopFlowers> {
    return this.effects;
  }

  /**
   * Income bonuses of the flowers in a shop, in ten-thousandths, highest first. Omits wilted flowers, and flowers above
   * the shop's limit. For another player's shop, pass the flowers in that player's shops as `others`.
   */
  getIndustryEffects(building: number, others?: readonly ShopFlowers[]): number[] {
    const { it } = IndustryRefMgr;
    const vases = others ? others.find(({ buildingId }) => buildingId === building) : this.effects.get(building);
    const room = it.getFlowerConfigRef(building)?.recLimit ?? 0;
    return bloomingEffects(vases?.effectRecord ?? [], (kind) => it.getFlowerRef(kind), room, TimerUtils.serverTime);
  }
  getIndustryEffect(building: number, others?: readonly ShopFlowers[]): number {
    return this.getIndustryEffects(building, others).reduce((sum, effect) => sum + effect, 0);
  }

  /**
   * Selects the shop of another player that gets a flower: the first unlocked one with room. If there is none, returns
   * 0, or the first shop if all shops are unlocked.
   */
  getCanGiveflowerIndustry(effects: readonly ShopFlowers[], industry: readonly CmdOtherIndustryVO[]): number {
    return shopForFlower(
      BuildingRefMgr.it
        .getAllRefs()
        .filter(({ type }) => type === eBUILDING_TUPE.shop)
        .map(({ refId }) => refId),
      (shop) =>
        industry.some(({ baseInfo, state }) => baseInfo?.refId === shop && state === eBUILDING_INDUSTRY_STATE.isUnlock),
      (shop) => {
        const vases = effects.find(({ buildingId }) => buildingId === shop);
        return countOf(vases?.effectRecord) < (IndustryRefMgr.it.getFlowerConfigRef(shop)?.recLimit ?? 0);
      },
    );
  }

  /** Latest flower from each player, newest first. */
  getRecords(): CmdFlowerGiftVO[] {
    return newestFirst(this.records.all, ({ sendTime }) => sendTime);
  }

  flowerSend({ flowerRefId, count }: CmdFlowerGiftVO, receiver: number): void {
    this.send = withMore(this.send, flowerRefId, count);
    this.sendPlayers.add(receiver);
    addTo(this.allSend, receiver, flowerRefId, count);
  }

  flowerGet(gift: CmdFlowerGiftVO): void {
    const { buildingId, playerId, flowerRefId, count } = gift;
    this.records.patch([gift]);
    const effectRecord = replaceFlower(this.effects.get(buildingId)?.effectRecord ?? [], gift);
    this.effects.patch([{ buildingId, effectRecord }]);
    addTo(this.allGet, playerId, flowerRefId, count);
  }
}

const countOf = (records: readonly { readonly count: number }[] = []): number =>
  records.reduce((sum, { count }) => sum + count, 0);

function withMore(items: readonly CmdFlowerItemVO[], kind: number, more: number) {
  const known = items.find(({ flowerRefId }) => flowerRefId === kind);
  const count = (known?.count ?? 0) + more;
  return [...items.filter((item) => item !== known), { flowerRefId: kind, count }];
}

function addTo(totals: KeyedList<CmdFlowerSendRecordVO>, playerId: number, kind: number, more: number) {
  totals.patch([{ playerId, records: withMore(totals.get(playerId)?.records ?? [], kind, more) }]);
}
