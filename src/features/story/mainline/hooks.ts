/** Functions that other features can replace to change the rules of the story. */
export const mainlineHooks = {
  /** Price change for all steps in the story, in ten-thousandths: -2000 is 20% off. Monthly cards lower prices. */
  priceChange: (): number => 0,
};
