export enum GiftTrigger {
  ItemShort = 7,
  MainTask = 8,
}

interface Triggered {
  readonly custom: readonly number[];
}

/** Finds the packs to offer when the player lacks the item `value`, or taps the main task `value`. */
export const findTriggeredGifts = <R extends Triggered>(rows: readonly R[], trigger: GiftTrigger, value: number): R[] =>
  rows.filter(({ custom: [kind, wanted] }) => kind === trigger && wanted === value);
