/** Functions of other features that the chat calls. These features assign the functions at start-up. */
export const chatHooks = {
  /** Whether the player can still accept the investment invitation with this id. */
  knowsInvestment: (_uniqueId: string): boolean => false,
};
