/**
 * Sizes of the screen areas that the device covers, in design pixels; set at start-up. The whole game is placed above
 * the covered area at the bottom.
 */
export const safeArea = { top: 0, ctrlBtn: 0, bottom: 0 };
