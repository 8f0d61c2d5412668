/**
 * Heights of the screen areas that the device or the mini-game host covers: the notch at the `top`, the host's buttons
 * (`ctrlBtn`), and the `bottom` edge, above which the whole game is placed. Set at start-up.
 */
export const safeArea = { top: 0, ctrlBtn: 0, bottom: 0 };
