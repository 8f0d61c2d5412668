/** Activity of a character in a shop, such as strolling, buying or working as staff. */
export enum IndustryEvent {
  Stroll = 1,
  Buy = 2,
  /** Use furniture without buying anything. Never happens at present: `filterCustomerEvents` removes these events. */
  Reception = 3,
  Staff = 4,
  Interact = 5,
  Rest = 6,
}
