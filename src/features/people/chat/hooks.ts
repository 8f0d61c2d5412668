/** Functions that the chat calls, but that other features implement. Those features assign them in `plug`. */
export const chatHooks = {
  /** Whether the player can still accept the investment invitation with this id. */
  knowsInvestment: (_uniqueId: string): boolean => false,
};
