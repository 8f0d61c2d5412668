/** Texts of the shops' celebrations. */
export const marketingTexts = {
  p269: '宣传点还不够办一场庆典',
};
