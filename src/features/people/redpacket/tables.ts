import { table } from '#data/ref/table';

/** Kinds of red packets. `refId` is the id of the item that gives the player such a packet. */
export const redPacketRef = table('RedPacketRef', 'refId', {
  refId: 'int>ItemRef',
  /** 1 for packets to the whole server, 2 for packets to the player's guild. */
  type: 'int',
  name: 'text',
  desc: 'text',
  diamondCount: 'int',
  /** Number of shares into which the diamonds are split. Each player can take one. */
  count: 'int',
});
