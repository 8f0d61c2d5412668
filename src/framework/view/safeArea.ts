/**
 * What the device covers of the screen, in design points; the start-up fills it in. The whole game stays above what is
 * covered at the bottom.
 */
export const safeArea = { top: 0, ctrlBtn: 0, bottom: 0 };
