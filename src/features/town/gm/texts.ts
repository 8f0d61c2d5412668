/** Texts of the testers' tools. */
export const gmTexts = {
  gmSent: '{0},{1} 发送成功',
  gmTypes: ['全部', '道具', '座驾', '服装', '人才', '家具', '套装', '灵宠', '装备', '其他'],
};
