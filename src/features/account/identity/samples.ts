export const sampleArguments = {
  IdentityGradingPromoteDialog: () => [1, 2],
  IdentityPromoteDialog: () => [1, 2],
};
