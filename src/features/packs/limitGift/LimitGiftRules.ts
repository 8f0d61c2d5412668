export enum GiftTrigger {
  ItemShort = 7,
  MainTask = 8,
}

interface Triggered {
  readonly custom: readonly number[];
}

/** The packs that an event opens. */
export const triggeredBy = <R extends Triggered>(rows: readonly R[], trigger: GiftTrigger, value: number): R[] =>
  rows.filter(({ custom: [kind, wanted] }) => kind === trigger && wanted === value);
