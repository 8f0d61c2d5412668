export enum GiftTrigger {
  ItemShort = 7,
  MainTask = 8,
}

interface Triggered {
  readonly custom: readonly number[];
}

/** Finds the packs that are put on offer by an event. `value` is the id of the missing item or of the main task. */
export const findTriggeredGifts = <R extends Triggered>(rows: readonly R[], trigger: GiftTrigger, value: number): R[] =>
  rows.filter(({ custom: [kind, wanted] }) => kind === trigger && wanted === value);
