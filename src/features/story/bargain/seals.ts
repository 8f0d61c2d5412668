/** Seal pictures of the grades, from C to SS. */
export const GRADE_SEALS = [
  'ui/guildNoctivagant/commerce_c.png',
  'ui/guildNoctivagant/commerce_b.png',
  'ui/guildNoctivagant/commerce_a.png',
  'ui/guildNoctivagant/commerce_s.png',
  'ui/guildNoctivagant/commerce_ss.png',
];
