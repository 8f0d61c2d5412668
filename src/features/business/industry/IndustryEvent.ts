/** What people come into a shop for. */
export enum IndustryEvent {
  Stroll = 1,
  Buy = 2,
  /** Never comes by itself. */
  Reception = 3,
  Staff = 4,
  Interact = 5,
  Rest = 6,
}
