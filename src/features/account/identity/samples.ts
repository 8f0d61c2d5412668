export const samples = {
  IdentityGradingPromoteDialog: () => [1, 2],
  IdentityPromoteDialog: () => [1, 2],
};
