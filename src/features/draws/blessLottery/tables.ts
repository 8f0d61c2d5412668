import { table } from '#data/ref/table';

/** Fortunes that can be drawn. */
export const blessLotteryRef = table('BlessLotteryRef', 'refId', {
  refId: 'int',
  resultType: 'int',
  typeName: 'text',
  title: 'text',
  name: 'text',
  desc: 'text',
});

/** Blessings that come with a fortune: extra income for the first `dayTimes` actions of a kind on that day. */
export const blessLotteryBuffRef = table('BlessLotteryBuffRef', ['refId', 'buffType'], {
  refId: 'int',
  buffType: 'int',
  title: 'text',
  name: 'text',
  desc: 'text',
  dayTimes: 'int',
});
