import { getConstantRefNumber } from '#data/ref/constants';
import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { type CmdRedPacketBaseInfo, type CmdRedPacketInfo, CmdRedPacketListRspMsg } from '#protocol/net';

interface Packets {
  /** Number of packets that the player has taken today. */
  taken: number;
  /** Red packets that the player can open (`received`) or send to others (`own`), in order of arrival. */
  readonly received: KeyedList<CmdRedPacketInfo, string>;
  readonly own: KeyedList<CmdRedPacketBaseInfo, string>;
}

/** Red packets: gifts of diamonds for a server or guild, shared by the first players who open them. */
export class RedPacketProxy extends StateProxy<Packets> {
  static override readonly NAME: string = 'RedPacketProxy';
  declare static readonly re: RedPacketProxy;

  protected fresh(): Packets {
    return {
      taken: 0,
      received: new KeyedList(({ baseInfo }) => baseInfo?.uniqueId ?? ''),
      own: new KeyedList(({ uniqueId }) => uniqueId),
    };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.RedPacketSendBc, this, ({ info }) => {
      if (info) this.state.received.patch([info]);
      this.notifyCount();
    });
    handleBroadcast(CmdCode.RedPacketNewBc, this, ({ baseInfo }) => {
      if (baseInfo) this.state.own.patch([baseInfo]);
    });
    clock.real.loop(Second, this, this.redpacketTick);
  }

  /** Called at midnight, when the server resets the number of packets taken today. Requests the new number. */
  override async dealOClock(): Promise<void> {
    await this.sendRedPacketPlayerInfo();
  }

  sendRedPacketPlayerInfo = () =>
    request(CmdCode.RedPacketPlayerInfo, null, ({ canReceivedRedPacket }) => this.setTaken(canReceivedRedPacket));

  sendRedPacketInfo = (uniqueId: string, playerId: number) => request(CmdCode.RedPacketInfo, { uniqueId, playerId });

  sendRedPacketSend = (uniqueId: string) =>
    request(CmdCode.RedPacketSend, { uniqueId }, () => this.removeRedpacketSend(uniqueId));

  sendRedPacketList = () =>
    request(CmdCode.RedPacketList, null, ({ info }) => {
      this.state.received.fill(info);
      this.notifyCount();
    });

  sendRedPacketPersonalList = () =>
    request(CmdCode.RedPacketPersonalList, null, ({ info }) => this.state.own.fill(info));

  sendRedPacketTakeReward = (uniqueId: string, playerId: number) =>
    request(CmdCode.RedPacketTakeReward, { uniqueId, playerId }, ({ canReceivedRedPacket }) => {
      this.removeRedpacketReceived(uniqueId);
      this.setTaken(canReceivedRedPacket);
    });

  getRedpacketReceivedArr = (): CmdRedPacketInfo[] => this.state.received.all;
  getRedpacketSendArr = (): CmdRedPacketBaseInfo[] => this.state.own.all;
  removeRedpacketReceived = (uniqueId: string): void => this.state.received.drop([uniqueId]);
  removeRedpacketSend = (uniqueId: string): void => this.state.own.drop([uniqueId]);

  /** Number of red packets that the player has already taken today, despite the name. The limit is `dailyCount`. */
  get canReceivedRedPacket(): number {
    return this.state.taken;
  }
  get dailyCount(): number {
    return getConstantRefNumber('redPacketDailyCount');
  }

  isCanReceivedRedpacket = (): boolean => this.canReceivedRedPacket < this.dailyCount;

  /** Number of red packets that the player can take now: all available packets, up to the daily limit. */
  getMinCount = (): number => Math.min(this.dailyCount - this.canReceivedRedPacket, this.state.received.size);

  private setTaken(taken: number): void {
    this.state.taken = taken;
    this.notifyCount();
  }

  private notifyCount(): void {
    AppFacade.it.tell(NotifyName.REDPACK_COUNT_REFRESH);
  }

  /** Removes expired packets. */
  private redpacketTick(): void {
    const { received } = this.state;
    const isOver = ({ expireTime }: CmdRedPacketInfo): boolean =>
      longToNumber(expireTime) * Second < TimerUtils.serverTime;
    const over = received.all.filter(isOver);
    if (over.length === 0) return;
    received.drop(over.map(({ baseInfo }) => baseInfo?.uniqueId ?? ''));
    AppFacade.it.tell(CmdCode.RedPacketList, new CmdRedPacketListRspMsg({ info: received.all }));
    this.notifyCount();
  }
}
