export const sampleArguments = {
  BlessLotteryView: () => ({ type: 2 }),
};
