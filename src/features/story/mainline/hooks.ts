/** What the story asks of features that may come later; they fill it in when they are plugged in. */
export const mainlineHooks = {
  /** How a card changes the price of a step, in ten-thousandths: -2000 makes it a fifth cheaper. */
  priceChange: (): number => 0,
};
