export const sampleViewArguments = {
  BlessLotteryView: () => ({ type: 2 }),
};
