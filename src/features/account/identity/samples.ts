export const sampleViewArguments = {
  IdentityGradingPromoteDialog: () => [1, 2],
  IdentityPromoteDialog: () => [1, 2],
};
