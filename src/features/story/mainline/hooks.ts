/** Functions that other features can replace to change the rules of the story. */
export const mainlineHooks = {
  /**
   * Price change for each step in the story, in ten-thousandths: -2000 is 20% off. Monthly cards can lower the price.
   */
  priceChange: (): number => 0,
};
