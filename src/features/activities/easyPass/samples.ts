export const sampleViewArguments = {
  EasyPassView: () => [],
  'EasyPassView:tasks': () => [1],
  'EasyPassView:exchange': () => [2],
  EasyPassBuyPassView: () => undefined,
  EasyPassBuyLevelView: () => undefined,
};
