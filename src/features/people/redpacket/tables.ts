import { table } from '#data/ref/table';

/** The kinds of packets; each has the number of its item. */
export const redPacketRef = table('RedPacketRef', 'refId', {
  refId: 'int>ItemRef',
  /** 1 for all of her server; any other for her guild. */
  type: 'int',
  name: 'text',
  desc: 'text',
  diamondCount: 'int',
  /** In so many shares. */
  count: 'int',
});
