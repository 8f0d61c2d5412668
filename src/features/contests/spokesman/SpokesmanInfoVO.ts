import { GlobalData } from '#data/player/GlobalData';
import { serverName } from '#features/contests/rank/serverName';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import {
  CmdSpokesmanInfoRspMsg,
  type CmdSpokesmanPermissionVO,
  type CmdSpokesmanPlayerInfo,
  type CmdSpokesmanRedPacketRecord,
  type CmdSpokesmanRedPacketVO,
} from '#protocol/net';
import { PenaltyType, penaltyDuration, spokesmanConfig } from './SpokesmanRules';

/** Columns of `spokesmanRef` with the daily limits for each kind of red packet and penalty. */
const LIMITS = {
  dailyRPCount: 'exclusiveC',
  dailyGlobalCount: 'serverC',
  dailyGuildCount: 'guildC',
  dailyShutupCount: 'shutupC',
  dailyRestrictionCount: 'restrictionC',
} as const;
type Daily = keyof typeof LIMITS;

/** State of the spokesman feature: who is in office, penalties, red packets and daily counts. */
export class SpokesmanInfoVO {
  private info = new CmdSpokesmanInfoRspMsg();
  private readonly powers = new KeyedList<CmdSpokesmanPermissionVO, string>(({ uuid }) => uuid);
  private readonly packets = new KeyedList<CmdSpokesmanRedPacketVO, string>(({ uuid }) => uuid);
  private readonly sent = new KeyedList<CmdSpokesmanRedPacketRecord>(({ playerId }) => playerId);
  /** Spokesman who was named while the player was online; null if none was named. */
  lastInfo: CmdSpokesmanPlayerInfo | null = null;

  setData(info: CmdSpokesmanInfoRspMsg): void {
    this.info = info;
    this.powers.fill(info.vos);
    this.packets.fill(info.rps);
    this.sent.fill(info.rpRecord);
  }

  get curInfo(): CmdSpokesmanPlayerInfo | null {
    return this.info.curInfo;
  }
  get serveCount(): number {
    return this.info.serveCount;
  }
  get nextSettlementTime(): number {
    return longToNumber(this.info.nextSettlementTime);
  }

  /** Remaining time until the next spokesman is named, as text. Empty once the term is over. */
  get nextTime(): string {
    const left = this.nextSettlementTime - TimerUtils.serverTime;
    return left > 0 ? TimerUtils.leftTime4(left) : '';
  }

  getServerNames = (): string[] => this.info.serverIds.map(serverName);

  /** Whether the player has worshipped the spokesman today, which gives a reward once a day. */
  get wish(): boolean {
    return this.info.wish;
  }
  set wish(done: boolean) {
    this.info.wish = done;
  }

  getIsGetReward = (refId: number): boolean => this.info.countRefs.includes(refId);
  addReward(refId: number): void {
    if (!this.getIsGetReward(refId)) this.info.countRefs.push(refId);
  }

  // Numbers of red packets and penalties that the spokesman can still use today

  get dailyRPCount(): number {
    return this.left('dailyRPCount');
  }
  get dailyGlobalCount(): number {
    return this.left('dailyGlobalCount');
  }
  get dailyGuildCount(): number {
    return this.left('dailyGuildCount');
  }
  get dailyShutupCount(): number {
    return this.left('dailyShutupCount');
  }
  get dailyRestrictionCount(): number {
    return this.left('dailyRestrictionCount');
  }
  private left = (what: Daily): number => spokesmanConfig()[LIMITS[what]] - this.info[what];
  /** Stores how many red packets or penalties of a kind the spokesman has used today, not how many remain. */
  setUsed(what: Daily, count: number): void {
    this.info[what] = count;
  }

  // Red packets that the player has received or sent

  get rps(): readonly CmdSpokesmanRedPacketVO[] {
    return this.packets.all;
  }
  addRP(packet: CmdSpokesmanRedPacketVO): void {
    this.packets.patch([packet]);
  }

  /** Friends who received red packets from the player, and how many each. */
  get rpRecord(): readonly CmdSpokesmanRedPacketRecord[] {
    return this.sent.all;
  }
  sentTo = (playerId: number): number => this.sent.get(playerId)?.sendCount ?? 0;
  /** Whether the player has sent this friend a red packet today. */
  isServed = (playerId: number): boolean => this.info.rpSends.some((one) => one.playerId === playerId);

  addSent(record: CmdSpokesmanRedPacketRecord): void {
    const { playerId, playerName } = record;
    this.sent.patch([record]);
    if (!this.isServed(playerId)) this.info.rpSends.push({ playerId, playerName });
  }

  getIsHasRedBag = (): boolean => this.dailyRPCount > 0 || this.dailyGlobalCount > 0 || this.dailyGuildCount > 0;

  /** Recent chat bans and flower bans by spokesmen, including lifted bans, oldest first. */
  get vos(): readonly CmdSpokesmanPermissionVO[] {
    return this.powers.all;
  }
  addPreVo(power: CmdSpokesmanPermissionVO): void {
    this.powers.patch([power]);
  }
  removeSpokesmanPermissionCancel(uuid: string): void {
    const power = this.powers.get(uuid);
    if (power) power.cancel = true;
  }

  /** Remaining time of the player's chat ban, in milliseconds. Zero or negative if there is none. */
  get bannedChatTime(): number {
    return this.leftOf(PenaltyType.mute, onMe);
  }
  get bannedRestrictionTime(): number {
    return this.leftOf(PenaltyType.restriction, onMe);
  }
  /** Whether the player is under this penalty now. */
  isUnder = (power: PenaltyType): boolean =>
    (power === PenaltyType.mute ? this.bannedChatTime : this.bannedRestrictionTime) > 0;
  /** Milliseconds left of the chat ban that the player, as spokesman, imposed on `targetId`; 0 or less for none. */
  getBannedChatTime = (targetId: number): number => this.leftOf(PenaltyType.mute, byMe(targetId));
  getBannedRestrictionTime = (targetId: number): number => this.leftOf(PenaltyType.restriction, byMe(targetId));

  /** Id of the spokesman, current or former, who last imposed this penalty on the player; 0 for none. */
  doerOf = (power: PenaltyType): number => this.latest(power, onMe)?.playerId ?? 0;

  private latest(type: PenaltyType, isMeant: Meant): CmdSpokesmanPermissionVO | null {
    return this.vos
      .filter((power) => power.type === type && isMeant(power))
      .reduce<CmdSpokesmanPermissionVO | null>((a, b) => (a && a.time > b.time ? a : b), null);
  }

  private leftOf(type: PenaltyType, isMeant: Meant): number {
    const latest = this.latest(type, isMeant);
    if (!latest) return -1;
    if (latest.cancel) return type === PenaltyType.mute ? 0 : -1;
    return longToNumber(latest.time) + penaltyDuration(type) - TimerUtils.serverTime;
  }
}

type Meant = (power: CmdSpokesmanPermissionVO) => boolean;

const onMe: Meant = ({ targetId }) => targetId === GlobalData.player.playerId;
const byMe =
  (target: number): Meant =>
  ({ playerId, targetId }) =>
    playerId === GlobalData.player.playerId && targetId === target;
