/** Functions that other features replace to change the story. */
export const mainlineHooks = {
  /** Change of the price of a step by a card, in ten-thousandths: -2000 is 20% off. */
  priceChange: (): number => 0,
};
