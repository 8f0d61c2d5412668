/** Functions that other features provide to the chat. They assign them in `plug`. */
export const chatHooks = {
  /** Whether the player can still accept the investment invitation with this id. */
  knowsInvestment: (_uniqueId: string): boolean => false,
};
