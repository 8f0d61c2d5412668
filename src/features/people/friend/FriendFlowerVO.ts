import { newestFirst } from '#framework/util/newestFirst';
import type {
  CmdFriendFlowerInfoVO,
  CmdFriendFlowerRecordVO,
  CmdFriendReceiveFlowerBC,
  CmdOtherPlayerInfo,
} from '#protocol/net';
import { CmdFriendFlowerRecordVO as FlowerCount } from '#protocol/net';
import type { FriendInfo } from './FriendInfo';

/** Log entry for flowers that the player gave or received. `isNew` is true until the player has viewed the entry. */
export interface FriendFlowerLogVO {
  readonly event: CmdFriendReceiveFlowerBC;
  isNew: boolean;
}

/** Flowers that the player and another player have given each other: the number of each kind. */
export interface FriendFlowerInfoVO {
  readonly playerInfo: CmdOtherPlayerInfo | null;
  readonly sent: CmdFriendFlowerRecordVO[];
  readonly got: CmdFriendFlowerRecordVO[];
  /** Friendship points. For a former friend, the last known value. */
  friendValue: number;
}

type FriendOf = (playerId: number) => FriendInfo | undefined;
type Logs = readonly CmdFriendReceiveFlowerBC[];

const keyOf = ({ senderId, receiverId, sendTime }: CmdFriendReceiveFlowerBC): string =>
  `${senderId}_${receiverId}_${sendTime}`;

/** Flowers that the player has given and received: a log of all gifts, and the totals for each other player. */
export class FriendFlowerVO {
  private given: FriendFlowerLogVO[] = [];
  private received: FriendFlowerLogVO[] = [];
  private readonly exchanges = new Map<number, FriendFlowerInfoVO>();

  constructor(private readonly friendOf: FriendOf) {}

  setFriendFlower(
    sentTo: readonly CmdFriendFlowerInfoVO[],
    gotFrom: readonly CmdFriendFlowerInfoVO[],
    given: Logs,
    received: Logs,
  ): void {
    // The server doesn't send `isNew`, so keep the mark of gifts that the player hasn't viewed yet.
    const unseen = new Set(
      [...this.given, ...this.received].flatMap(({ event, isNew }) => (isNew ? keyOf(event) : [])),
    );
    const log = (event: CmdFriendReceiveFlowerBC): FriendFlowerLogVO => ({ event, isNew: unseen.has(keyOf(event)) });
    this.given = given.map(log);
    this.received = received.map(log);
    const before = new Map(this.exchanges);
    this.exchanges.clear();
    for (const { playerInfo, countInfo } of sentTo) this.exchangeWith(playerInfo).sent.push(...countInfo);
    for (const { playerInfo, countInfo } of gotFrom) this.exchangeWith(playerInfo).got.push(...countInfo);
    // The server doesn't send the friendship points of former friends, so keep the last known value.
    for (const [id, exchange] of this.exchanges) exchange.friendValue = before.get(id)?.friendValue ?? 0;
  }

  setCmdFriendReceiveFlowerBC(event: CmdFriendReceiveFlowerBC): void {
    const isFromHer = event.otherPlayerInfo?.playerId === event.senderId;
    (isFromHer ? this.received : this.given).push({ event, isNew: true });
    const { sent, got } = this.exchangeWith(event.otherPlayerInfo);
    const counts = isFromHer ? got : sent;
    const { flowerRefId, count } = event;
    const known = counts.find((one) => one.flowerRefId === flowerRefId);
    if (known) known.count += count;
    else counts.push(Object.assign(new FlowerCount(), { flowerRefId, count }));
  }

  /** Log of the flowers that the player has given to current friends, newest first. */
  getFriendFlowerLogVOs = (): FriendFlowerLogVO[] => this.newest(this.given, ({ receiverId }) => receiverId);
  getFriendGetFlowerLogs = (): FriendFlowerLogVO[] => this.newest(this.received, ({ senderId }) => senderId);

  /** Total flowers exchanged with each player, including former friends. Sorted by friendship points, highest first. */
  getFriendFlowerInfoVOs(): FriendFlowerInfoVO[] {
    for (const [id, exchange] of this.exchanges) {
      exchange.friendValue = this.friendOf(id)?.friendValue ?? exchange.friendValue;
    }
    return [...this.exchanges.values()].sort((a, b) => b.friendValue - a.friendValue);
  }

  sendFlowerLogs = (): readonly FriendFlowerLogVO[] => this.given;
  getFlowerLogs = (): readonly FriendFlowerLogVO[] => this.received;

  private newest(logs: readonly FriendFlowerLogVO[], whose: (event: CmdFriendReceiveFlowerBC) => number) {
    const ofFriends = logs.filter(({ event }) => this.friendOf(whose(event)));
    return newestFirst(ofFriends, ({ event }) => event.sendTime);
  }

  private exchangeWith(playerInfo: CmdOtherPlayerInfo | null): FriendFlowerInfoVO {
    const id = playerInfo?.playerId ?? 0;
    const exchange = this.exchanges.get(id) ?? { playerInfo, sent: [], got: [], friendValue: 0 };
    this.exchanges.set(id, exchange);
    return exchange;
  }
}
