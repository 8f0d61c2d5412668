export const samples = {
  BlessLotteryView: () => ({ type: 2 }),
};
