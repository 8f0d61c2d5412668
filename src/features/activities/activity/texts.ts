/** What activities share. */
export const activity = {
  p868: '还可兑换',
  sureWithin: '再抽{0}次必得',
};
