/** What the chat asks of features that write into it; they fill it in when they are plugged in. */
export const chatHooks = {
  /** An invitation to invest that still stands, to everybody or to her. */
  knowsInvestment: (_uniqueId: string): boolean => false,
};
