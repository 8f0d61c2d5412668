import { table } from '#data/ref/table';

/** Fortunes that the player can draw, with their texts. */
export const blessLotteryRef = table('BlessLotteryRef', 'refId', {
  refId: 'int',
  resultType: 'int',
  typeName: 'text',
  title: 'text',
  name: 'text',
  desc: 'text',
});

/** Blessings of the daily fortune: extra income for the first `dayTimes` actions of a certain kind on that day. */
export const blessLotteryBuffRef = table('BlessLotteryBuffRef', ['refId', 'buffType'], {
  refId: 'int',
  buffType: 'int',
  title: 'text',
  name: 'text',
  desc: 'text',
  dayTimes: 'int',
});
