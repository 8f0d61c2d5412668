/** Names of partners' attributes. Battles are debates: attack is called eloquence, hit points are called patience. */
export const attributesTexts = {
  p405: '口才',
  p406: '耐心',
  p407: '妙语',
  p408: '沉稳',
  p409: '说服加成',
  p410: '说服抵抗',
  p879: '口才提升',
  p880: '耐心提升',
  p921: '口才提升',
  p922: '耐心提升',
  p923: '难题加成',
  p924: '难题抵抗',
  p925: '辩论加成',
  p926: '辩论抵抗',
  p927: '对弈加成',
  p928: '对弈抵抗',
};
