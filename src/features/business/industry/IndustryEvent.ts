/** Activities of customers and staff in a shop. */
export enum IndustryEvent {
  Stroll = 1,
  Buy = 2,
  /** Excluded from the random visits by `filterCustomerEvents`. */
  Reception = 3,
  Staff = 4,
  Interact = 5,
  Rest = 6,
}
