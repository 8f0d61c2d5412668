/**
 * First player id and the names of the bots (simulated players) on the server where new players start. Layout tests
 * replace the names with long ones.
 */
export const sampleBots = {
  firstId: 1_128_000,
  names: ['沈知意', '林清欢', '苏明月', '顾婉儿', '陆若溪', '叶锦书', '江含烟', '白听雪', '秦半夏', '许小满'],
};
