/** Text colours for light panels. WHITE and YELLOW7 are for coloured backgrounds. */
export const ColorConsts = {
  WHITE: '#fffaee',
  GREEN: '#22904a',
  GREEN1: '#22a74a',
  GREEN5: '#2f9e5b',
  GREEN6: '#2c8f52',
  GREEN7: '#27a24d',
  GREEN8: '#3aa867',
  RED: '#e04545',
  RED1: '#f04b4b',
  RED2: '#d8604f',
  RED6: '#f64b4b',
  PURPLE3: '#8b5fd0',
  QUALITY_GREEN: '#2f9e5b',
  QUALITY_BLUE: '#3f8fd0',
  YELLOW3: '#d98b1f',
  YELLOW5: '#74493c',
  YELLOW6: '#946348',
  YELLOW7: '#ffe08a',
  YELLOW8: '#9a755c',
} as const;

/** Text colour of a price or requirement: green if the player has enough, otherwise red. */
export function JudgeColor(enough: boolean): string {
  return enough ? '#22a74a' : '#f04b4b';
}

/** Text colours by quality, for light panels: white, green, blue, purple, orange, red. */
const byQuality: Readonly<Record<number, string>> = {
  1: '#8a7a6c',
  2: '#2f9e5b',
  3: '#3f8fd0',
  4: '#8b5fd0',
  5: '#df7f1c',
  6: '#e04545',
};

export const ItemColor = byQuality;
/** Text colours by `order` (quality) of partners, vehicles and pets. The lowest quality is green, not white. */
const byOrder: Readonly<Record<number, string>> = {
  1: byQuality[2]!,
  2: byQuality[3]!,
  3: byQuality[4]!,
  4: byQuality[5]!,
  5: byQuality[6]!,
  // Only vehicles can have quality 6.
  6: '#c2418f',
};
export const TalentNameOrderColor = byOrder;
export const TalentLevelOrderColor = byOrder;
export const VehicleNameStrokeColor = byOrder;
export const PetNameColor = byOrder;
export const PetLvColor = byOrder;

/** Text colour for the `order` (quality) of a partner, vehicle or pet. */
export const getOrderColor = (order: number): string => byOrder[order] ?? byOrder[1]!;
/** Text colour for the `order` (quality) of a vehicle's inscription. The lowest quality is blue. */
export const getEchoOrderColor = (order: number): string => getOrderColor(order + 1);

export const TALENT_TAG_COLOR = {
  YELLOW: '#d98b1f',
  ORANGE: '#df7f1c',
  BLUE: '#3f8fd0',
  GREEN: '#2f9e5b',
  RED1: '#e04545',
} as const;
