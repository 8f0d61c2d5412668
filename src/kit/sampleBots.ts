/** Names and first player id of bots (simulated players) for sample data. The bots exist on the local server. */
export const sampleBots = {
  firstId: 1_128_000,
  names: ['沈知意', '林清欢', '苏明月', '顾婉儿', '陆若溪', '叶锦书', '江含烟', '白听雪', '秦半夏', '许小满'],
};
