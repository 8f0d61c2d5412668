/** Heights of covered screen areas: notch (`top`), buttons of the mini-game host (`ctrlBtn`) and `bottom` edge. */
export const safeArea = { top: 0, ctrlBtn: 0, bottom: 0 };
