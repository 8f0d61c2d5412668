import { table } from '#data/ref/table';

/** The fortunes of a day. */
export const blessLotteryRef = table('BlessLotteryRef', 'refId', {
  refId: 'int',
  resultType: 'int',
  typeName: 'text',
  title: 'text',
  name: 'text',
  desc: 'text',
});

/** What a prayer brings beside them, so many times on that day. */
export const blessLotteryBuffRef = table('BlessLotteryBuffRef', ['refId', 'buffType'], {
  refId: 'int',
  buffType: 'int',
  title: 'text',
  name: 'text',
  desc: 'text',
  dayTimes: 'int',
});
