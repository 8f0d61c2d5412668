/** What activities share. */
export const activity = {
  p868: '还可兑换',
};
